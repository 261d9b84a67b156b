/*
 * Works out the title of a level. level_name tries its sources in a fixed order and returns the
 * first that answers: the start level, fixed labels, the name in the level's row, endless places,
 * and at last the chapter's place with a number. The tables are asked with a Situation in which
 * only the level is set.
 */
#include "level_names.h"

#include "core/texts.h"
#include "level/level_table.h"
#include "level/levels.h"

std::string_view own_name(LevelCode code) { return level_row(code).name; }

namespace {

std::string place_name(int chapter) {
  // A chapter below 0 or past the end of the list gives an empty text instead of an index out of
  // bounds.
  const bool named = chapter >= 0 && chapter < int(global::strLevelName.size());
  return named ? global::strLevelName[static_cast<size_t>(chapter)] : "";
}

// "3-07" is how nobody says it.
std::string numbered(LevelCode code) {
  // Nothing is padded: 3.07 becomes "3-7", and 18.02 becomes "4.5-2".
  const std::string chapter = code.chapter() == 18 ? "4.5" : std::to_string(code.chapter());
  return chapter + '-' + std::to_string(code.level());
}

const FirstMatch<std::string> only_counted{
    {{.levels = {0.18_lv}}, "关卡1-10"},
    {{.levels = {17.18_lv}}, "关卡2-10"},
    {{.levels = {18.11_lv}}, "关卡3-10"},
    {{.levels = {2.80_lv}}, "2-8+"},
};

// What stands between number and name; the others show the name alone.
const FirstMatch<std::string> after_number{
    {{.levels = {{7.12_lv, 7.14_lv}, {18.01_lv, 18.03_lv}}}, " "},
    {{.levels = {{1.01_lv, 1.15_lv},
                 {2.01_lv, 2.15_lv},
                 {3.01_lv, 3.15_lv},
                 {4.01_lv, 4.15_lv},
                 {5.01_lv, 5.15_lv},
                 {6.01_lv, 6.18_lv},
                 {7.01_lv, 7.15_lv}}},
     "："},
};

// Endless and survival levels are named after their place.
struct Place {
  int chapter;
  std::string part{};
};
// The number is the chapter whose name is borrowed, the text a suffix to it: 13.07 reads as
// chapter 6 with "·外院" behind.
const FirstMatch<Place> places{
    {{.levels = {13.05_lv, 16.05_lv}}, {5}},
    {{.levels = {13.06_lv}}, {0}},
    {{.levels = {13.07_lv, 16.06_lv}}, {6, "·外院"}},
    {{.levels = {13.08_lv, 16.07_lv}}, {6, "·暗堂"}},
    {{.levels = {13.09_lv, 16.08_lv}}, {6, "·火池"}},
    {{.levels = {13.12_lv}}, {11}},
    {{.levels = {16.01_lv}}, {1}},
    {{.levels = {16.02_lv}}, {2}},
    {{.levels = {16.03_lv}}, {3}},
    {{.levels = {16.04_lv}}, {4}},
    {{.levels = {16.09_lv}}, {7}},
    {{.levels = {16.10_lv}}, {7, "·夜里"}},
};

std::string endless_name(LevelCode code, int rounds) {
  return (code.chapter() == chapter::survival ? "生存模式：" : "") + endless_place(code) +
         (rounds > 0 ? filled(global::strLevelRounds, "{ROUNDS}", std::to_string(rounds)) : "");
}

}  // namespace

std::string endless_place(LevelCode code) {
  // Without an entry above, the level number itself serves as the chapter: 13.02 is named after
  // chapter 2.
  const Place* place = places.find({.level = code});
  return place ? place_name(place->chapter) + place->part : place_name(code.level());
}

std::string level_name(LevelCode code, int branch, int rounds) {
  const Situation level{.level = code};
  if (code == 0_lv) return branch == 0 ? global::strLevelNameTutorial : branch == 1 ? place_name(0) : "";
  if (const std::string* label = only_counted.find(level)) return *label;
  // Has to come before the sets below, or named levels in chapters such as 18 would end up with an
  // empty text.
  if (const std::string_view name = own_name(code); !name.empty()) {
    const std::string* between = after_number.find(level);
    return (between ? numbered(code) + *between : "") + std::string(name);
  }
  // 13.19 is excepted here and so drops into nameless, which also holds both of these chapters.
  static const LevelSet endless{.except = {13.19_lv}, .chapters = {chapter::endless, chapter::survival}};
  static const LevelSet nameless{.chapters = {0, 1, 2, 3, 4, 5, 6, 7, chapter::endless, chapter::minigames,
                                              chapter::more_minigames, chapter::survival, 18}};
  if (endless.hold(level)) return endless_name(code, rounds);
  if (nameless.hold(level)) return "";
  return place_name(code.chapter()) + filled(global::strLevelDays, "{LEVEL}", std::to_string(code.level()));
}
