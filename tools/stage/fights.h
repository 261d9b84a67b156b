#pragma once
#include "script.h"

// Makes what fights, through the game's own factories. The newest is then `it`.
namespace fights {
void make_monster(Script& script, int type, int row, double x, int side);
int monster_called(const std::string& kind);  // its first type; 0: no monster is called so
void make_all_machines(Script& script);  // one of each kind, over the whole field
void make_machine(Script& script, const std::string& kind, int row, int column);  // columns 1 to 9, from the house
void shoot(Script& script, const std::string& kind, int row, double x, double xspeed, double damage, int side);
void join_in(Script& script, int fighters);  // anybody, anywhere, on either side
void hurt(Script& script, const std::string& whom, double damage, int reason, int type, bool past_armour);
}  // namespace fights
