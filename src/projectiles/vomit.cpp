// Gobs of slime, and what they leave on the ground.
#include "assets.h"
#include "combat/bullet.h"
#include "combat/bursts.h"
#include "combat/field.h"
#include "combat/machine.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/field/battle_rooms.h"
#include "level/level_table.h"
#include "runtime/numbers.h"
#include "runtime/world.h"

namespace {

constexpr Colour vomit_green{150, 179, 49};

// The shared life of both puddles: the timer drives the opacity, the opacity drives size and
// reach, and each unpaused step calls wet() for those inside, which the derived classes fill in.
class Puddle : public FieldObject {
 public:
  int party = 1 - global::OwnParty;
  double dispel_timer = 300;
  FIELDS(FieldObject, party, dispel_timer)

  void create() override {
    position_init(y, 0);
    image_xscale = image_yscale = image_alpha = 0;
  }
  void step() override {
    if (is_paused()) return;
    dispel_timer = timer_go(dispel_timer);
    if (dispel_timer <= 0) return remove();
    // Up by 1/15 a step, so full after 15; with 45 or less on the timer down by 1/45, which takes
    // 45 steps. At an opacity of 0.5 the reach is 45.
    image_alpha = std::clamp(image_alpha + (dispel_timer > 45 ? 1.0 / 15 : -1.0 / 45), 0.0, 1.0);
    image_xscale = image_yscale = image_alpha;
    const double reach = 90 * image_alpha;
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      // Distance is measured on the ground, x against z, and whoever is in the air stays dry.
      if (other.party != party && other.height <= 0 && point_distance(x, z, other.x, other.z) <= reach) wet(other);
    });
  }
  void draw() override {
    const double radius = 90 * image_xscale;
    const Box puddle{x - radius, y - radius, x + radius, y + radius};
    constexpr double wall_of_stern = 262;  // shadows fall on it, but nothing lies there
    // The puddle is cut to each piece of ground, while the tiling starts from the puddle's own
    // corner, so neighbouring pieces show one unbroken picture.
    for (const Box& ground : battle_room(world().room()).ground)
      if (ground.right > wall_of_stern)
        draw_sprite_tiled(sprite_index, 0, puddle.left, puddle.top, common(puddle, ground),
                          {.xscale = image_xscale, .yscale = image_yscale, .alpha = image_alpha});
  }

 protected:
  virtual void wet(Combatant& other) = 0;
};

class Vomitus : public Puddle {
 protected:
  void wet(Combatant& other) override {
    // This comes once a step for as long as somebody stands here: 30 steps ask for 24, or for 2
    // when easy.
    other.take_damage(situation().difficulty == difficulty::easy ? 1.0 / 15 : 0.8);
  }
};

// Machines can't act until it has been shot off them.
class SlimePuddle : public Puddle {
 protected:
  void wet(Combatant& other) override {
    // Set, not added to, so a second puddle or a longer stay never piles up more than 400. The
    // cast relies on Role::Machine being held by Machine objects alone.
    if (other.role == Role::Machine) static_cast<Machine&>(other).slime_health = 400;
  }
};

class VomitusBall : public Bullet {
 public:
  bool slimy = false;
  FIELDS(Bullet, slimy)

  void create() override {
    Bullet::create();
    splash(12, {3, 5});
  }
  void step() override {
    Bullet::step();
    // Bullet::step() can end the ball, and then it must not splash again.
    if (pausing || !alive()) return;
    yspeed -= 1;
    splash(4, 0);
  }
  // Who is spat at stands in two puddles, who is under a saucer in one.
  void hit(Combatant&) override {
    if (damage > 0) leave_puddle();
    remove();
  }
  void destroy() override { leave_puddle(); }

 private:
  void leave_puddle() {
    if (over_chasm(x, row, 320)) return;
    splash(30, {3, 5});
    auto& puddle = world().create<Puddle>(slimy ? kind::SlimePuddle : kind::Vomitus, x, z, 11);
    puddle.position_init(z, 0);
    puddle.party = party;
  }
  void splash(double count, Range speed) {
    ParticleType dot = global::partDot;
    dot.colours = {vomit_green};
    dot.speed = {speed.from, speed.to};
    dot.direction = {45, 135};
    dot.life = {5, 15};
    particles().burst(around(x, y, 20), dot, count * global::ParticleModifier);
  }
};

}  // namespace

const BulletKind kind::VomitusBall{{"VomitusBall", &kind::Bullet, make<::VomitusBall>, {.sprite = sprVomitusBall}},
                                   {.centred = true}};
const Kind kind::Vomitus{"Vomitus", &kind::LevelObject, make<::Vomitus>, {.sprite = sprVomitus, .depth = 11}};
const Kind kind::SlimePuddle{
    "SlimePuddle", &kind::LevelObject, make<::SlimePuddle>, {.sprite = sprSlimePuddle, .depth = 11}};
