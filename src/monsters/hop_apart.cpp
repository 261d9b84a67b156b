/*
 * Puts two new monsters where the burst one stands, throws both upwards and sends each into a
 * neighbouring row if there is one.
 */
#include "hop_apart.h"

#include "combat/factories.h"
#include "combat/field.h"

std::array<Enemy*, 2> hop_apart(const Enemy& burst, MonsterId type, double height) {
  std::array<Enemy*, 2> both{};
  for (const int way : {1, -1}) {
    Enemy* one = enemy_create(burst.x, burst.z, type, burst.party);
    if (!one) continue;
    // Slot 0 is the one going down, slot 1 the one going up; a slot stays null if nothing could be
    // created.
    both[way > 0 ? 0 : 1] = one;
    one->position_init(burst.z, height);
    one->row = burst.row;
    one->fall_speed = 20;
    if (burst.row != (way > 0 ? last_row() : 1)) one->hop_into_row(way);
  }
  return both;
}
