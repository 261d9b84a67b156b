#pragma once
#include "level_table.h"

// The player's energy in this level, held between 0 and the most that there can be.
void energy_set(double energy);
void energy_add(double amount);
inline constexpr OnLevels endless_energy{6.25_lv};
