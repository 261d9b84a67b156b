/*
 * Gives access to the level tables of all chapters: each_level walks through them, and level_row
 * finds a single row by its code. lesson_of and belt_takes_bar answer questions that a row alone
 * does not settle, by adding defaults and exceptions.
 */
#include "level/levels.h"

#include <map>

#include "chapters.h"
#include "core/progress.h"
#include "level/level_table.h"

void each_level(const std::function<void(const Level&)>& visit) {
  for (const auto* chapter :
       {&chapter0, &chapter1, &chapter2, &chapter3, &chapter4, &chapter5, &chapter6, &chapter7, &chapter9, &chapter10,
        &chapter11, &chapter13, &chapter14, &chapter15, &chapter16, &chapter17, &chapter18})
    for (const Level& level : *chapter) visit(level);
}

const Level& level_row(LevelCode code) {
  // Built once, at the first call, which must come after the chapter vectors are constructed. If
  // two rows share a code, the one visited later wins.
  static const std::map<LevelCode, const Level*> rows = [] {
    std::map<LevelCode, const Level*> all;
    each_level([&](const Level& level) { all[level.code] = &level; });
    return all;
  }();
  // An unknown code gets this blank row, so callers always have a valid reference.
  static const Level unknown;
  const auto row = rows.find(code);
  return row == rows.end() ? unknown : *row->second;
}

const Level& this_level() { return level_row(global::level); }

// The row's own text goes before the built-in ones. These are static, so the returned reference
// outlives the call; with no match the row's empty lesson is returned.
const Lesson& lesson_of(const Level& level) {
  static constexpr Lesson strike_in_the_dark{"闪电一亮，看准他走哪排，\n黑下来，槌子照样敲得着。"},
      guests_at_the_door{"看门的是牌上的客人：\n哪排来了人，就放在哪排。"},
      brains_at_the_end{"吃光每排尽头的脑花才算赢。\n火候不多了，先啃小灶，\n掉出来的快捡。"};
  if (!level.lesson.text.empty()) return level.lesson;
  if (level.minigame == minigame::storm) return strike_in_the_dark;
  if (level.minigame == minigame::monsters_side) return guests_at_the_door;
  if (level.puzzle == puzzle::monsters_side) return brains_at_the_end;
  return level.lesson;
}

// Some games keep the frame of the bar and let the belt run in it. And a road that ends with a boss ends with a belt.
bool belt_takes_bar(LevelCode code) {
  static const LevelSet in_the_bar{.levels = {15.47_lv, {15.54_lv, 15.59_lv}, 15.61_lv}},
      last_of_the_road{.numbers = {11, 15, 18},
                       .but_not = {{.chapters = {chapter::minigames, chapter::more_minigames}}}};
  const Situation there{.level = code};
  // The number decides first, so 11, 15 and 18 outside the minigame chapters count even when their
  // row has no belt rules.
  return last_of_the_road.hold(there) || (!level_row(code).belt.rules.empty() && !in_the_bar.hold(there));
}
