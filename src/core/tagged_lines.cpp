/*
 * Splits a text file into lines and hands each on with its tag, from which the two helpers below
 * take the letters or the number.
 */
#include "tagged_lines.h"

#include <cstdio>

#include "runtime/files.h"
#include "runtime/utf.h"

void each_tagged_line(const std::string& file, const UseLine& use) {
  const std::optional<std::string> content = read_file("SimplifiedChinese/" + file);
  if (!content) {
    std::fprintf(stderr, "can't read SimplifiedChinese/%s: its texts stay empty\n", file.c_str());
    return;
  }
  std::string_view rest = *content, tag;
  if (rest.starts_with("\xef\xbb\xbf")) rest.remove_prefix(3);
  while (!rest.empty()) {
    std::string_view line = take_part(rest, '\n');
    if (line.ends_with('\r')) line.remove_suffix(1);
    // Both views point into `content`, so whoever keeps a tag or a line after the call must copy
    // it.
    if (line.starts_with('[')) tag = line;
    else use(tag, line);
  }
}

std::string capital_letters(std::string_view tag) {
  std::string letters;
  for (const char c : tag) {
    if (c >= 'a' && c <= 'z') letters += static_cast<char>(c - 'a' + 'A');
    if (c >= 'A' && c <= 'Z') letters += c;
  }
  return letters;
}

int digits_of(std::string_view tag) {
  // Digits join even when they stand apart: "[A1_B2]" gives 12. No digit is added from 100000 on,
  // so 1234567 gives 123456 and nothing overflows.
  int number = -1;
  for (const char c : tag)
    if (c >= '0' && c <= '9' && number < 100000) number = (number < 0 ? 0 : number * 10) + (c - '0');
  return number;
}
