#pragma once
#include "combat/combatant.h"

// Red and blue smoke sweeps in from behind the house, along four great circles that meet where magic gathers.
void sweep_smoke(const Combatant& caster, Point target, int puffs);  // so many on each circle
