#pragma once
#include "level/level_table.h"
#include "level/levels.h"
#include "roster.h"

WaveTable wave_table(const Situation& now);
const MonsterIds& level_roster(LevelCode level);  // at its start

// What a monster takes from the budget of its wave; endless levels count some of them otherwise.
double enemy_get_weight(MonsterId type, bool endless);

// What the monsters of a wave may cost together.
double wave_budget(const Situation& now, const WaveTable& table, int total_rounds);
