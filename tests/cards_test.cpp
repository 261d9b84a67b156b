/*
 * Checks how belt cards are dealt and how long a used card waits. A level, or the row that
 * belt_level finds for it, goes with a wave number into belt_card and belt_pace.
 */
#include <gtest/gtest.h>

#include <map>

#include "cards/belt_rules.h"
#include "cards/card_table.h"
#include "cards/recharge.h"
#include "combat/monster_table.h"
#include "core/weighted_cards.h"
#include "runtime/random.h"

// Every card of a belt comes as often as its weight says: within five standard deviations.
TEST(Cards, BeltDealsByWeight) {
  random_source().seed(1);
  const Level& row = belt_level(2.15_lv);
  const Deck& shares = row.belt.rules[4].cards;
  double whole = 0;
  for (const CardShare& share : shares) whole += share.weight;

  constexpr int draws = 10000;
  constexpr int wave = 20;
  std::map<int, int> dealt;
  for (int i = 0; i < draws; ++i) ++dealt[belt_card(row, wave)];
  // Compared before the loop below, where dealt[share.card] would add a zero entry for a card that
  // never came and so hide the gap.
  EXPECT_EQ(dealt.size(), shares.size());
  for (const CardShare& share : shares) {
    const double chance = share.weight / whole, expected = draws * chance;
    // The spread is that of a binomial count: a chance of 0.25 gives 2500 expected cards, a
    // deviation of about 43 and so a tolerance of about 217.
    EXPECT_NEAR(dealt[share.card], expected, 5 * std::sqrt(expected * (1 - chance))) << "card " << share.card;
  }
}

TEST(Cards, EveryBeltBringsCardsThatExistInEveryWave) {
  each_level([](const Level& level) {
    if (level.belt.rules.empty()) return;
    for (int wave = 0; wave <= 60; ++wave) {
      const int card = belt_card(level, wave);
      EXPECT_TRUE(card_row(card).machine || monster_type(MonsterId{card})) << level.code.number() << " brings " << card;
      EXPECT_GE(belt_pace(level, wave), 65);
    }
  });
}

TEST(Cards, BeltWithoutRowOfItsOwn) {
  EXPECT_EQ(belt_level(4.18_lv).code, 4.11_lv);
  EXPECT_EQ(belt_pace(belt_level(1.11_lv), 31), 150);
  EXPECT_EQ(belt_pace(belt_level(1.11_lv), 32), 75);
  EXPECT_GT(belt_card(belt_level(19.11_lv), 1), 0);
}

TEST(Cards, Recharge) {
  struct Case {
    int cooldown;
    Recharge when;
    int normal, easy;
  };
  for (const Case& one :
       {Case{NoWait, Recharge::Used, 0, 0}, Case{ShortWait, Recharge::BattleBegins, 1, 1},
        Case{ShortWait, Recharge::Used, 225, 180}, Case{LongestWait, Recharge::BattleBegins, 2000, 1600},
        Case{LongestWait, Recharge::Used, 1800, 1440}, Case{LongWait, Recharge::NextRound, 600, 480}}) {
    // Easy takes four fifths of the normal wait, so 225 becomes 180, but a wait of 1 stays 1 and
    // does not round down to nothing.
    EXPECT_EQ(recharge_frames(one.cooldown, one.when, difficulty::normal), one.normal);
    EXPECT_EQ(recharge_frames(one.cooldown, one.when, difficulty::easy), one.easy);
  }
}
