#pragma once
#include "combat/enemy.h"

// Who comes straight onto a cell. Row 0 and column 0 draw one.
struct CellGuest {
  int colour = 1, row = 0, column = 0;
  int kind = 0;
  int colour2 = 0;   // of kind 2
};
Instance* summon_ufo(const CellGuest& guest);         // kind 1 brings slimes, kind 2 protects a larger one
Instance* summon_ghost(const CellGuest& guest);
Instance* summon_gloomGhost(const CellGuest& guest);
Instance* summon_fireroom(const CellGuest& guest);    // a trap, of kind 1 or 2

// What two monsters carry; it is on their side, wherever they go.
Enemy* shikaisen_pot_create(Enemy& carrier);
Enemy* barrel_create(Enemy& carrier);
