/*
 * Fills a roster by drawing numbers and refusing those that do not fit, until enough different
 * types are found. For endless levels total_rounds sets how many types come, how heavy they may be
 * and how fast waves grow; for the random level the difficulty sets the count. Both clear the old
 * roster first and finish in send, which adds the two common zombies.
 */
#include "combat/monster_table.h"
#include "phases.h"
#include "runtime/numbers.h"
#include "runtime/random.h"

// Endless levels draw new monsters for each round, the random level once. Whom they may draw stands in the column
// `drawn` of combat/monster_table.cpp.

namespace {

using enum MonsterId;
using enum MonsterType::Drawn;

// Endless levels also draw some numbers that nobody has, and then fewer monsters come.
bool drawn(MonsterId type, int where) {
  // A number without a table row counts as blank only if it is 61 or from 138 to 199. `where` may
  // combine flags, and then all of them must be set.
  const int number = static_cast<int>(type);
  const bool blank = number == 61 || (number >= 138 && number <= 199);
  const MonsterType* monster = monster_type(type);
  const int lots = monster ? monster->drawn : blank ? InEndless | AsNobody : 0;
  return (lots & where) == where;
}
bool holds(const MonsterIds& types, MonsterId type) { return std::ranges::find(types, type) != types.end(); }
struct Between {
  int from, to;
};
int one_between(const Between& numbers) { return random_whole(numbers.from, numbers.to); }

void send(WaveController& waves, MonsterIds types) {
  // Blanks go only now, after they were counted: five drawn with two blanks leave three types
  // beside the zombies.
  std::erase_if(types, [](MonsterId type) { return drawn(type, AsNobody); });
  waves.set_roster({Zombie, CappedZombie}, true);
  waves.set_roster(types, true);
}

// --- Endless and survival levels, by the rounds so far

MonsterId draw_by_weight(const WaveController& waves, double heaviest) {
  // The later RedMuta overrides MutantZombie, and the weight limit is checked on whatever type
  // results.
  const int rounds = waves.total_rounds;
  for (;;) {
    MonsterId type{one_between({10, EnemyTypeCount})};
    if (chance(std::min(rounds, 20), 30)) type = MutantZombie;
    if (chance(std::min(rounds, 50), 100)) type = RedMuta;
    if (waves.enemy_get_weight(type) <= heaviest) return type;
  }
}

bool suits_round(MonsterId type, int rounds, const LevelMain& level) {
  // A random refusal that fades: the first argument is 4 in rounds 1 to 4 and 0 from round 20 on.
  if (!drawn(type, InEndless) || chance(5 - std::min(rounds / 5 + 1, 5), 10)) return false;
  if (drawn(type, InEndlessNights) && level.time == daytime::day) return false;
  return !drawn(type, InEndlessMountains) || level.stage == stage::mountain;
}

// --- The random level, by difficulty

int draw_count(int difficulty) {
  switch (difficulty) {
    case difficulty::easy: return one_between({2, 6});
    case difficulty::normal: return one_between({3, 9});
    case difficulty::hard: return one_between(choose<Between>({{5, 10}, {7, 10}, {8, 12}, {9, 12}}));
    default: return one_between(choose<Between>({{10, 12}, {10, 13}, {10, 16}, {12, 16}, {14, 16}}));
  }
}

}  // namespace

void draw_endless_roster(WaveController& waves) {
  const int rounds = waves.total_rounds;
  waves.total_waves = 27, waves.waves_to_flag = 9;
  waves.clear_roster();
  if (rounds == 0) {
    waves.set_roster({Zombie, CappedZombie, HelmetZombie}, true);
    waves.wave_growth = 1.1;
    return;
  }
  const size_t count = static_cast<size_t>(std::min(rounds / 4 + 2, 5));
  // Round 6 gives three types up to weight 9; by round 14 the square is 49 and the cap of 45
  // holds.
  const double step = std::max(2.0, round_even(rounds / 2.0)), heaviest = std::min(45.0, step * step);
  MonsterIds types;
  while (types.size() < count) {
    const MonsterId type = draw_by_weight(waves, heaviest);
    if (!holds(types, type) && suits_round(type, rounds, *level_main())) types.push_back(type);
  }
  send(waves, types);
  waves.wave_growth = std::min(rounds / 100.0 + 1.1, 1.25);
}

void draw_random_roster(WaveController& waves) {
  LevelMain& level = *level_main();
  waves.clear_roster();
  const size_t count = static_cast<size_t>(draw_count(level.difficulty));
  // Six to ten types add 1 to chaos, eleven or more add 2.
  level.chaos += (count >= 6) + (count > 10);
  MonsterIds types;
  while (types.size() < count) {
    const MonsterId type{one_between({3, EnemyTypeCount})};
    if (drawn(type, InRandomLevel) && !holds(types, type)) types.push_back(type);
  }
  send(waves, types);
}
