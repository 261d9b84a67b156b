/*
 * Adds health once to each hurt combatant of a side round the healer; the caller sets the pace.
 */
#include "healing.h"

#include "combat/bursts.h"
#include "combat/combatant.h"
#include "runtime/numbers.h"
#include "runtime/world.h"

void heal_around(const FieldObject& healer, int party, double health) {
  constexpr double reach = 120, own_place = 40;
  const int row = get_row(healer.z - 32);
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    // A distance of 40 or less counts as its own place, which leaves out the healer itself.
    if (other.party != party || other.hp >= other.max_hp || std::abs(other.x - healer.x) >= reach ||
        std::abs(other.row - row) > 1 || point_distance(other.x, other.z, healer.x, healer.z) <= own_place)
      return;
    other.hp += health;
    burst_health_star(other.particles(), other.x, other.y, colour::lime);
  });
}
