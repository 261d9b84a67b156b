#pragma once
#include "level/level_table.h"

// Games of their own, in which some fighters follow other rules.
bool player_sends_monsters();  // against machines that stand there already
bool player_strikes();         // with a mallet, against which nothing hides anybody
bool one_machine_steered();    // all that the player has: the keys move it over the field

// Levels with rules of their own
inline constexpr OnLevels heroes_come{0.03_lv};     // giants, too heavy to be thrown about
inline constexpr OnLevels clicks_freeze{14.13_lv};  // all monsters, each time
inline constexpr OnLevels machines_wander{15.44_lv};
inline constexpr OnLevels pumpkin_feast{15.60_lv};
inline constexpr OnLevels only_tombstones{6.21_lv, 15.21_lv};  // can be placed, and raise nobody of themselves
inline constexpr OnLevels tombstones_fight{6.21_lv, 15.21_lv, 15.34_lv};  // so that monsters call nobody else
