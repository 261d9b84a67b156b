/*
 * Fires parabots along the row through RowShooter, with the numbers of the table at the end. In
 * act() it spends a set bean on a double effect: the parabots of its own party already in flight
 * become mega, and a blast of radius 120 goes off round the shooter itself.
 */
#include "combat/bursts.h"
#include "combat/factories.h"
#include "kinds.h"
#include "projectiles/kinds.h"
#include "projectiles/parabots.h"
#include "row_shooter.h"
#include "runtime/world.h"

// Shoots bots that hop from monster to monster. A star shard makes bombs of them all.
class Infectenser : public RowShooter {
 protected:
  void act() override {
    if (!bean) return;
    bean = 0;
    // The or-assignment can only set the flag, so bots of the other party and those already mega
    // keep what they had.
    world().each<Parabots>(kind::Parabots, [&](Parabots& bot) { bot.mega |= bot.party == party; });
    constexpr double radius = 120;
    burst_explosion(x, y, radius, 64);
    explode({x, y, z, party, radius}, 600);
  }
};

const ShooterKind infectenser{{{"Infectenser", &kind::Weapon, make<::Infectenser>, {.sprite = sprInfectenser}},
                               {.ShootHeight = 28, .ShootRange = 420}},
                              {.first_shot = 1,
                               .reload = 55,
                               .shots = {{.projectile = &kind::Parabots, .damage = 45}},
                               .muzzle = 22,
                               .spread = 0,
                               .sound = sndBow,
                               .flash = false,
                               .recoil = false}};
const WeaponKind& kind::Infectenser = infectenser;
