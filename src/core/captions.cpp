#include "captions.h"

#include <cstdio>
#include <vector>

#include "runtime/clock.h"
#include "runtime/random.h"
#include "tagged_lines.h"

// The file's tags: [CAPTION] lines without more to them; [SPECIAL 3] a line that announces number 3; [DAY 11-01] the
// line of a day, in which {YEARS} stands for the game's age.
Caption choose_caption(const Moment& today) {
  constexpr int first_year = 2015;
  char day[16];
  std::snprintf(day, sizeof day, "[DAY %02d-%02d]", today.month, today.day);
  std::vector<Caption> lines;
  std::string of_the_day;
  each_tagged_line("Captions.txt", [&](std::string_view tag, std::string_view line) {
    if (line.empty()) return;
    if (tag == day) of_the_day = line;
    else if (!tag.starts_with("[DAY"))
      lines.push_back({std::string(line), tag.starts_with("[SPECIAL") ? digits_of(tag) : 0});
  });

  Caption drawn;
  if (!lines.empty()) drawn = one_of(lines);
  if (of_the_day.empty()) return drawn;
  drawn.text = of_the_day;
  const std::string years = "{YEARS}";
  if (const size_t place = drawn.text.find(years); place != std::string::npos)
    drawn.text.replace(place, years.size(), std::to_string(today.year - first_year));
  return drawn;
}
