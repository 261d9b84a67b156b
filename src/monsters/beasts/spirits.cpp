// Balls of fire and of lightning, called by zombies who can cast. They float where they were made, shoot at whoever is
// nearest in their row, burn out, and burst when they die or are touched.
#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "core/particle_types.h"
#include "level/level_table.h"
#include "monsters/hover.h"
#include "monsters/kinds.h"
#include "monsters/spit.h"
#include "projectiles/kinds.h"
#include "runtime/canvas.h"

namespace {

struct SpiritRow {
  // Taken off in each act. A fire spirit with 150 lasts 300 acts, and 600 on the hardest, where it
  // burns at 0.25. The other kind keeps 0.5 on both, so its 100 last 200 acts.
  double burns = 0.5, on_hardest = 0.5;  // health a frame
  const Kind* shot = nullptr;
  double damage = 0;
  double reload = 30;  // frames; the first shot at somebody always takes 30
  Sound made, shoots;
  Colour glow;
  double glow_size = 0;
  bool flame = false;  // burns on whatever befalls it; the others drop when they can't act
};
// The kind carries the row, and spirit() casts back to this type unchecked. A Spirit must
// therefore be made only from a SpiritKind.
struct SpiritKind : MonsterKind {
  SpiritRow spirit{};
};

class Spirit : public Humanoid {
 public:
  double fire_timer = first_shot;  // frames to the next shot
  double life_left = 600;          // the life of one that nothing can kill
  // touch() only sets this; the burst itself waits for act(), so it comes from one place whether
  // the spirit was touched, killed or burnt out.
  bool bursts = false;             // in this frame
  double flame_frame = 0;
  FIELDS(Humanoid, fire_timer, life_left, bursts, flame_frame)

  void create() override {
    Humanoid::create();
    image_speed = 0.2;
    sound_play(spirit().made, {.priority = 10});
  }
  void touch(Instance& other) override {
    Humanoid::touch(other);
    if (pausing || !other.is(kind::Object)) return;
    const auto& fighter = static_cast<const Combatant&>(other);
    bursts |= fighter.party != party && fighter.row == row;
  }
  void pre_draw() override {
    Humanoid::pre_draw();
    draw_light(x, y, spirit().glow_size, spirit().glow_size, spirit().glow, 1);
  }
  void draw() override {
    // Drawn first, so the flame lies behind the ball.
    if (spirit().flame) draw_sprite(sprFire, flame_frame, x, y - 16, {.xscale = 1.2, .yscale = 3});
    Enemy::draw();
  }

 protected:
  void act() override {
    constexpr double cruising = 110;
    // Runs from 1 to 31 and then starts again at 1.
    flame_frame = std::fmod(flame_frame, 31) + 1;
    image_angle -= 5;
    hp -= situation().difficulty == difficulty::hardest ? spirit().on_hardest : spirit().burns;
    hover(*this, height_before_house(*this, cruising));
    // Must follow hover(), so that a flame stays up whatever that call decided; for the others its
    // decision stands.
    weightless |= spirit().flame;
    if (mode != OnShow && !dead) aim();
    bursts |= killed();
    if (bursts) return burst();
    // Looked at after the burst check, so the spirit bursts in the act after its 600 have run out.
    if (immortal && --life_left <= 0) bursts = true;
  }

 private:
  static constexpr double first_shot = 30;

  const SpiritRow& spirit() const { return static_cast<const SpiritKind&>(kind()).spirit; }

  // Somebody in reach keeps it attacking. While it is unable the target stays but the count stands
  // still. The count goes back to 30 only when nobody is found; going straight from one foe to the
  // next keeps it.
  void aim() {
    attack_target = nearest_foe(*this);
    mode = attack_target ? Attacking : Walking;
    xspeed = unable ? 0 : move_speed;
    if (!attack_target) fire_timer = first_shot;
    if (!attack_target || unable) return;
    fire_timer = alarm_go(fire_timer, speed_modifier);
    if (!alarm_triggered(fire_timer)) return;
    sound_play(spirit().shoots, {.priority = 10});
    spit_at(*this, *attack_target, *spirit().shot, spirit().damage);
    // Later shots follow the row: every 10 frames at normal speed for the bolt, 30 for the fire.
    fire_timer = spirit().reload;
  }

  void burst() {
    // Sizes only the show. The blow has its own reach: 80 with a strength of 400, or 120 with 800
    // for an immortal one.
    const double cloud = immortal ? 120 : 40;
    burst_explosion(x, y, cloud, 2 * cloud);
    if (!spirit().flame) global::ps_above.burst(around(x, y, cloud), global::partStatic, 2 * cloud);
    explode({x, y, z, party, immortal ? 120.0 : 80.0}, immortal ? 800 : 400);
    remove();
  }
};

const SpiritKind fire_spirit{{{"FutoCharge", &kind::Enemy, make<Spirit>, {.sprite = sprFutoCharge}},
                              {.hp = 150, .has_limbs = false, .non_melee = true, .fire_resistance = true}},
                             {.on_hardest = 0.25,
                              .shot = &kind::FireCharge,
                              .damage = 150,
                              .made = sndFireBall,
                              .shoots = sndFireBall,
                              .glow = colour::red,
                              .glow_size = 80,
                              .flame = true}};
const SpiritKind bolt_spirit{{{"TozikoBolt", &kind::Enemy, make<Spirit>, {.sprite = sprTozikoBolt}},
                              {.hp = 100, .has_limbs = false, .non_melee = true}},
                             {.shot = &kind::ChargedBolt,
                              .damage = 50,
                              .reload = 10,
                              .made = sndDischarge,
                              .shoots = sndSnow,
                              .glow = colour::blue,
                              .glow_size = 90}};

}  // namespace
