#pragma once
#include "combat/combatant.h"

// What blades and darts can't get into: they fly off again.
bool repels_blade(const Combatant& target);
bool repels_dart(const Combatant& target);
