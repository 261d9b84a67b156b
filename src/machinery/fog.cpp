/*
 * Lifts the fog within a light's reach and rows, unless it is to be wiped by hand.
 */
#include "fog.h"

#include "combat/machine.h"
#include "hazards/fog.h"
#include "hazards/kinds.h"
#include "runtime/world.h"

void clear_fog(const Machine& light, double reach, int rows) {
  if (wiped_by_hand()) return;
  world().each<Fog>(kind::Fog, [&](Fog& tile) {
    const bool lit = std::abs(tile.x - light.x) < reach && std::abs(tile.row - light.row) <= rows;
    // Tiles already above 0 are left as they are.
    if (lit && tile.invisible <= 0) tile.invisible = 1;
  });
}
