/*
 * Finds the side game in the world and makes the last map its usual way out.
 */
#include "side_game.h"

#include "level/course/entry.h"
#include "runtime/world.h"

const Kind kind::SideGame{"SideGame", nullptr, make<::SideGame>, {.visible = false}};

SideGame* side_game() { return world().first<SideGame>(kind::SideGame); }

RoomId SideGame::way_out() const { return get_last_map(); }
