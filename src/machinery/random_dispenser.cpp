/*
 * Shoots something drawn anew each time from a weighted table, in which times_driven picks the
 * column of weights. The alarms of the base classes call fire(), which draws a row and either
 * launches it as a bullet or, for what is no bullet, throws a seed. During a star shard the same
 * path runs faster, with the higher speed that shot_speed() then gives.
 */
#include "combat/bursts.h"
#include "combat/machine_painter.h"
#include "core/field_names.h"
#include "kinds.h"
#include "level/level_table.h"
#include "projectiles/kinds.h"
#include "rapid_shooter.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Nobody knows what it will shoot next. Each drive adds other things.

namespace {

struct Surprise {
  const Kind* projectile;
  double damage;               // 0: its own
  std::array<int, 5> weights;  // by how often it was driven
  double range = 0;            // of a blast
};
// clang-format off
const Surprise surprises[] = {
    {&kind::Arrow, 30, {4, 4, 5, 5, 5}},
    {&kind::Needle, 30, {4, 4, 5, 5, 5}},
    {&kind::LargeArrow, 400, {0, 0, 2, 2, 2}},
    {&kind::Knife, 100, {4, 4, 4, 4, 4}},
    {&kind::SmallRocket, 40, {0, 0, 3, 3, 3}},
    {&kind::Dart, 30, {0, 2, 3, 3, 3}},
    {&kind::Spear, 160, {0, 0, 0, 1, 1}},
    {&kind::WoodenBall, 40, {3, 3, 3, 3, 3}},
    {&kind::Boulder, 60, {0, 0, 3, 3, 3}},
    {&kind::GoldenBall, 80, {0, 0, 0, 2, 2}},
    {&kind::TNTSeed, 0, {0, 0, 0, 0, 1}},
    {&kind::WitherSkull, 160, {0, 0, 0, 2, 2}, 60},
    {&kind::Note, 20, {0, 0, 3, 3, 3}},
    {&kind::FireBolt, 50, {0, 2, 2, 2, 2}},
    {&kind::IceBolt, 20, {0, 2, 2, 2, 2}},
    {&kind::ChargedBolt, 40, {0, 2, 3, 3, 3}},
    {&kind::Danmaku, 80, {0, 0, 3, 3, 3}},
    {&kind::Cobble, 20, {2, 2, 2, 2, 2}},
    {&kind::PoisonBall, 60, {0, 2, 3, 3, 3}},
    {&kind::FireCharge, 160, {0, 0, 0, 2, 2}, 60},
    {&kind::Parabots, 80, {0, 0, 0, 3, 3}},
    {&kind::CrossbowBolt, 160, {0, 0, 0, 2, 2}},
    {&kind::Bandage, 0, {0, 0, 0, 0, 1}},
    {&kind::NetherStar, 40, {3, 3, 3, 3, 3}},
};
// clang-format on

const Surprise& drawn_surprise(int level) {
  // level is used as an index unchecked, so callers must keep it from 0 to 4.
  const auto weight = [&](const Surprise& row) { return row.weights[level]; };
  int64_t total = 0;
  for (const Surprise& row : surprises) total += weight(row);
  int64_t drawn = random_whole(1, total);
  // Weights are taken off the drawn number until nothing is left. At level 0 they add up to 20; a
  // draw of 10 leaves 6 after Arrow, 2 after Needle, still 2 after LargeArrow with its 0, and ends
  // on Knife. A row of weight 0 can't be chosen, and the walk ends inside the table because the
  // draw is at most the total.
  const Surprise* row = surprises;
  while ((drawn -= weight(*row)) > 0) ++row;
  return *row;
}

}  // namespace

class RandomDispenser : public RapidShooter {
 public:
  bool celebrated = false;  // its last drive
  FIELDS(RapidShooter, celebrated)

  void create() override {
    RapidShooter::create();
    constexpr OnLevels driven_already{15.309_lv};
    // On this level it starts with the last column, and so it also celebrates in its first act().
    if (driven_already()) times_driven = highest;
  }
  void compose(MachinePainter& paint) const override {
    paint.part(shooter().post, 1);
    paint.part(shooter().head, times_driven, recoil_x);
  }

 protected:
  static constexpr int highest = 4;

  void act() override {
    RapidShooter::act();
    if (times_driven < highest || celebrated) return;
    celebrated = true;
    burst_digits(particles(), x, y);
  }

  void fire() override {
    // Drives beyond the fourth go on using the last column.
    const Surprise& what = drawn_surprise(std::clamp(times_driven, 0, highest));
    recoil_x = -9.8;
    sound_play(sndShot, {.priority = 10});
    flash_muzzle();
    // launch() can only make bullets, so other kinds have to leave before it.
    if (!what.projectile->is(kind::Bullet)) return throw_seed();
    const bool note = what.projectile == &kind::Note;  // which first comes home
    Bullet& shot = launch({.projectile = what.projectile, .damage = what.damage}, note ? -shot_speed() : shot_speed());
    // launch() gives back a plain Bullet, so the field is reached by its name. Rows without a
    // range leave the shot as it is.
    if (what.range) set_field(shot, "range", what.range);
    if (!note) return;
    // launch() has mirrored image_xscale for the negative speed; this one keeps the direction of
    // the machine.
    shot.basic_xscale = image_xscale;
    shot.image_blend = colour_hsv(random_range(0, 255), 255, 255);
  }

 private:
  void throw_seed() {
    auto& seed = static_cast<FieldObject&>(world().create(kind::TNTSeed, x + 10 * image_xscale, y, depth));
    seed.position_init(z, height + 32);
    seed.position_set_speed(shot_speed() * image_xscale, 20, 0);
  }
};

const ShooterKind random_dispenser{
    {{"RandomDispenser", &kind::Machine, make<::RandomDispenser>, {.sprite = sprRandomDispenser}}},
    {.post = sprPlankPillar, .head = sprRandomDispenserHead, .special = 120, .special_speed = 20}};
const MachineKind& kind::RandomDispenser = random_dispenser;
