/*
 * Tells which special rules are in force by comparing the current situation's puzzle or minigame.
 */
#include "games.h"

#include "level/level_table.h"
#include "level/minigames.h"

bool player_sends_monsters() { return situation().puzzle == puzzle::monsters_side; }
bool player_strikes() { return situation().minigame == minigame::storm; }
bool one_machine_steered() { return situation().minigame == minigame::steered_machine; }
