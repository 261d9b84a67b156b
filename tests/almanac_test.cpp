/*
 * Checks that the almanac has a name and a description for every entry, machine and monster, and
 * that the descriptions fit on the page. The fixture loads the texts once for all tests; each test
 * then walks its tables and hands every text to expect_described, which measures it with too_much.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "almanac/entry_book.h"
#include "almanac/monsters.h"
#include "core/almanac_keys.h"
#include "core/texts.h"
#include "menus/almanac_slots.h"
#include "runtime/utf.h"

namespace {

constexpr double right_edge = 780, letter = 16;
constexpr int most_rows = 8;

// The first row that is one too many or runs over the edge; otherwise nothing.
std::string too_much(std::string text, double left) {
  // With more than eight line ends the whole text comes back, so that the failure shows it.
  if (std::ranges::count(text, '\n') > most_rows) return text;
  // Each row is measured and then cut off the front of the copy. From left 300, 30 characters end
  // exactly at 780 and fit; 31 reach 796 and don't.
  for (size_t end; (end = text.find('\n')) != text.npos; text.erase(0, end + 1))
    if (left + letter * static_cast<double>(character_count(text.substr(0, end))) > right_edge)
      return text.substr(0, end);
  return "";
}

class Almanac : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    // The working directory belongs to the whole process, so it is put back once the texts are
    // loaded.
    const std::filesystem::path before = std::filesystem::current_path();
    std::filesystem::current_path(ASSETS "/texts");
    texts_init();
    load_texts(TextTable::Almanac);
    std::filesystem::current_path(before);
  }
  static void expect_described(const std::string& name, const std::string& text, double left, const std::string& who) {
    EXPECT_NE(name, "") << who;
    // Needed beside too_much, which finds nothing wrong with an empty text.
    EXPECT_GE(std::ranges::count(text, '\n'), 3) << who;
    EXPECT_EQ(too_much(text, left), "") << who;
  }
};

TEST_F(Almanac, EveryThingAndPersonIsDescribedOnThePage) {
  for (const char* name : {"OtherBook", "CharacterBook"}) {
    const auto& book = static_cast<const EntryBookKind&>(*kind_find(name));
    // Names and descriptions count from 1, entries from 0.
    for (int number = 1; number <= std::ssize(book.entries); ++number)
      expect_described(book.names[number], book.descriptions[number],
                       book.entries[static_cast<size_t>(number - 1)].words.text_x,
                       std::string(name) + ' ' + std::to_string(number));
  }
}

TEST_F(Almanac, EveryMachineAndMonsterIsDescribedOnThePage) {
  const double left = Book::Place{}.text_x;
  for (const AlmanacKey& machine : machine_keys)
    expect_described(global::MachineName[machine.type], global::MachineDescription[machine.type], left,
                     std::string(machine.tag));
  for (int slot = 1; slot <= monster_slots(); ++slot) {
    const int type = static_cast<int>(monster_in_slot(slot));
    expect_described(global::MonsterName[type], global::MonsterDescription[type], left, "slot " + std::to_string(slot));
  }
}

}  // namespace
