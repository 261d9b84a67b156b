/*
 * Defines three ball-rolling machines that share one class and differ in their tables. Ordinary
 * shots come from the row that rolling() builds; launched() adds side balls once the machine is
 * driven, and act() spends a shard on the shower described by the DropperKind, all in one frame.
 */
#include "combat/factories.h"
#include "kinds.h"
#include "projectiles/kinds.h"
#include "row_shooter.h"
#include "runtime/random.h"
#include "runtime/sound.h"

// Roll balls along their row. A star shard throws a shower of them high into the air.

struct DropperKind : ShooterKind {
  ShotRow shower{};
  int balls = 0;
};

class Dropper : public RowShooter {
 protected:
  void launched(Bullet& ball) override {
    // One drive is enough; further ones add no more balls here. The copies take kind and damage
    // from the ball just launched, so a rare one is tripled as well.
    if (!times_driven) return;
    for (const double zspeed : {2.5, -2.5}) {  // two more, into the rows beside it
      Bullet& other = launch({.projectile = &ball.kind(), .damage = ball.damage}, shot_speed());
      other.zspeed = zspeed;
    }
  }
  void act() override {
    if (!star_power) return;
    star_power = 0;
    // Holds only as long as each kind that makes a Dropper is a DropperKind; a plain ShooterKind
    // would be read past its end.
    const auto& how = static_cast<const DropperKind&>(kind());
    for (int i = 0; i < how.balls; ++i) {
      const double aside = random_range(-1.5, 1.5), up = random_range(0, 30), ahead = random_range(10, 18);
      Bullet& ball = bullet_create(x + 10 * image_xscale, z, height, *how.shower.projectile, how.shower.damage, ahead,
                                   up, aside, party);
      // bullet_create() is given neither owner nor row, so both are set by hand.
      ball.owner = this;
      ball.row = row;
    }
    sound_play(sndLaunch, {.priority = 10});
  }
};

static ShooterRow rolling(int reload, std::vector<ShotRow> shots) {
  return {.reload = reload,
          .shots = std::move(shots),
          .muzzle = 0,
          .spread = 0,
          .sound = sndClick,
          .flash = false,
          .recoil = false};
}

// Its shower is 60 balls of 20 damage, 1200 in all; the stone one makes 600 and the golden one
// 1800.
const DropperKind wooden_dropper{
    {{{"WoodenDropper", &kind::Machine, make<Dropper>, {.sprite = sprWoodenDropper}}, {.shoot_height = 28}},
     rolling(32, {{.projectile = &kind::WoodenBall, .damage = 40},
                  {.projectile = &kind::GoldenBall, .damage = 60, .one_in = 5}})},
    {.projectile = &kind::WoodenBall, .damage = 20},
    60};
const DropperKind stone_dropper{
    {{{"StoneDropper", &kind::Machine, make<Dropper>, {.sprite = sprStoneDropper}}, {.shoot_height = 28}},
     rolling(20,
             {{.projectile = &kind::Cobble, .damage = 20}, {.projectile = &kind::Boulder, .damage = 50, .one_in = 4}})},
    {.projectile = &kind::Boulder, .damage = 40},
    15};
const DropperKind golden_dropper{
    {{{"GoldenDropper", &kind::Machine, make<Dropper>, {.sprite = sprGoldenDropper}}, {.shoot_height = 28}},
     rolling(30, {{.projectile = &kind::GoldenBall, .damage = 60}})},
    {.projectile = &kind::GoldenBall, .damage = 60},
    30};
const MachineKind& kind::WoodenDropper = wooden_dropper;
const MachineKind& kind::StoneDropper = stone_dropper;
const MachineKind& kind::GoldenDropper = golden_dropper;
