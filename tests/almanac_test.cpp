#include <gtest/gtest.h>

#include <filesystem>

#include "almanac/entry_book.h"
#include "core/texts.h"
#include "runtime/utf.h"

namespace {

constexpr double right_edge = 780, letter = 16;
constexpr int most_rows = 8;

// The first row that is one too many or runs over the edge; otherwise nothing.
std::string too_much(std::string text, double left) {
  if (std::ranges::count(text, '\n') > most_rows) return text;
  for (size_t end; (end = text.find('\n')) != text.npos; text.erase(0, end + 1))
    if (left + letter * static_cast<double>(character_count(text.substr(0, end))) > right_edge)
      return text.substr(0, end);
  return "";
}

TEST(Almanac, EveryThingAndPersonIsDescribedOnThePage) {
  const std::filesystem::path before = std::filesystem::current_path();
  std::filesystem::current_path(ASSETS "/texts");
  texts_init();
  load_texts(1);
  std::filesystem::current_path(before);

  for (const char* name : {"OtherBook", "CharacterBook"}) {
    const auto& book = static_cast<const EntryBookKind&>(*kind_find(name));
    for (int number = 1; number <= std::ssize(book.entries); ++number) {
      const std::string& text = book.descriptions[number];
      EXPECT_NE(book.names[number], "") << name << ' ' << number;
      EXPECT_GE(std::ranges::count(text, '\n'), 3) << name << ' ' << number;
      EXPECT_EQ(too_much(text, book.entries[static_cast<size_t>(number - 1)].words.text_x), "");
    }
  }
}

}  // namespace
