#include "armour_pull.h"

#include "combat/armour.h"
#include "combat/factories.h"

bool pull_armour(Enemy& monster) {
  const Armour* piece = armour(monster.armor_type);
  if (!piece) return false;
  Instance* fallen = enemy_armor_drop(monster.x, monster.y, monster.depth - 1, monster.image_xscale,
                                      monster.image_yscale, monster.armor_type);
  const int frames = monster.armor_type == Armour::Flag ? 2 : 3;
  fallen->image_index = armour_frame(monster.armor_health, piece->full, frames);
  fallen->set_components(0, -10);
  fallen->gravity = 0;
  monster.armor_type = Armour::None;
  return true;
}
