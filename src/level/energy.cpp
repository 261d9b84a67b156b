/*
 * Holds the level's energy between 0 and a cap, both when set and when added to.
 */
#include "energy.h"

#include <algorithm>

#include "level_main.h"

void energy_set(double energy) {
  constexpr double most = 114514;
  if (LevelMain* level = level_main()) level->energy = std::clamp(energy, 0.0, most);
}

void energy_add(double amount) {
  if (const LevelMain* level = level_main()) energy_set(level->energy + amount);
}
