#pragma once
#include "combat/weapon.h"

// A monster on the side of a tombstone. It climbs out of the ground by itself. Health 0: its own.
void raise_dead(const Weapon& tombstone, MonsterId type, double health = 0);
