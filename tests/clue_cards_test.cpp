/*
 * Makes sure that cards which can lie together have a talk for each pair. The address that
 * rumour_pair_talk leads to is looked up in the parsed clues.txt, while the case in play is set
 * through global::CrusherLevel.
 */
#include <gtest/gtest.h>

#include "minigames/rumour_cases.h"
#include "runtime/files.h"
#include "story/talk_script.h"

namespace {

// Cards that can lie on the table together, with the state that they have by then.
struct Table {
  int level, stage;
  std::vector<std::pair<int, int>> cards;
};
const Table tables[] = {
    {1, 0, {{0, 0}, {1, 0}, {2, 0}, {3, 0}, {4, 0}, {5, 0}}},
    {2, 0, {{6, 0}, {7, 0}, {8, 0}, {9, 0}}},
    {2, 0, {{6, 0}, {7, 0}, {8, 0}, {9, 1}}},
    {2, 1, {{6, 0}, {7, 0}, {8, 1}, {9, 1}, {10, 0}}},
};

TEST(ClueCards, EveryPairHasItsTalk) {
  const std::string file = ASSETS "/talks/clues.txt";
  const TalkScript script = parse_talks(read_file(file).value(), file);
  const auto told = [&](int place, int time, int line) {
    return std::ranges::find(script, TalkAddress{place, time, line}, &TalkScript::value_type::first) != script.end();
  };
  for (const Table& table : tables) {
    global::CrusherLevel = table.level;
    for (size_t i = 0; i < table.cards.size(); ++i)
      for (size_t j = i + 1; j < table.cards.size(); ++j) {
        // Cards are listed in rising order, so the one at j is the higher, and only its state goes
        // into the lookup: card 8 of the last table brings its state 1 to cards 6 and 7, but not
        // to 9.
        const auto [higher, state] = table.cards[j];
        const int lower = table.cards[i].first, talk = rumour_pair_talk(lower, higher, state, table.stage);
        EXPECT_TRUE(talk > 0 && told(table.level, talk, 1)) << lower << " and " << higher << " in case " << table.level;
      }
    EXPECT_TRUE(told(table.level, rumour_case().talk_of_loss, 1));
  }
  // The last table has left CrusherLevel at 2, the same place that is asked for here.
  for (const int question : {1, 2})
    for (const RumourQuestion::Option& option : rumour_question(question).options)
      EXPECT_TRUE(told(2, 25, option.line)) << option.text;
  global::CrusherLevel = 1;
}

}  // namespace
