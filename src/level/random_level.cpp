/*
 * Rolls a random level from a table with one row of odds per difficulty, then scores the outcome.
 * The rolls lean on each other and must keep their order: the waves decide the range of the
 * growth, saucers change the odds of slime saucers, and thunder changes those of rain and
 * darkness. chaos_of reads the finished rolls, so it comes last. A hazard of 0 is absent; anything
 * else counts as present.
 */
#include "random_level.h"

#include "core/difficulty.h"
#include "runtime/random.h"

namespace {

struct Between {
  double from, to;
};

// How hard the dice are, by difficulty.
struct Dice {
  std::vector<Between> waves_to_flag;  // one of these
  std::vector<int> flags;
  double hazard;              // each comes with chance 1 in this
  double more_saucers;        // large ones too, 1 in this
  std::vector<int> strength;  // of the hazards that have two
  Between dark, dark_in_thunder;
};
// clang-format off
const Dice all_dice[] = {
    {{{4, 8}, {5, 8}, {5, 9}, {5, 9}, {6, 9}, {7, 10}}, {1, 1, 2, 2, 2, 2, 3, 3}, 10, 20, {1}, {0, 0.8}, {0.5, 0.95}},
    {{{5, 8}, {6, 8}, {6, 9}, {7, 9}, {7, 9}, {8, 10}, {8, 10}}, {2, 2, 2, 3, 3, 3, 3, 4}, 8, 20, {1}, {0, 0.8},
     {0.5, 0.95}},
    {{{6, 8}, {6, 9}, {7, 9}, {7, 10}, {8, 10}, {8, 10}, {9, 10}}, {2, 3, 3, 3, 3, 4, 4, 4}, 5, 10, {1, 1, 2},
     {0, 0.5}, {0.6, 0.95}},
    {{{9, 9}, {9, 9}, {9, 10}, {9, 10}, {9, 10}, {10, 10}, {10, 10}}, {4}, 3, 4, {1, 2, 2}, {0.1, 0.8}, {0.75, 0.95}},
};
// clang-format on

double one_between(const Between& range) { return random_range(range.from, range.to); }

// Long levels get a narrower range: above 30 waves on hard, and at exactly 40 in the default case,
// which the last row of dice reaches with 10 waves to each of 4 flags.
Between growth(int difficulty, double waves) {
  switch (difficulty) {
    case difficulty::easy: return {1.1, 1.13};
    case difficulty::normal: return {1.114, 1.133};
    case difficulty::hard: return waves > 30 ? Between{1.128, 1.136} : Between{1.128, 1.14};
    default: return waves == 40 ? Between{1.135, 1.137} : Between{1.132, 1.14};
  }
}

}  // namespace

RandomLevel roll_random_level(int difficulty) {
  difficulty = std::clamp(difficulty, difficulty::easy, difficulty::hardest);
  const Dice& dice = all_dice[difficulty];
  RandomLevel level;
  const Between waves = one_of(dice.waves_to_flag);
  level.rolled_waves_to_flag = random_whole(static_cast<int64_t>(waves.from), static_cast<int64_t>(waves.to));
  level.rolled_waves = level.rolled_waves_to_flag * one_of(dice.flags);
  level.rolled_growth = one_between(growth(difficulty, level.rolled_waves));

  for (double* hazard : {&level.rolled_saucers, &level.rolled_slime_saucers, &level.rolled_blindness,
                         &level.rolled_coffins, &level.rolled_fog, &level.rolled_spawners, &level.rolled_satellites,
                         &level.rolled_thunder, &level.rolled_racks, &level.rolled_lava_hall, &level.rolled_pirates,
                         &level.rolled_gargoyles, &level.rolled_yard, &level.rolled_inner_hall})
    *hazard = chance(1, dice.hazard);
  // Replaces the roll made above, so on the first row saucers turn the odds of slime saucers from
  // 1 in 10 into 1 in 20.
  if (level.rolled_saucers) level.rolled_slime_saucers = chance(1, dice.more_saucers);
  // Those that came up are swapped for a strength; on the last row that is 2 in two cases out of
  // three.
  for (double* hazard :
       {&level.rolled_blindness, &level.rolled_coffins, &level.rolled_spawners, &level.rolled_satellites})
    if (*hazard) *hazard = one_of(dice.strength);
  level.rolled_chaos = chance(1, 10);

  // With thunder, darkness is certain and rain stays away one time in five; otherwise each needs a
  // roll of its own.
  if (level.rolled_thunder) {
    level.rolled_rain = choose({0, 1, 1, 2, 2});
    level.rolled_darkness = one_between(dice.dark_in_thunder);
  } else {
    if (chance(1, dice.hazard)) level.rolled_rain = choose({1, 2});
    if (chance(1, dice.hazard)) level.rolled_darkness = one_between(dice.dark);
  }
  level.chaos = chaos_of(level);
  return level;
}

double chaos_of(const RandomLevel& level) {
  double chaos = 0;
  const auto counts = [&](bool holds, double points) { chaos += holds ? points : 0; };
  for (const double waves : {11, 21, 30, 40}) counts(level.rolled_waves >= waves, 1);
  for (const double growth : {1.12, 1.13}) counts(level.rolled_growth >= growth, 1);
  for (const double hazard :
       {level.rolled_saucers, level.rolled_slime_saucers, level.rolled_fog, level.rolled_chaos, level.rolled_yard,
        level.rolled_lava_hall, level.rolled_inner_hall, level.rolled_pirates, level.rolled_racks})
    counts(hazard != 0, 1);
  counts(level.rolled_blindness != 0, level.rolled_blindness / 2);
  counts(level.rolled_coffins != 0, level.rolled_coffins);
  counts(level.rolled_spawners != 0, level.rolled_spawners == 1 ? 1 : 1.5);
  counts(level.rolled_satellites != 0, level.rolled_satellites / 2);
  for (const double darkness : {0.1, 0.5, 0.7}) counts(level.rolled_darkness > darkness, 0.5);
  return chaos;
}
