/*
 * Looks up a card's recharge time in frames and shortens it by a fifth on easy.
 */
#include "recharge.h"

#include <cmath>

#include "core/difficulty.h"

int recharge_frames(int cooldown, Recharge when, int difficulty) {
  // Rows follow the order of Recharge, columns the cooldown from 0 to 4: Used with 2 gives 900, on
  // easy 720.
  constexpr int frames[][5] = {{0, 1, 900, 1500, 2000}, {0, 225, 900, 1500, 1800}, {0, 100, 600, 1500, 2000}};
  const double normal = frames[static_cast<int>(when)][cooldown];
  return static_cast<int>(std::lround(difficulty == difficulty::easy ? normal * 0.8 : normal));
}
