#pragma once
#include "core/kind_names.h"
#include "core/monster_id.h"
#include "runtime/hook.h"

class FieldObject;
class Instance;

// What a level asks of the folders above this one.
namespace hook {

// waves/: hazards land on free cells around a mean column, spread by a normal distribution
inline constinit Hook<void(double column, double spread, int count)> summon_coffin, summon_spawner, summon_weapon_rack,
    summon_gargoyle_statue;
inline constinit Hook<void(double column, double spread, int count, int side)> summon_selfexplode;
inline constinit Hook<Instance*(MonsterId type, int row, int count)> summon_monster;  // gives the last one

// menus/: the program ends in the middle of a battle
inline constinit Hook<void()> keep_battle;

// monsters/: marks that lie under everybody
inline constinit Hook<void()> draw_on_ground;

// bosses/: where the next blow falls, in the same place; and over everybody, what it will be
inline constinit Hook<void()> draw_boss_marks, draw_boss_omens;

// combat/
inline constinit Hook<FieldObject*(double x, double z, double height, KindName item)> item_create;
inline constinit Hook<void(double force)> wind_blows;  // in every frame: shots and light monsters drift with it
inline constinit Hook<void()> earth_quakes;            // monsters are thrown into other rows
inline constinit Hook<void()> summon_cart;             // one in every row that has none

// cards/
inline constinit Hook<void()> card_create;               // lays the level's own bar, makes all cards ready
inline constinit Hook<int(int card)> card_get_cooldown;  // class of recharge, 0 none

// minigames/
inline constinit Hook<void()> lay_puzzle_board;  // fixed boards of puzzles
inline constinit Hook<double()> board_energy;    // with which a battle on one begins; 0 elsewhere

}  // namespace hook
