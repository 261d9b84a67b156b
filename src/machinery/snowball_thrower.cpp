/*
 * Adds balls of its own to each snowball the row shooter fires: launched() answers every shot with
 * extras chosen by drived, and a waiting bean makes act() roll the large one. The frame set in
 * launched() is also what sets the animation in step() going.
 */
#include "combat/factories.h"
#include "kinds.h"
#include "projectiles/kinds.h"
#include "row_shooter.h"
#include "runtime/random.h"
#include "runtime/sound.h"

// Throws snowballs; driven, other balls with each. A star shard rolls a huge one down the row.
class RealSmallDispenser : public RowShooter {
 public:
  void step() override {
    RowShooter::step();
    if (!stopped) image_speed = image_index < 1 ? 0 : 0.7;
  }

 protected:
  void launched(Bullet&) override {
    image_index = 1;                  // the scoop swings
    // At drived 1 a wooden ball goes along. From 2 on a cobble joins it or, one time in five, a
    // boulder takes the place of both.
    const bool wood = drived >= 1, stones = drived >= 2, one_big = stones && chance(1, 5);
    if (stones) launch(one_big ? boulder : cobble, 10);
    if (wood && !one_big) launch(ball, 10);
  }
  void act() override {
    if (!bean) return;
    bean = 0;
    bullet_create(x + 10, z, height, kind::RealLargeSnowball, 0, 5).row = row;
    sound_play(sndOdd, {.priority = 10});
  }

 private:
  static constexpr ShotRow ball{.projectile = &kind::WoodenBall, .damage = 60},
      boulder{.projectile = &kind::Boulder, .damage = 60}, cobble{.projectile = &kind::Cobble, .damage = 40};
};

const ShooterKind real_small_dispenser{
    {{"RealSmallDispenser", &kind::Weapon, make<::RealSmallDispenser>, {.sprite = sprRealSmallDispenser}},
     {.ShootHeight = 28, .ShootRange = 300}},
    {.reload = 42,
     .shots = {{.projectile = &kind::RealSnowBall, .damage = 45}},
     .muzzle = 22,
     .spread = 0,
     .sound = sndBow,
     .flash = false,
     .recoil = false}};
const WeaponKind& kind::RealSmallDispenser = real_small_dispenser;
