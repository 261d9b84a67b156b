#pragma once

// The highest monster type that the player has met: the almanac and the maps go by it.
void enemy_record(int type);     // fought
void enemy_previewed(int type);  // seen before a battle
