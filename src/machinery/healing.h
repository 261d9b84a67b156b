#pragma once
#include "level/field/position.h"

// Machines and monsters of a side get back some health: in three rows, not too far from the healer and not at its own
// place.
void heal_around(const FieldObject& healer, int party, double health);
