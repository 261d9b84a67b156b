/*
 * Works out what a won level hands over. The first case that fits decides: an unfinished level,
 * then the chest for a paid minigame or a repeated win, then what the level's row finds or brings,
 * and the chest again if the row names nothing.
 */
#include "assets.h"
#include "clear_item.h"
#include "core/progress.h"
#include "level/level_table.h"
#include "level/levels.h"

// The reward of each level.

namespace {

const std::vector<LevelSet> unfinished{
    {.levels = {{0.02_lv, 0.03_lv}, 0.15_lv, 0.18_lv, 2.16_lv, 2.21_lv, 3.16_lv, 3.18_lv, 5.19_lv}},
    {.chapters = {10, 11}},
};

bool was_won_before(LevelCode code) {
  if (code == 6.15_lv) return global::GoldenFurnaceGot;  // the count of extra levels may be ahead of it
  const bool extra = code.level() >= 12 && code.level() <= 15;
  // Levels 12 to 15 are extra levels 1 to 4 of their chapter: 13 counts as won once the next extra
  // level is above 2.
  return extra ? get_next_extra_level(code.chapter()) > code.level() - 11 : level_cleared(code) && code != 0_lv;
}

}  // namespace

Reward reward_of_level() {
  const Situation now = situation();
  const Reward chest{.look = sprMoneyChest, .pays = now.level > 1_lv};
  for (const LevelSet& levels : unfinished)
    if (levels.hold(now)) return {.look = sprMoneyChest, .unfinished = true};
  if (now.minigame == minigame::paid || was_won_before(now.level)) return chest;
  const Level& level = level_row(now.level);
  if (level.finds) return {.look = level.finds};
  const auto& [machine, frame] = level.brings;
  return machine ? Reward{sprCardItem, frame, machine} : chest;
}
