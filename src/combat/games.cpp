#include "games.h"

#include "level/level_table.h"

bool player_sends_monsters() { return situation().puzzle == 3; }
bool one_machine_steered() { return situation().minigame == 3; }
