#pragma once
#include "core/monster_id.h"

// Whoever appears in a battle has his page in the almanac from then on.
void almanac_unlock(MonsterId type);
int monster_slots();
MonsterId monster_in_slot(int slot);  // whose page it is; 1 where nobody has it
