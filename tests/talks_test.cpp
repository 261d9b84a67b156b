/*
 * Checks the talks of the game: that each line has a successor where it needs one, that its words
 * exist and fit their bubble, and that broken scripts are refused with a useful message. The first
 * two tests go through the same table of families and read each script from the assets. The last
 * one gives parse_talks short texts of its own.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "core/texts.h"
#include "runtime/files.h"
#include "runtime/utf.h"
#include "story/talk_script.h"

namespace {

struct Family {
  TalkFamily family;
  const char* script;
  // A reference to the map that load_texts fills, so its size is the one after loading.
  const global::TextMap& texts;
};
const Family families[] = {
    {TalkFamily::Level, "level", global::DialogsLevel},   {TalkFamily::Map, "map", global::DialogsMap},
    {TalkFamily::Letter, "letter", global::DialogsNote},  {TalkFamily::Store, "store", global::DialogsStore},
    {TalkFamily::Clues, "clues", global::DialogsCrusher}, {TalkFamily::StoryRoom, "story_room", global::DialogsPlot},
};

TalkScript read_script(const char* name) {
  const std::string file = std::string(ASSETS "/talks/") + name + ".txt";
  return parse_talks(read_file(file).value(), file);  // rejects unknown people, expressions, sounds and deeds
}

// Where a bubble is too small for its words, the widest row that is one too many; otherwise nothing.
std::string too_much(std::string text) {
  // Returns the whole text if it has more than six line breaks, otherwise the first row of more
  // than 15 characters. Characters are counted and not bytes, because a Chinese one takes several
  // bytes in UTF-8.
  constexpr int rows = 6, row_length = 15;
  if (std::ranges::count(text, '\n') > rows) return text;
  for (size_t end; (end = text.find('\n')) != text.npos; text.erase(0, end + 1))
    if (character_count(text.substr(0, end)) > row_length) return text.substr(0, end);
  return "";
}

TEST(Talks, EveryLineLeadsOn) {
  for (const Family& family : families) {
    const TalkScript script = read_script(family.script);
    ASSERT_FALSE(script.empty());
    const auto exists = [&](TalkAddress line) {
      return std::ranges::find(script, line, &TalkScript::value_type::first) != script.end();
    };
    for (const auto& [address, line] : script) {
      // A line leads to the next one if nothing follows it or its last step is to wait. If that
      // step is Go, it leads to the number given there. After any other last step no further line
      // is needed.
      const bool to_next = line.then.empty() || line.then.back().verb == TalkStep::Wait;
      const bool jumps = !line.then.empty() && line.then.back().verb == TalkStep::Go;
      const int next = jumps ? line.then.back().number : address.order + 1;
      if (!to_next && !jumps) continue;
      EXPECT_TRUE(exists({address.place, address.time, next}))
          << family.script << ' ' << address.place << '.' << address.time << " ends at line " << address.order;
    }
  }
}

TEST(Talks, WordsFitTheirBubbles) {
  // The texts are loaded from the working directory, so the test moves there and goes back before
  // it reads the scripts.
  const std::filesystem::path before = std::filesystem::current_path();
  std::filesystem::current_path(ASSETS "/texts");
  texts_init();
  load_texts(TextTable::Talks);
  std::filesystem::current_path(before);

  // What talk_text answers for an address that no talk uses; a real line with the same answer has
  // no words.
  const std::string missing = talk_text(TalkFamily::Level, {99, 99, 99});
  for (const Family& family : families) {
    const TalkScript script = read_script(family.script);
    for (const auto& [address, line] : script) {
      const std::string text = talk_text(family.family, address);
      EXPECT_NE(text, missing) << family.script << ' ' << address.place << '.' << address.time << ' ' << address.order;
      EXPECT_EQ(too_much(text), "");
    }
    // Each line of the script has been found to have words, so a different count points to words
    // left over.
    EXPECT_EQ(script.size(), family.texts.size()) << "words that nobody says in " << family.script;
  }
}

TEST(Talks, ABrokenFileIsRefusedWithItsLine) {
  // An empty answer means that the script was accepted.
  const auto error = [](const char* text) -> std::string {
    try {
      parse_talks(text, "f");
    } catch (const std::runtime_error& error) {
      return error.what();
    }
    return "";
  };
  EXPECT_EQ(error("[1.02] villager\n1 villager/Short2 shake\n> 15 +orant=1<\n2 book"), "");
  // Empty lines count too: the unknown person stands in the third.
  EXPECT_EQ(error("[1.02] villager\n\n1 nobody"), "f:3: nobody is called nobody");
  EXPECT_EQ(error("[1] orant=2"), "f:1: orant has no such expression");
  EXPECT_EQ(error("[1]\n1 book shiver"), "f:2: nobody is called shiver");
  EXPECT_EQ(error("[1]\none book"), "f:2: no number: one");
  EXPECT_EQ(error("[1]\n1 book\n> go 1/Sc2"), "");
  // The name after the slash gets "snd" put before it, and the message shows the full name.
  EXPECT_EQ(error("[1]\n1 book\n> go 1/Sc4"), "f:3: there is no sound sndSc4");
}

}  // namespace
