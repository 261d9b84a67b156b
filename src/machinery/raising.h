#pragma once
#include "combat/machine.h"

// A monster on the side of a tombstone. It climbs out of the ground by itself. Health 0: its own.
void raise_dead(const Machine& tombstone, MonsterId type, double health = 0);
