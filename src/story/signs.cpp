/*
 * Turns a map and a button's number into the caption, the target and the medal of that button.
 * sign_of asks three sources in a fixed order and takes the first that matches: page_signs by the
 * number alone, side_signs by map and number, and at last a general rule, of_minigame_page or
 * of_chapter. An exception to a general rule therefore belongs in side_signs. The tables are
 * constant and no state is kept between calls.
 */
#include "signs.h"

#include <algorithm>
#include <span>

#include "assets.h"
#include "level/course/entry.h"
#include "level/levels/level_names.h"

namespace {

// These are compared before the map is looked at, so no level button may carry one of them: 514
// leads to a page on whatever map it stands.
constexpr int64_t second_page = 65535, puzzles = 10086114514, survival = 8848114514, first_page = 8848;
constexpr int64_t main_line = 7355608, halls = 514, geysers = 114514;

struct PageSign {
  int64_t level;
  RoomId page;
  const char* caption;
};
constexpr PageSign page_signs[] = {
    {first_page, roomMiniGameMap, "小游戏1"},     {second_page, roomMiniGameMap2, "小游戏2"},
    {puzzles, roomPuzzleMap, "解谜模式"},         {survival, roomSurvivalMap, "生存模式"},
    {main_line, roomVododirorMap, "主线关卡"},    {halls, roomVododirorMap2, "室内额外关"},
    {geysers, roomVododirorMap3, "间歇泉额外关"},
};

struct LevelSignRow {
  int64_t level;
  LevelCode code;
};
// The number of a button says nothing about its code: 40 opens 15.02 and 41 opens 15.39. The rows
// are searched from the top, so they need no order, but of two rows with one number the second
// would never be found.
constexpr LevelSignRow second_page_levels[] = {
    {111, 13.06_lv},  {101, 14.64_lv}, {1501, 15.01_lv},  {40, 15.02_lv},   {50, 15.03_lv},
    {160, 15.04_lv},  {150, 15.05_lv}, {110, 15.06_lv},   {1100, 15.07_lv}, {161, 15.08_lv},
    {1800, 15.09_lv}, {62, 15.10_lv},  {11000, 15.11_lv}, {1500, 15.12_lv}, {180, 15.13_lv},
    {66, 15.14_lv},   {67, 15.15_lv},  {48, 15.16_lv},    {63, 15.17_lv},   {32, 15.18_lv},
    {51, 15.19_lv},   {52, 15.20_lv},  {71, 15.21_lv},    {72, 15.22_lv},   {102, 15.23_lv},
    {73, 15.24_lv},   {25, 15.25_lv},  {26, 15.26_lv},    {27, 15.27_lv},   {28, 15.28_lv},
    {29, 15.29_lv},   {31, 15.31_lv},  {33, 15.32_lv},    {34, 15.33_lv},   {35, 15.34_lv},
    {36, 15.35_lv},   {37, 15.36_lv},  {38, 15.37_lv},    {39, 15.38_lv},   {41, 15.39_lv},
    {42, 15.40_lv},   {43, 15.41_lv},  {44, 15.42_lv},    {45, 15.43_lv},   {46, 15.44_lv},
    {47, 15.45_lv},   {103, 15.46_lv}, {49, 15.47_lv},    {53, 15.49_lv},   {54, 15.50_lv},
    {55, 15.51_lv},   {56, 15.52_lv},  {58, 15.54_lv},    {59, 15.55_lv},   {60, 15.56_lv},
    {61, 15.57_lv},   {65, 15.58_lv},  {68, 15.59_lv},    {64, 15.60_lv},   {57, special_level::random},
};
constexpr int64_t random_level = 57;

// Levels beside the main line of a chapter. Without a caption their own name stands there.
struct SideSign {
  RoomId map;
  int64_t level;
  LevelCode code;
  const char* caption = nullptr;
};
// clang-format off
constexpr SideSign side_signs[] = {
    {roomHalloweenMap, 107, 13.01_lv, "无尽"},
    {roomDreamlandMap, 107, 13.02_lv, "无尽"},
    {roomDreamlandMap, 80, 2.80_lv, "8+"},
    {roomDavirovavurMap, 107, 13.03_lv, "无尽"},
    {roomMausoleumMap, 107, 13.04_lv, "无尽"},
    {roomMausoleumMap, 451, 18.01_lv, "4.5-1"},
    {roomMausoleumMap, 452, 18.02_lv, "4.5-2"},
    {roomMausoleumMap, 453, 18.03_lv, "4.5-3"},
    {roomSeirensenMap, 107, 13.05_lv, "无尽"},
    {roomSeirensenMap, 19, 5.19_lv},
    {roomVododirorMap, 107, 13.07_lv, "无尽"},
    {roomVododirorMap2, 113, 13.08_lv, "无尽"},
    {roomVododirorMap3, 111, 13.09_lv, "无尽"},
    {roomVododirorMap3, 16, 6.16_lv, "16"},
    {roomVododirorMap3, 17, 6.17_lv, "17"},
    {roomVododirorMap3, 18, 6.18_lv, "18"},
    {roomYoukaiMountainMap, 12, 7.12_lv, "12"},
    {roomYoukaiMountainMap, 13, 7.13_lv, "13"},
    {roomYoukaiMountainMap, 14, 7.14_lv, "14"},
    {roomYoukaiMountainMap, 15, 7.15_lv, "15"},
};
// clang-format on

Sign captioned(LevelCode code) {
  // Codes of these two chapters are captioned by their place, the others by their own name, which
  // may be empty.
  const bool endless = code.chapter() == chapter::endless || code.chapter() == chapter::survival;
  const std::string caption = endless ? endless_place(code) : std::string(own_name(code));
  return {.symbol = Sign::Captioned, .caption = caption, .code = code};
}

Sign of_minigame_page(RoomId map, int64_t level) {
  if (map == roomMiniGameMap) {
    const LevelCode code = level == random_level ? special_level::random : LevelCode::of(14, static_cast<int>(level));
    Sign sign = captioned(code);
    // The medal goes by the button's number and not by the code, so the random level has its medal
    // under 57.
    sign.medal_chapter = chapter::minigames;
    sign.medal_level = static_cast<int>(level);
    return sign;
  }
  if (map == roomPuzzleMap) return captioned(LevelCode::of(15, static_cast<int>(level)));
  if (map == roomSurvivalMap) {
    // Button 700 is 16.01 and button 703 is 16.04.
    constexpr int64_t first = 700;
    return captioned(LevelCode::of(16, static_cast<int>(level - first + 1)));
  }
  // Whatever map is left ends here, not just the second page. A number without a row gives an
  // empty caption with neither level nor page, so the button leads nowhere.
  const auto row = std::ranges::find(second_page_levels, level, &LevelSignRow::level);
  return row == std::end(second_page_levels) ? Sign{.symbol = Sign::Captioned} : captioned(row->code);
}

// On an ordinary chapter map 11 is Numbered, 12 to 15 are Extra and 16 upwards Special. The second
// and third page of the split chapter show a caption instead of Special, and get no medal here.
Sign of_chapter(int chapter, RoomId map, int64_t level) {
  constexpr int last_level = 11, last_extra = 15;
  const int number = static_cast<int>(level);
  Sign sign{.code = LevelCode::of(chapter, number)};
  const bool one_page_of_three = map == roomVododirorMap2 || map == roomVododirorMap3;
  if (!one_page_of_three) sign.medal_chapter = chapter, sign.medal_level = number;
  if (number <= last_level) return sign;
  if (number <= last_extra) {
    sign.symbol = Sign::Extra;
  } else if (one_page_of_three) {
    return captioned(sign.code);
  } else {
    sign.symbol = Sign::Special;
    // A special level without a name loses its code and so leads nowhere, while its medal fields
    // stay set. 3.16 keeps its code even without a name.
    const bool made = !own_name(sign.code).empty() || sign.code == 3.16_lv;
    if (!made) sign.code = {};
  }
  return sign;
}

}  // namespace

Sign sign_of(RoomId map, int64_t level) {
  for (const PageSign& sign : page_signs)
    if (sign.level == level) return {.symbol = Sign::Captioned, .caption = sign.caption, .page = sign.page};
  const int chapter = room_to_map(map);
  // This must come before the general rule: 80 on the Dreamland map would otherwise be a Special
  // sign instead of the caption "8+".
  for (const SideSign& row : side_signs) {
    if (row.map != map || row.level != level) continue;
    Sign sign = captioned(row.code);
    if (row.caption) sign.caption = row.caption;
    const bool endless = row.code.chapter() == chapter::endless;
    // The medal follows the code of the row, not the button: 451 on the Mausoleum map shows the
    // medal of 18.01. Endless rows and those of the third page have none.
    if (!endless && map != roomVododirorMap3)
      sign.medal_chapter = row.code.chapter(), sign.medal_level = row.code.level();
    return sign;
  }
  return chapter >= chapter::minigames ? of_minigame_page(map, level) : of_chapter(chapter, map, level);
}
