#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/games.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "level/level_table.h"
#include "monsters/kinds.h"
#include "projectiles/kinds.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Comes down over a cell, does one thing and flies off: lifts the machines under it, is sick on them, or lets somebody
// out.
class ZombieUFO : public Enemy {
 public:
  enum Deed { Lift, Vomit, Drop };

  int deed = Lift, color = 0;
  int window_index = 0;
  double leave_timer = 14, bomb_timer = 200;
  bool bombed = true;  // the deed is still to come
  FIELDS(Enemy, deed, color, window_index, leave_timer, bomb_timer, bombed)

  void create() override {
    Enemy::create();
    position_init(y + sky, sky);
    row = get_row(z);
    shadow.xscale = shadow.yscale = 0;
    image_speed = 0;
    bomb_timer = static_cast<double>(random_whole(190, 290));
    deed = static_cast<int>(random_whole(0, one_machine_steered() ? Vomit : Drop));
    if (!sound_is_playing(sndUFO)) sound_play(sndUFO, {.priority = 10});
  }

  void step() override {
    Enemy::step();
    draw_light(x, y, 100, 100, colour::black, 1);
    Stunned = Freeze = 0;
    if (pausing) return;
    image_index = color;
    shadow.xscale = shadow.yscale = std::max((600 - height) / 400, 0.0);
    constexpr double hovering = 90;
    if (leave_timer > 0 && !dead) height -= (height - hovering) / 3;
    position_set(Altitude::FollowsGround, -32);
    row = get_row(z);
    NoGravity = !dead;
    if (dead) {
      if (height <= 0) crash();
      return;
    }
    bomb_timer = alarm_go(bomb_timer);
    if (bomb_timer > 0) return;
    if (bombed) act();
    bombed = false;
    leave_timer = alarm_go(leave_timer);
    if (leave_timer > 0) return;
    height += height / 3;
    if (height >= sky) remove();
  }

  void draw() override {
    Enemy::draw();
    const std::array<double, 4> strengths = tint();
    const ShaderScope shader(shdrEnemy, strengths);
    const Look look{image_xscale, image_yscale, image_angle, image_blend, image_alpha};
    draw_sprite(sprUFOBall, window_index, x - 27, y + 17, look);
    draw_sprite(sprUFOBody, deed, x, y, look);
    draw_sprite(sprUFOWindow, window_index, x - 27, y - 17, look);
    window_index = (window_index + 1) % 5;
  }

 private:
  static constexpr double sky = 800;

  void act() {
    if (deed == Lift) {
      world().each<Weapon>(kind::Weapon, [this](Weapon& machine) {
        if (machine.party != party && machine.row == row && std::abs(machine.x - x) < 32) machine.height += 26 / 3.0;
      });
    } else if (deed == Vomit) {
      Bullet& ball = bullet_create(x + 10 * image_xscale, z, height + 22, kind::VomitusBall, 0, 0, 0, 0, party);
      ball.depth = depth;
      ball.owner = this;
    } else {
      using enum MonsterId;
      const MonsterId guest = choose({Zombie, Zombie, CappedZombie, CappedZombie, HelmetZombie, HelmetZombie, Enderman,
                                      TNTZombie, SailorZombie, Endermite});
      if (Enemy* dropped = enemy_create(x, z, guest, party)) dropped->position_init(z, height);
    }
  }

  void crash() {
    constexpr double damage[] = {0, 150, 200, 0};
    const int difficulty = situation().difficulty;
    if (aboveWater) {
      burst_splash(particles(), x, ground - height);
    } else {
      if (damage[difficulty] > 0) explode({x, y, z, party, 40}, damage[difficulty]);
      burst_explosion(x, y, 40, 64);
    }
    remove();
  }
};

const MonsterKind kind::ZombieUFO{{"ZombieUFO", &kind::Enemy, make<::ZombieUFO>, {.sprite = sprZombieUFO}},
                                  {.texture = Material::Metal, .non_melee = true}};
