#pragma once
#include "level/level_table.h"
#include "roster.h"

// How many waves a level has, from flag to flag, and how much each is larger than the one before.
struct WaveTable {
  int waves = 30, to_flag = 10;
  double growth = 1.18;
};
WaveTable wave_table(const Situation& now);
const MonsterFlags& level_roster(LevelCode level);  // at its start

// What a monster takes from the budget of its wave; endless levels count some of them otherwise.
double enemy_get_weight(MonsterId type, bool endless);

// What the monsters of a wave may cost together.
double wave_budget(const Situation& now, const WaveTable& table, int total_rounds);
