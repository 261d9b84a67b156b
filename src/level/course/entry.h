#pragma once
#include "core/level_code.h"
#include "runtime/asset.h"

// Ways into a level, out of it and back to the map.

// The scenes of the story room. Their talks stand under these numbers in assets/talks/story_room.txt.
namespace scene {
constexpr int castle_left = 1, cemetery = 2;
}

namespace global {
inline int StageTransition = 0;  // how the next level is entered: a LevelMain::Passage
inline int NextLetter = 0;       // the letter to be read next
inline int StoryScene = 0;       // which one the story room shows
inline int StoreBranch = 1;      // 2: the store goes on with its first story, whose note has been read
}  // namespace global

void level_goto(RoomId room, LevelCode code);  // resumes the level where it was left, if it was
RoomId level_room(LevelCode code);             // where its button on a map leads; no room: no button has this code

RoomId map_to_room(int map);  // maps are kept by number in the player's file; 8 and 10 to 12 have none
int room_to_map(RoomId room);
RoomId get_last_map();  // of the story: where the adventure goes on

void goto_plot_room(int scene);
