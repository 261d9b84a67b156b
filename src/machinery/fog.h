#pragma once

#include "combat/weapon.h"

// Light thins the fog round it, in its own row and so many on each side. For this frame.
void clear_fog(const Weapon& light, double reach, int rows);
