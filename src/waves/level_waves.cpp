#include "wave_table.h"

// What each level sends: its waves, the waves from flag to flag, their growth, and who comes. changes.cpp alters the
// last as the waves go on; endless levels and the random one draw theirs (drawn_rosters.cpp).

namespace {

using namespace monster_flag;

const Level puzzle{.waves = {1, 1, 1.122}, .sends = {REGU, LEAT, IRON}};

const Level& waves_of(LevelCode code) {
  constexpr LevelRange puzzles(15.301_lv, 15.316_lv);
  return puzzles.holds(code) ? puzzle : level_row(code);
}

// Where a harder game has other waves
const FirstMatch<WaveTable> harder{
    {{.levels = {0_lv}, .from_difficulty = difficulty::hard}, {20, 10, 1.15}},
    {{.levels = {2.06_lv}, .from_difficulty = difficulty::hardest}, {33, 11, 1.12}},
    {{.levels = {2.07_lv}, .from_difficulty = difficulty::hard}, {28, 7, 1.131}},
    {{.levels = {2.08_lv}, .from_difficulty = difficulty::hard}, {35, 5, 1.14}},
    {{.levels = {2.10_lv}, .from_difficulty = difficulty::hard}, {36, 9, 1.141}},
    {{.levels = {2.11_lv}, .from_difficulty = difficulty::hard}, {32, 16, 1.1375}},
    {{.levels = {2.15_lv}, .from_difficulty = difficulty::hard}, {33, 11, 1.142}},
    {{.levels = {3.01_lv}, .from_difficulty = difficulty::hard}, {18, 9, 1.13}},
    {{.levels = {3.02_lv}, .from_difficulty = difficulty::hard}, {30, 10, 1.18}},
    {{.levels = {3.03_lv}, .from_difficulty = difficulty::hard}, {20, 10, 1.122}},
    {{.levels = {4.09_lv}, .from_difficulty = difficulty::hard}, {30, 10, 1.13}},
    {{.levels = {7.09_lv}, .from_difficulty = difficulty::hard}, {36, 9, 1.13}},
    {{.levels = {7.10_lv}, .from_difficulty = difficulty::hard}, {32, 8, 1.12}},
    {{.levels = {10.01_lv}, .from_difficulty = difficulty::hard}, {22, 11, 1.19}},
};

}  // namespace

WaveTable wave_table(const Situation& now) {
  return harder.find(now, waves_of(now.level).waves);
}

const MonsterFlags& level_roster(LevelCode level) {
  return waves_of(level).sends;
}
