#pragma once
#include "monster_id.h"

// The highest monster type that the player has met: the almanac and the maps go by it.
void enemy_fought(MonsterId monster);
void enemy_previewed(MonsterId monster);  // seen before a battle
