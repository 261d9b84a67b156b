/*
 * Prints the source lines that bear on one level, each as path:number:text. Each .cpp and .h file
 * below SOURCE_FOLDER is read whole, the patterns turn its text into a set of line numbers, and a
 * second pass over its lines prints those in the set. A table row whose first line is in the set
 * is printed to its end.
 */
#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <regex>
#include <set>
#include <sstream>

#include "level/level_table.h"
#include "report.h"
#include "runtime/files.h"

// What the source says of a level: its row, and every other line that names it or a range in which it lies.

namespace {

using Lines = std::set<size_t>;  // counted from 0

void add_lines(Lines& lines, const std::string& text, const std::regex& pattern, LevelCode level) {
  for (std::sregex_iterator found(text.begin(), text.end(), pattern), end; found != end; ++found) {
    // With one group in the pattern, the first and the last are the same, so a single level
    // becomes a range from itself to itself.
    const LevelCode from(std::stod((*found)[1])), to(std::stod((*found)[found->size() - 1]));
    if (LevelRange(from, to).holds(level)) lines.insert(std::count(text.begin(), (*found)[1].first, '\n'));
  }
}

Lines lines_about(const std::string& text, LevelCode level) {
  static const std::regex one(R"(\b([\d.]+)_lv)"), range(R"([{,]\s*\{([\d.]+)_lv,\s*([\d.]+)_lv\})");
  Lines lines;
  add_lines(lines, text, one, level);
  add_lines(lines, text, range, level);
  return lines;
}

}  // namespace

void report::print_rules(LevelCode level) {
  // The set sorts the paths, as the directory iterator promises no order.
  std::set<std::string> files;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(SOURCE_FOLDER))
    if (entry.path().extension() == ".cpp" || entry.path().extension() == ".h") files.insert(entry.path());
  for (const std::string& file : files) {
    const std::string text = *read_file(file), name = std::filesystem::relative(file, SOURCE_FOLDER "/..");
    const Lines lines = lines_about(text, level);
    std::istringstream rest(text);
    bool in_row = false;
    size_t number = 0;
    for (std::string line; std::getline(rest, line); ++number) {
      const bool row_begins = line.find("{.code = ") != line.npos, told = lines.contains(number);
      // Only a row's first line or a closing "};" changes in_row, so a mention in mid-row prints
      // that line alone.
      if (row_begins || line == "};") in_row = told;
      if (in_row || told) std::printf("%s:%zu:%s\n", name.c_str(), number + 1, line.c_str());
    }
  }
}
