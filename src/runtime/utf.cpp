/*
 * Reads and writes UTF-8 one character at a time; counting and cutting rest on take_character, so
 * they agree on what one character is.
 */
#include "utf.h"

#include <algorithm>

// The text must not be empty, as its first byte is read unasked.
char32_t take_character(std::string_view& text) {
  const auto first = static_cast<unsigned char>(text[0]);
  // The leading bits tell the length; 0 marks a byte that cannot begin a character.
  const size_t length = first < 0x80 ? 1 : first >> 5 == 6 ? 2 : first >> 4 == 14 ? 3 : first >> 3 == 30 ? 4 : 0;
  char32_t character = length <= 1 ? first : first & (0x7f >> length);
  bool whole = length > 0 && text.size() >= length;
  for (size_t i = 1; whole && i < length; ++i) {
    const auto next = static_cast<unsigned char>(text[i]);
    whole = next >> 6 == 2;
    character = character << 6 | (next & 0x3f);
  }
  // Damage costs a single byte, so reading goes on right behind it and each loop comes to an end.
  text.remove_prefix(whole ? length : 1);
  return whole ? character : 0xfffd;
}

int character_count(std::string_view text) {
  int count = 0;
  for (; !text.empty(); ++count) take_character(text);
  return count;
}

std::string first_characters(std::string_view text, int count) {
  std::string_view rest = text;
  for (; count > 0 && !rest.empty(); --count) take_character(rest);
  return std::string(text.substr(0, text.size() - rest.size()));
}

std::string_view take_part(std::string_view& text, char end) {
  const std::string_view part = text.substr(0, text.find(end));
  text.remove_prefix(std::min(part.size() + 1, text.size()));
  return part;
}

void append_character(std::string& text, char32_t c) {
  if (c < 0x80) {
    text += static_cast<char>(c);
    return;
  }
  const int more = c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
  // The cast keeps the low byte: for two bytes 0xf00 >> 2 is 0x3c0, which leaves 0xc0.
  text += static_cast<char>((0xf00 >> (more + 1)) | (c >> (6 * more)));
  for (int i = more - 1; i >= 0; --i) text += static_cast<char>(0x80 | (c >> (6 * i) & 0x3f));
}
