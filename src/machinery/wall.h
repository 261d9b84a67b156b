#pragma once
#include "combat/weapon.h"

// Whole, cracked, badly cracked: by thirds of its health.
inline double damage_frame(const Weapon& wall) {
  return wall.HP > wall.maxHP * 2 / 3 ? 0 : wall.HP > wall.maxHP / 3 ? 1 : 2;
}
