#pragma once
#include "combat/combatant.h"

// What comes out of a desire pot that breaks: gems, machines, monsters or a blast, on its side.
void grant_desire(const Combatant& pot);
