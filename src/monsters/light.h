#pragma once
#include "combat/enemy.h"

// Whether a light shines on whoever would rather stay in the dark: a machine that glows, a lantern cart, a burning shot
// or a jet of flame. Counted on the ground, whatever the height.
bool is_lit(const FieldObject& who);

// One frame towards an opacity; its shadow is quicker.
void fade(Enemy& who, double to);
