#pragma once
#include "level_main.h"

// Rolls the waves and hazards of the random level, and how chaotic they are together.
RandomLevel roll_random_level(int difficulty);
double chaos_of(const RandomLevel& level);
