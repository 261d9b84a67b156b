/*
 * Checks the tables that levels are built from: how rows are matched, which card a win gives,
 * which room and name a level code leads to, and what a random level may roll. Much of it works on
 * plain values without a battlefield: a Situation or a LevelCode goes in and a row's value, a
 * Progress, a room or a text comes out. The tests of cards compare what a level's row shows with
 * what progress_after_win really changes.
 */
#include <gtest/gtest.h>

#include <set>

#include "assets.h"
#include "cards/card_table.h"
#include "core/texts.h"
#include "level/course/entry.h"
#include "level/course/progress_after_win.h"
#include "level/level_table.h"
#include "level/levels.h"
#include "level/levels/level_names.h"
#include "level/random_level.h"

TEST(LevelTable, RowsCountAsTheTableSays) {
  const auto rows = {LevelRow<int>{{.levels = {{1.01_lv, 1.11_lv}}}, 1},
                     {{.chapters = {1}, .from_difficulty = difficulty::hard}, 2},
                     {{.except = {1.05_lv}, .stages = {stage::village}, .to_wave = 9}, 3}};
  const Situation hard{.level = 1.05_lv, .stage = stage::village, .difficulty = difficulty::hardest},
      easy{.level = 1.12_lv, .stage = stage::village, .difficulty = difficulty::easy};
  // At 1.05 on hardest the first two rows fit and the third excludes the level, so the first match
  // is 1 and the last is 2. At 1.12 on easy only the third fits: the first ends at 1.11 and the
  // second starts at hard. For 2.01 no row fits and the 0 handed in comes back.
  EXPECT_EQ((FirstMatch<int>(rows).find(hard, 0)), 1);
  EXPECT_EQ((LastMatch<int>(rows).find(hard, 0)), 2);
  EXPECT_EQ((LastMatch<int>(rows).find(easy, 0)), 3);
  EXPECT_EQ((FirstMatch<int>(rows).find({.level = 2.01_lv}, 0)), 0);
  int sum = 0;
  EveryMatch<int>(rows).each({.level = 1.06_lv, .stage = stage::village, .difficulty = difficulty::hard},
                             [&](int value) { sum += value; });
  // At 1.06 on hard in the village all three rows fit: 1 + 2 + 3.
  EXPECT_EQ(sum, 6);

  // Codes are not decimal fractions. As a number 15.31 would lie between 15.301 and 15.316, and
  // 14.121 between 14.01 and 14.20, yet two digits after the point and three make different
  // series, and a range holds only its own.
  const LevelSet puzzles{.levels = {{15.301_lv, 15.316_lv}}}, page{.levels = {{14.01_lv, 14.20_lv}}};
  EXPECT_TRUE(puzzles.hold({.level = 15.309_lv}));
  EXPECT_FALSE(puzzles.hold({.level = 15.31_lv}));
  EXPECT_FALSE(page.hold({.level = 14.121_lv}));
}

// What a slip in a row would do without a word: take another level's place, show a card that nobody gets.
TEST(Levels, HaveRowsOfTheirOwnAndGiveTheCardsThatTheyShow) {
  // Whether a win gives anything depends on how much was cleared before, so 80 counts are tried,
  // with a third of them or all of them as extra levels. One difference in one of these states is
  // enough.
  const auto gives = [](LevelCode level) {
    for (int cleared = 0; cleared < 80; ++cleared)
      for (const int extras : {cleared / 3, cleared}) {
        const Progress before{.ClearedLevels = cleared, .ClearedExtraLevels = extras};
        Progress after = progress_after_win(before, level);
        // Counters and talk may change with a win that gives nothing, so they are set back before
        // the comparison.
        after.ClearedLevels = before.ClearedLevels, after.ClearedExtraLevels = before.ClearedExtraLevels;
        after.WaitingTalk = before.WaitingTalk;
        if (!(after == before)) return true;
      }
    return false;
  };
  const auto longest_line = [](std::string_view text) {
    long longest = 0, signs = 0;
    for (const char byte : text) {
      if (byte == '\n') signs = 0;
      else signs += (byte & 0xc0) != 0x80;
      longest = std::max(longest, signs);
    }
    return longest;
  };
  std::set<LevelCode> seen;
  each_level([&](const Level& level) {
    EXPECT_TRUE(seen.insert(level.code).second) << level.code.number() << " has two rows";
    // A row without a picture passes; one with a picture must give something in at least one
    // state.
    EXPECT_TRUE(!level.brings.machine || gives(level.code)) << level.code.number() << " shows a card and gives none";
    EXPECT_LE(longest_line(lesson_of(level).text), 13) << level.code.number() << " has a lesson wider than its box";
  });
}

// Cards are counted, so whatever level shows one must show that whose turn it is. 1.14 shows a bag.
TEST(Levels, ShowTheCardWhoseTurnItIs) {
  // One Progress runs through all wins below, since the card that is due depends on those already
  // owned. The order of the calls to win is therefore part of the test.
  Progress progress{.ClearedLevels = 1};
  const auto win = [&](int chapter, int first, int last) {
    for (int number = first; number <= last; ++number) {
      const LevelCode level = LevelCode::of(chapter, number);
      const int owned = progress.Cards;
      progress = progress_after_win(progress, level);
      const Sprite shown = level_row(level).brings.machine;
      // Only a win that raises the number of cards is judged, and only if the row shows a picture
      // other than sprAward113.
      const bool shows_card = progress.Cards > owned && shown && shown != sprAward113;
      EXPECT_TRUE(!shows_card || shown == card_get_sprite(progress.Cards)) << level.number();
    }
  };
  // The first eleven levels of five chapters come before the levels from 12 on, as the count has
  // to grow in this order.
  for (int chapter = 1; chapter <= 5; ++chapter) win(chapter, 1, 11);
  for (int chapter = 1; chapter <= 6; ++chapter) win(chapter, 12, 15);
}

TEST(Level, IsPlayedWhereItsButtonLeads) {
  const struct {
    LevelCode code;
    RoomId room;
  } cases[] = {{0_lv, roomPrologue},
               {3.06_lv, roomDancingRoom},
               {5.12_lv, roomSeirensenNight},
               {7.10_lv, roomYoukaiMountainNight},
               {15.31_lv, roomVododiror},
               {15.301_lv, roomVododiror},
               {14.10_lv, roomPrologue},
               {16.10_lv, roomYoukaiMountainNight},
               {8.01_lv, {}}};
  for (const auto& [code, room] : cases) EXPECT_EQ(level_room(code), room) << code.number();
  // The way back is not exact: two rooms share a map, and the map leads to roomVododirorMap
  // whichever of them it came from.
  EXPECT_EQ(map_to_room(room_to_map(roomVododirorMap3)), roomVododirorMap);
  EXPECT_FALSE(map_to_room(8));
}

TEST(Level, HasTheNameThatPeopleSay) {
  global::strLevelNameTutorial = "lesson";
  // The names carry their index, so a wrong result tells which entry was taken.
  for (size_t i = 0; i < global::strLevelName.size(); ++i) global::strLevelName[i] = "place" + std::to_string(i);
  global::strLevelDays = ", night {LEVEL}";
  global::strLevelRounds = ", round {ROUNDS}";
  // Night and round come from the placeholders: 9.07 fills {LEVEL} with 7, and three rounds at
  // 13.02 fill {ROUNDS} with 3. The branch matters too, as 0 has two names. A code without a name
  // gives an empty text.
  const struct {
    LevelCode code;
    int branch, rounds;
    const char* name;
  } cases[] = {{0_lv, 0, 0, "lesson"},
               {0_lv, 1, 0, "place0"},
               {1.10_lv, 1, 0, "1-10：今晚上你家吃"},
               {7.12_lv, 0, 0, "7-12 船客登岸"},
               {18.01_lv, 0, 0, "4.5-1 门口练功"},
               {0.18_lv, 0, 0, "关卡1-10"},
               {2.80_lv, 0, 0, "2-8+"},
               {3.18_lv, 0, 0, "会飞的木槌"},
               {13.02_lv, 0, 3, "place2, round 3"},
               {13.06_lv, 0, 0, "place0"},
               {16.01_lv, 0, 2, "生存模式：place1, round 2"},
               {9.07_lv, 0, 0, "place9, night 7"},
               {19.01_lv, 0, 0, ", night 1"},
               {4.06_lv, 0, 0, ""},
               {13.19_lv, 0, 0, ""}};
  for (const auto& [code, branch, rounds, name] : cases) EXPECT_EQ(level_name(code, branch, rounds), name);
}

TEST(RandomLevel, StaysWithinWhatItsDifficultyAllows) {
  // One roll could stay within the limits by chance, so many are made.
  for (int i = 0; i < 200; ++i) {
    const RandomLevel easy = roll_random_level(difficulty::easy), hardest = roll_random_level(difficulty::hardest);
    EXPECT_GE(easy.rolled_waves, 4);
    EXPECT_LE(easy.rolled_waves, 30);
    EXPECT_TRUE(hardest.rolled_waves == 36 || hardest.rolled_waves == 40);
    EXPECT_LE(easy.rolled_blindness, 1);
  }
  // The shares add up to 10, and the comparison is exact.
  EXPECT_EQ(chaos_of({.rolled_waves = 40,
                      .rolled_growth = 1.135,
                      .rolled_blindness = 2,
                      .rolled_spawners = 2,
                      .rolled_satellites = 1,
                      .rolled_darkness = 0.6}),
            4 + 2 + 1 + 1.5 + 0.5 + 1);
}
