#pragma once
#include "core/monster_id.h"
#include "script.h"

// Makes what fights, through the game's own factories. The newest is then `it`.
namespace fights {
void make_monster(Script& script, MonsterId type, int row, double x, int side);
MonsterId monster_called(const std::string& name);  // by its name in core/monster_id.h
void make_all_machines(Script& script);             // one of each kind, over the whole field
void make_machine(Script& script, const std::string& kind, int row, int column);  // columns 1 to 9, from the house
void shoot(Script& script, const std::string& kind, int row, double x, double xspeed, double damage, int side);
void join_in(Script& script, int fighters);  // anybody, anywhere, on either side
void hurt(Script& script, const std::string& whom, double damage, int reason, int type, bool past_armour);
}  // namespace fights
