/*
 * Gathers what is being played into a Situation and tests sets of levels against it; the tables in
 * the header pick their rows by these answers. Where no controller exists, the defaults stay, such
 * as wave 1.
 */
#include "level_table.h"

#include <algorithm>

#include "core/progress.h"
#include "enemy_controller.h"
#include "level_main.h"
#include "levels.h"
#include "runtime/world.h"

Situation situation() {
  Situation now{.level = global::level, .room = world().room()};
  if (const LevelMain* level = level_main()) {
    now.stage = level->stage;
    // Keeps the value within the default bounds of a LevelSet, so that a set naming no difficulty
    // holds on all of them.
    now.difficulty = std::clamp(level->difficulty, difficulty::easy, difficulty::hardest);
    now.minigame = level->minigame;
    now.puzzle = level->puzzle;
  }
  if (const EnemyController* waves = enemy_controller()) now.wave = waves->wave;
  return now;
}

// False for an empty list, so hold() tests `levels` for emptiness itself, while an empty `except`
// rules out nothing.
static bool one_holds(const std::vector<LevelRange>& ranges, LevelCode code) {
  return std::ranges::any_of(ranges, [code](const LevelRange& range) { return range.holds(code); });
}

bool OnLevels::operator()() const { return std::ranges::find(codes_, global::level) != codes_.end(); }

template <typename T>
static bool allowed(const std::vector<T>& list, const T& value) {
  return list.empty() || std::ranges::find(list, value) != list.end();
}

// The level's row is looked up only if bosses are named. The sets in but_not are tested by this
// same function, so one that tells nothing would shut out every level.
bool LevelSet::hold(const Situation& now) const {
  return (levels.empty() || one_holds(levels, now.level)) && !one_holds(except, now.level) &&
         allowed(chapters, now.level.chapter()) && allowed(stages, now.stage) && allowed(rooms, now.room) &&
         allowed(minigames, now.minigame) && allowed(puzzles, now.puzzle) && now.difficulty >= from_difficulty &&
         now.difficulty <= to_difficulty && now.wave >= from_wave && now.wave <= to_wave && allowed(waves, now.wave) &&
         allowed(numbers, now.level.level()) && (bosses.empty() || allowed(bosses, level_row(now.level).boss.kind)) &&
         std::ranges::none_of(but_not, [&now](const LevelSet& set) { return set.hold(now); });
}
