// Saucers: they come down over a cell, do what they came for and fly off.
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/games.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "monsters/kinds.h"
#include "projectiles/kinds.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

class Saucer : public Enemy {
 public:
  int color = 0;  // 0 red, 1 green, 2 blue
  int window_index = 0;
  double leave_timer = 0, bomb_timer = 0;
  FIELDS(Enemy, color, window_index, leave_timer, bomb_timer)

  void create() override {
    Enemy::create();
    position_init(y + sky, sky);
    row = get_row(z);
    shadow.xscale = shadow.yscale = 0;
    image_speed = 0;
    if (!sound_is_playing(sndUFO)) sound_play(sndUFO, {.priority = 10});
  }

  void step() override {
    Enemy::step();
    draw_light(x, y, 100, 100, colour::black, 1);
    Stunned = Freeze = 0;
    if (pausing || !alive()) return;  // the water may have it
    image_index = color;
    shadow.xscale = shadow.yscale = std::max((600 - height) / 400, 0.0);
    if (leave_timer > 0 && !dead) height -= (height - hovering()) / 3;
    position_set(Altitude::FollowsGround, -32);
    row = get_row(z);
    NoGravity = !dead;
    if (dead) {
      if (height <= 0) crash();
      return;
    }
    bomb_timer = alarm_go(bomb_timer);
    work();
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
    draw_sprite(sprUFOBody, hull(), x, y, look);
    draw_hull_marks(look);
    draw_sprite(sprUFOWindow, window_index, x - 27, y - 17, look);
    draw_lamps(look);
    window_index = (window_index + 1) % 5;
  }

 protected:
  virtual double hovering() const = 0;  // at this height
  virtual void work() = 0;              // also counts down to its leaving
  virtual int hull() const { return color; }
  virtual void draw_hull_marks(const Look&) const {}
  virtual void draw_lamps(const Look&) const {}

  void drop(MonsterId guest, double fall_resistance = 0) const {
    Enemy* dropped = enemy_create(x, z, guest, party);
    if (!dropped) return;
    dropped->position_init(z, height);
    dropped->fall_resistance = std::max(dropped->fall_resistance, fall_resistance);
  }

 private:
  static constexpr double sky = 800;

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

// Does one thing: lifts the machines under it, is sick on them, or lets somebody out.
class ZombieUFO : public Saucer {
 public:
  enum Deed { Lift, Vomit, Drop };

  int deed = Lift;
  bool bombed = true;  // the deed is still to come
  FIELDS(Saucer, deed, bombed)

  void create() override {
    Saucer::create();
    leave_timer = 14;
    bomb_timer = static_cast<double>(random_whole(190, 290));
    deed = static_cast<int>(random_whole(0, one_machine_steered() ? Vomit : Drop));
  }

 protected:
  double hovering() const override { return 90; }
  int hull() const override { return deed; }
  void work() override {
    if (bomb_timer > 0) return;
    if (bombed) act();
    bombed = false;
    leave_timer = alarm_go(leave_timer);
  }

 private:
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
      drop(choose({Zombie, Zombie, CappedZombie, CappedZombie, HelmetZombie, HelmetZombie, Enderman, TNTZombie,
                   SailorZombie, Endermite}));
    }
  }
};

// Stays for a minute and drops slimes. In the garden of ghosts its hull is withered, and it brings two that live there.
class SlimeUFO : public Saucer {
 public:
  void create() override {
    Saucer::create();
    leave_timer = 1800;
    bomb_timer = 300;
  }

 protected:
  double hovering() const override { return 180; }
  void work() override {
    if (bomb_timer <= 0) drop_guests();
    leave_timer = alarm_go(leave_timer);
    if (leave_timer <= 0) bomb_timer = 9999;
  }
  void draw_hull_marks(const Look& look) const override {
    if (withered()) draw_sprite(sprWitherUFOBody, hull(), x, y, look);
  }
  void draw_lamps(const Look& look) const override {
    constexpr Colour lamps[] = {colour::red, colour::lime, colour::blue};
    Look lamp = look;
    lamp.blend = withered() ? colour::black : lamps[std::clamp(color, 0, 2)];
    draw_sprite(sprUFOLight, window_index, x, y, lamp);
  }

 private:
  static bool withered() { return level_main() && level_main()->stage == 6; }

  void drop_guests() {
    using enum MonsterId;
    constexpr double unhurt = 114514;
    if (withered()) {
      drop(choose({Reverser, Berserker}), unhurt);
      drop(Ghost, unhurt);
    } else {
      drop(MiddleSlime);
    }
    bomb_timer = withered() ? 300 : 225;
  }
};

const MonsterKind kind::ZombieUFO{{"ZombieUFO", &kind::Enemy, make<::ZombieUFO>, {.sprite = sprZombieUFO}},
                                  {.texture = Material::Metal, .non_melee = true}};
static const MonsterKind slime_ufo{{"SlimeUFO", &kind::Enemy, make<::SlimeUFO>, {.sprite = sprZombieUFO}},
                                   {.hp = 600, .texture = Material::Metal, .non_melee = true}};
