#include "combat/bursts.h"
#include "combat/factories.h"
#include "kinds.h"
#include "projectiles/kinds.h"
#include "projectiles/parabots.h"
#include "row_shooter.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Low and short of sight.

namespace {

// Awake by night only. A star shard sends one huge ball down its row.
class SmallDispenser : public RowShooter {
 protected:
  void act() override {
    if (!star_power) return;
    star_power = 0;
    bullet_create(x + 10, z, height, kind::LargePoisonBall, kind::LargePoisonBall.row.damage, 5).row = row;
    sound_play(sndOdd, {.priority = 10});
  }
};

// Those whose picture shows each shot, once.
class Spitter : public RowShooter {
 public:
  void step() override {
    RowShooter::step();
    if (!stopped) image_speed = image_index < 1 ? 0 : 0.7;
  }

 protected:
  void launched(Bullet&) override { image_index = 1; }
};

// Shoots bots that hop from monster to monster. A star shard makes bombs of them all.
class Infectenser : public Spitter {
 protected:
  void act() override {
    if (!star_power) return;
    star_power = 0;
    world().each<Parabots>(kind::Parabots, [&](Parabots& bot) { bot.mega |= bot.party == party; });
    constexpr double radius = 120;
    burst_explosion(x, y, radius);
    explode({x, y, z, party, radius}, 600);
  }
};

// Throws snowballs; driven, other balls with each. A star shard rolls a huge one down the row.
class RealSmallDispenser : public Spitter {
 protected:
  void launched(Bullet& snowball) override {
    Spitter::launched(snowball);
    const bool wood = times_driven >= 1, stones = times_driven >= 2, one_big = stones && chance(1, 5);
    if (stones) launch(one_big ? boulder : cobble, 10);
    if (wood && !one_big) launch(ball, 10);
  }
  void act() override {
    if (!star_power) return;
    star_power = 0;
    bullet_create(x + 10, z, height, kind::RealLargeSnowball, 0, 5).row = row;
    sound_play(sndOdd, {.priority = 10});
  }

 private:
  static constexpr ShotRow ball{.projectile = &kind::WoodenBall, .damage = 60},
      boulder{.projectile = &kind::Boulder, .damage = 60}, cobble{.projectile = &kind::Cobble, .damage = 40};
};

ShooterRow low_shots(int first_shot, int reload, const Kind& projectile) {
  return {.first_shot = first_shot,
          .reload = reload,
          .shots = {{.projectile = &projectile, .damage = 45}},
          .muzzle = 22,
          .spread = 0,
          .sound = sndBow,
          .flash = false,
          .recoil = false};
}

}  // namespace

const ShooterKind small_dispenser{
    {{"SmallDispenser", &kind::Machine, make<::SmallDispenser>, {.sprite = sprSmallDispenser}},
     {.shoot_height = 28, .shoot_range = 420}},
    low_shots(1, 42, kind::PoisonBall)};
const ShooterKind infectenser{{{"Infectenser", &kind::Machine, make<::Infectenser>, {.sprite = sprInfectenser}},
                               {.shoot_height = 28, .shoot_range = 420}},
                              low_shots(1, 55, kind::Parabots)};
const ShooterKind real_small_dispenser{
    {{"RealSmallDispenser", &kind::Machine, make<::RealSmallDispenser>, {.sprite = sprRealSmallDispenser}},
     {.shoot_height = 28, .shoot_range = 300}},
    low_shots(42, 42, kind::RealSnowBall)};
const MachineKind &kind::SmallDispenser = small_dispenser, &kind::Infectenser = infectenser,
                  &kind::RealSmallDispenser = real_small_dispenser;
