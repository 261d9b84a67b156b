/*
 * Finds a level's row by its code, through an index over the chapters' tables that is built at the
 * first call.
 */
#include "levels.h"

#include <map>

#include "levels/chapters.h"

const Level& level_row(LevelCode code) {
  static const std::map<LevelCode, const Level*> rows = [] {
    std::map<LevelCode, const Level*> all;
    // Of two rows with the same code the later one counts.
    for (const auto* chapter :
         {&chapter0, &chapter1, &chapter2, &chapter3, &chapter4, &chapter5, &chapter6, &chapter7, &chapter9, &chapter10,
          &chapter11, &chapter13, &chapter14, &chapter15, &chapter16, &chapter17, &chapter18})
      for (const Level& level : *chapter) all[level.code] = &level;
    return all;
  }();
  static const Level unknown;
  const auto row = rows.find(code);
  return row == rows.end() ? unknown : *row->second;
}
