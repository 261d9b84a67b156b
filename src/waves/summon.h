#pragma once

#include "core/monster_id.h"

class Enemy;

// The way into a battle: from the right edge, in a row that suits the monster and the field.
//   type 0: any of the first twelve.  row 0: any; 1 to row_count: that one; -3: any but the third.
Enemy* summon_monster(MonsterId type, int row, int count);  // the last one; nullptr: none was made
