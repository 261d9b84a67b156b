#pragma once
#include "core/level_code.h"
#include "runtime/asset.h"

// Ways into a level and back to the map.

void level_goto(RoomId room, LevelCode code);  // resumes the level where it was left, if it was
RoomId level_room(LevelCode code);             // where its button on a map leads; no room: no button has this code

RoomId map_to_room(int map);                   // maps are kept by number in the player's file; 8 and 10 to 12 have none
int room_to_map(RoomId room);
RoomId get_last_map();                         // where the player came from
