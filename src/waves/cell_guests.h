#pragma once
#include "combat/enemy.h"
#include "level/levels.h"
#include "level/named_kind.h"

// Who comes straight onto a cell. Row 0 and column 0 draw one.
struct CellGuest {
  int colour = 1, row = 0, column = 0;
  enum Saucer { WithZombies, WithSlimes, Guarding };
  int kind = WithZombies;  // of saucers
  int colour2 = 0;         // of a guarding one
};
Instance& summon_saucer(const NamedKind& kind, const CellGuest& guest);  // of any size, still in the sky
Instance& summon_ufo(const CellGuest& guest);
Instance& summon_ghost(const CellGuest& guest);
Instance& summon_gloom_ghost(const CellGuest& guest);
void summon_fireroom(int row);  // a trap

void bring_to_cells(const CellGuests& guests);
void bring_scheduled_guests();  // of this wave: scheduled_guests.cpp

// What two monsters carry; it is on their side, wherever they go.
Enemy* shikaisen_pot_create(Enemy& carrier);
Enemy* barrel_create(Enemy& carrier);
void give_burden(Enemy& carrier);  // the one that its type has, if any
