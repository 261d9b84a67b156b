#pragma once
#include "chess_table.h"
#include "kinds.h"

// What stands on the board, as the rules know it. Nobody sees these: the player looks at their copies (images.h).

inline constexpr int rank_count = 8;  // from the player's edge to the opponent's
inline constexpr double cell_size = 80;

struct ChessCell {
  int rank = 0, row = 0;  // both from 1; a hero stands at rank 0 or 9
  bool operator==(const ChessCell&) const = default;
  PARTS(rank, row)
};
bool next_to(ChessCell a, ChessCell b);  // also diagonally; also a cell to itself

class Chess : public Instance {
 public:
  int type = 0;  // a familiar's card; which hero
  int side = 0;
  ChessCell cell;
  double z = 0;  // the line on which it stands
  int base_attack = 0, buffed_attack = 0;
  int attack = 0;         // both together: see chess_apply_auras
  int actions_taken = 0;  // attacks and moves in this turn
  int max_health = 0, current_health = 0;
  double danger = 0;  // what the computer thinks of it

  FIELDS(Instance, type, side, cell, z, base_attack, buffed_attack, attack, actions_taken, max_health, current_health,
         danger)

  const ChessCardRow& card() const;  // a hero has no card: he neither attacks nor hides
  bool is_hero() const { return is(kind::Hero); }
};

inline constexpr int full_moon = 5;  // turns

class Familiar : public Chess {
 public:
  bool just_arrived = true;  // in this turn
  bool stealth = false, mirror_shield = false;
  int moon_phase = 0;  // turns that a collector of moonlight has seen
  FIELDS(Chess, just_arrived, stealth, mirror_shield, moon_phase)

  int income() const;
};

class Hero : public Chess {};

class HeroPower : public Instance {
 public:
  int type = 0;
  Ref<Hero> owner;
  int side = 0;
  bool used = false;  // in this turn
  FIELDS(Instance, type, owner, side, used)
};

Familiar& familiar_create(int card, ChessCell cell, int side);
Hero& hero_create(int side, int type);
HeroPower& hero_power_create(int type, Hero& owner);
void familiar_place(Familiar& familiar, ChessCell cell);

Familiar* familiar_at(ChessCell cell);  // nullptr: the cell is free
int count_familiars(int card, int side);

// The middle of a cell as it is drawn; its familiar's ground line lies 32 below.
inline constexpr double above_ground = 32;
double cell_x(int rank);
double cell_y(int row);
