#include "combat/factories.h"
#include "kinds.h"
#include "projectiles/kinds.h"
#include "row_shooter.h"
#include "runtime/sound.h"

// Cheap, short of sight and awake by night only. A star shard sends one huge ball down its row.
class SmallDispenser : public RowShooter {
 protected:
  void act() override {
    if (!bean) return;
    bean = 0;
    bullet_create(x + 10, z, height, kind::largePoisonBall, kind::largePoisonBall.row.damage, 5).row = row;
    sound_play(sndOdd, {.priority = 10});
  }
};

const ShooterKind small_dispenser{
    {{"SmallDispenser", &kind::Weapon, make<::SmallDispenser>, {.sprite = sprSmallDispenser}},
     {.ShootHeight = 28, .ShootRange = 420}},
    {.first_shot = 1,
     .reload = 42,
     .shots = {{.projectile = &kind::PoisonBall, .damage = 45}},
     .muzzle = 22,
     .spread = 0,
     .sound = sndBow,
     .flash = false,
     .recoil = false}};
const WeaponKind& kind::SmallDispenser = small_dispenser;
