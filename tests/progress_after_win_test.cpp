/*
 * Runs progress_after_win over a table of wins and compares the whole resulting Progress with the
 * expected one. It works on values alone and touches no saved file. Each row stands by itself, so
 * rows can be added or moved freely.
 */
#include "level/course/progress_after_win.h"

#include <gtest/gtest.h>

namespace {

// Fields a row doesn't name keep the defaults of Progress, in before as in after. A field that a
// win should leave alone must therefore be repeated in after if before sets it.
struct Case {
  const char* what;
  LevelCode level;
  Progress before, after;
};

TEST(ProgressAfterWin, IsThatOfTheTable) {
  // A main level counts only when it is the next in turn. Chapters take 11 steps after the
  // prologue, so 4.05 is due at 1 + 3 * 11 + 4 = 38 and leaves 39, while 1.01 won at 5 changes
  // nothing.
  const Case cases[] = {
      {"the prologue opens the first chapter, and that only once", 0_lv, {}, {.ClearedLevels = 1}},
      {"again", 0_lv, {.ClearedLevels = 1}, {.ClearedLevels = 1}},
      {"a level brings a card and a talk on the map",
       1.01_lv,
       {.ClearedLevels = 1},
       {.ClearedLevels = 2, .Cards = 5, .WaitingTalk = 1.01_lv}},
      {"a level won before changes nothing",
       1.01_lv,
       {.ClearedLevels = 5, .Cards = 8},
       {.ClearedLevels = 5, .Cards = 8}},
      {"the fifth brings a find, no card",
       1.05_lv,
       {.ClearedLevels = 5, .Cards = 8},
       {.ClearedLevels = 6, .Cards = 8, .AlmanacFound = 1, .WaitingTalk = 1.05_lv}},
      {"the tenth neither, and its letter comes instead of a talk",
       1.10_lv,
       {.ClearedLevels = 10, .Cards = 12},
       {.ClearedLevels = 11, .Cards = 12}},
      {"the last opens the next chapter",
       1.11_lv,
       {.ClearedLevels = 11},
       {.ClearedLevels = 12, .WaitingTalk = 1.11_lv}},
      {"the shop grows, the road is barred",
       4.05_lv,
       {.ClearedLevels = 38, .Cards = 32},
       {.ClearedLevels = 39,
        .Cards = 32,
        .LevelLocked = 1,
        .StoreLevel = 2,
        .WaitingStoreStory = 2,
        .CommandBlockGot = 1,
        .WaitingTalk = 4.05_lv}},
      {"an extra level counts apart",
       1.12_lv,
       {.ClearedLevels = 12, .Cards = 12},
       {.ClearedLevels = 12, .ClearedExtraLevels = 2, .Cards = 13}},
      {"won before",
       1.12_lv,
       {.ClearedLevels = 12, .ClearedExtraLevels = 2},
       {.ClearedLevels = 12, .ClearedExtraLevels = 2}},
      {"the fourth opens those of the next chapter",
       1.15_lv,
       {.ClearedLevels = 12, .ClearedExtraLevels = 4},
       {.ClearedLevels = 12, .ClearedExtraLevels = 5}},
      {"won before its turn, it is none of another chapter's", 7.12_lv, {.ClearedLevels = 60}, {.ClearedLevels = 60}},
      {"the minigames are in a present of 2.14",
       2.14_lv,
       {.ClearedLevels = 23, .ClearedExtraLevels = 7, .Cards = 20},
       {.ClearedLevels = 23, .ClearedExtraLevels = 8, .Cards = 21, .MinigameFound = 1}},
      {"a machine is given at every win",
       5.05_lv,
       {.ClearedLevels = 60},
       {.ClearedLevels = 60, .GatlingDispenserGot = 1}},
      {"chapter 6 done: all cards", 14.02_lv, {.ClearedLevels = 67, .Cards = 44}, {.ClearedLevels = 67, .Cards = 60}},
      {"what stands above them is none of them", 2.80_lv, {.ClearedLevels = 13}, {.ClearedLevels = 13}},
      {"side levels and minigames leave the story alone", 18.01_lv, {.ClearedLevels = 40}, {.ClearedLevels = 40}},
      {"minigames", 14.02_lv, {.ClearedLevels = 12}, {.ClearedLevels = 12}},
  };
  // Every field is compared, so an unexpected side effect fails the row too; the row's text tells
  // which one it was.
  for (const Case& won : cases) EXPECT_TRUE(progress_after_win(won.before, won.level) == won.after) << won.what;
}

}  // namespace
