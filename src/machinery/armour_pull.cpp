/*
 * Separates the armour from a monster and sends it off as an object of its own.
 */
#include "armour_pull.h"

#include "combat/armour.h"
#include "combat/factories.h"

bool pull_armour(Enemy& monster) {
  const Armour* piece = armour(monster.armour_type);
  if (!piece) return false;
  Instance* fallen = enemy_drop_armour(monster.x, monster.y, monster.depth - 1, monster.image_xscale,
                                       monster.image_yscale, monster.armour_type);
  const int frames = monster.armour_type == Armour::Flag ? 2 : 3;
  fallen->image_index = armour_frame(monster.armour_health, piece->full, frames);
  fallen->set_components(0, -10);
  // Without gravity the piece keeps its upward speed.
  fallen->gravity = 0;
  // Cleared last, because the type chooses the piece and its frame above.
  monster.armour_type = Armour::None;
  return true;
}
