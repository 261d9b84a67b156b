/*
 * Checks how many waves a level has, how large each may be, and which monsters may come.
 * wave_table gives the figures for a level and difficulty, and wave_budget turns such figures and
 * the present situation into a size. The last two tests look at the weights of single monsters and
 * compare the monster table with the list of those that waves can send.
 */
#include <gtest/gtest.h>

#include "combat/monster_table.h"
#include "waves/wave_table.h"

using enum MonsterId;

TEST(Waves, AreCountedByLevelAndDifficulty) {
  using namespace difficulty;
  // In each case the waves are a multiple of those up to a flag. Level 2.07 has 21 waves on normal
  // and 28 on hard, with a flag every 7: three flags against four.
  const struct {
    LevelCode level;
    int difficulty, waves, to_flag;
    double growth;
  } cases[] = {{1.03_lv, normal, 20, 10, 1.121}, {2.07_lv, normal, 21, 7, 1.131},  {2.07_lv, hard, 28, 7, 1.131},
               {2.06_lv, hard, 33, 11, 1.19},    {2.06_lv, hardest, 33, 11, 1.12}, {4.01_lv, hardest, 6, 1, 1.175},
               {15.309_lv, normal, 1, 1, 1.122}, {15.31_lv, normal, 27, 9, 1.15},  {19.01_lv, normal, 30, 10, 1.18}};
  for (const auto& [level, difficulty, waves, to_flag, growth] : cases) {
    const WaveTable table = wave_table({.level = level, .difficulty = difficulty});
    EXPECT_EQ(table.waves, waves) << level.number();
    EXPECT_EQ(table.to_flag, to_flag) << level.number();
    EXPECT_EQ(table.growth, growth) << level.number();
  }
  // The digits after the point are not a fraction that may be rounded: 15.31 and 15.301 are two
  // levels with different monsters.
  EXPECT_EQ(level_roster(15.31_lv),
            (MonsterIds{CappedZombie, Gargoyle, MotherTerror, Reverser, RedZombie, HostZombie}));
  EXPECT_EQ(level_roster(15.301_lv), (MonsterIds{Zombie, CappedZombie, HelmetZombie}));
  EXPECT_EQ(level_roster(0.04_lv), (MonsterIds{HelmetZombie}));
}

TEST(Waves, HaveTheSizeOfTheirPlace) {
  // Both have 30 waves with a flag every 10 and differ in growth alone. They are handed to
  // wave_budget directly, so the expected sizes do not hang on the rows of the levels named in the
  // cases.
  const WaveTable steep{30, 10, 1.18}, gentle{30, 10, 1.1};
  const struct {
    const char* what;
    Situation now;
    WaveTable table;
    // Other than 0 in the endless case alone, where 20 rounds raise even the first wave to 51.2.
    int rounds;
    // The last wave shows the share of each difficulty: 176 on hard, 0.8 of it or 140.8 on normal,
    // and 0.6 of it or 105.6 on easy. Wave 31 of 30 has nothing left to spend.
    double budget;
  } cases[] = {
      {"first, easy", {.level = 1.04_lv, .difficulty = difficulty::easy, .wave = 1}, steep, 0, 1},
      {"first, hard", {.level = 1.04_lv, .difficulty = difficulty::hard, .wave = 3}, steep, 0, 1.2},
      {"small, hard", {.level = 1.04_lv, .difficulty = difficulty::hard, .wave = 6}, steep, 0, 5.4},
      {"first flag, hard", {.level = 1.04_lv, .difficulty = difficulty::hard, .wave = 10}, steep, 0, 14.4},
      {"raised twice", {.level = 1.04_lv, .difficulty = difficulty::hard, .wave = 16}, steep, 0, 27},
      {"raised once", {.level = 1.04_lv, .difficulty = difficulty::hard, .wave = 19}, steep, 0, 27},
      {"last, hard", {.level = 1.04_lv, .difficulty = difficulty::hard, .wave = 30}, steep, 0, 176},
      {"last, normal", {.level = 1.04_lv, .difficulty = difficulty::normal, .wave = 30}, steep, 0, 176 * 0.8},
      {"last, easy", {.level = 1.04_lv, .difficulty = difficulty::easy, .wave = 30}, steep, 0, 176 * 0.6},
      {"over", {.level = 1.04_lv, .difficulty = difficulty::hard, .wave = 31}, steep, 0, 0},
      {"second page, hard", {.level = 15.08_lv, .difficulty = difficulty::hard, .wave = 6}, steep, 0, 4.5},
      {"begins large", {.level = 5.11_lv, .difficulty = difficulty::hard, .wave = 1}, gentle, 0, 4},
      {"storm",
       {.level = 1.06_lv, .difficulty = difficulty::normal, .minigame = minigame::storm, .wave = 1},
       gentle,
       0,
       4},
      {"pearl",
       {.level = 2.06_lv, .difficulty = difficulty::hard, .minigame = minigame::pearl, .wave = 1},
       gentle,
       0,
       2},
      {"pearl, hardest",
       {.level = 2.06_lv, .difficulty = difficulty::hardest, .minigame = minigame::pearl, .wave = 1},
       gentle,
       0,
       1.2},
      {"endless, later", {.level = 13.01_lv, .difficulty = difficulty::hard, .wave = 1}, gentle, 20, 51.2},
  };
  // Products such as 176 * 0.6 are not exact in binary, hence the small tolerance.
  for (const auto& [what, now, table, rounds, budget] : cases)
    EXPECT_NEAR(wave_budget(now, table, rounds), budget, 1e-9) << what;
}

TEST(Waves, WeighMonstersByTheirKind) {
  constexpr bool endless = true;
  // The same monster weighs 5.5 in an ordinary level and 0.5 in an endless one.
  EXPECT_EQ(enemy_get_weight(GamaThree, !endless), 5.5);
  EXPECT_EQ(enemy_get_weight(GamaThree, endless), 0.5);
  EXPECT_EQ(enemy_get_weight(Hostant, endless), 30);
  EXPECT_EQ(enemy_get_weight(MonsterId{150}, endless), 0.5);
}

TEST(Waves, CanSendWhomTheyDraw) {
// WAVE_MONSTERS applies the macro it is given to each of its types. This one turns a type into its
// id and a comma, which makes the whole list an initializer.
#define TYPE_OF(type) MonsterId::type,
  const MonsterIds can_be_sent = {WAVE_MONSTERS(TYPE_OF)};
#undef TYPE_OF
  for (const MonsterType& monster : monster_table) {
    // drawn holds bits: a monster comes if any is set, unless AsNobody is among them.
    const bool comes = monster.drawn && !(monster.drawn & MonsterType::AsNobody);
    // Only one direction is checked: who comes must be in the list, but the list may name others.
    EXPECT_TRUE(!comes || std::ranges::count(can_be_sent, monster.id)) << monster.kind.text() << " has no flag";
  }
}
