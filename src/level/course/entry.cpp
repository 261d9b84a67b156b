/*
 * Translates between map numbers, levels and rooms, and sends the player into a level or the story
 * room. The map functions search one table from the top, while level_room asks the level's own row
 * before it falls back on the chapter. level_goto and goto_plot_room store what the next room is
 * to show in globals and then change the room.
 */
#include "entry.h"

#include "assets.h"
#include "core/progress.h"
#include "core/snapshot.h"
#include "level/levels.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "saved_level.h"

namespace global {
GLOBALS(StageTransition, NextLetter, StoryScene, StoreBranch)
}

// --- Maps by number

namespace {

struct MapNumber {
  RoomId room;
  int map;
};
// The first room of a map with several pages is the one to come back to.
constexpr MapNumber maps[] = {
    {roomMainMap, 0},       {roomHalloweenMap, 1},      {roomDreamlandMap, 2},     {roomDavirovavurMap, 3},
    {roomMausoleumMap, 4},  {roomSeirensenMap, 5},      {roomVododirorMap, 6},     {roomVododirorMap2, 6},
    {roomVododirorMap3, 6}, {roomYoukaiMountainMap, 7}, {roomEternityHouseMap, 9}, {roomMiniGameMap, 14},
    {roomMiniGameMap2, 15}, {roomPuzzleMap, 15},        {roomSurvivalMap, 16},
};

}  // namespace

// The first entry wins: 6 gives roomVododirorMap and not its further pages, 15 gives
// roomMiniGameMap2 and not roomPuzzleMap. A number without a map, such as 8, gives an empty
// RoomId, which get_last_map tests for.
RoomId map_to_room(int map) {
  for (const MapNumber& entry : maps)
    if (entry.map == map) return entry.room;
  return {};
}

int room_to_map(RoomId room) {
  for (const MapNumber& entry : maps)
    if (entry.room == room) return entry.map;
  return -1;
}

RoomId get_last_map() {
  const RoomId map = map_to_room(global::LastMap);
  return map ? map : roomHalloweenMap;
}

// --- Battlefields by level

RoomId level_room(LevelCode code) {
  // clang-format off
  static constexpr std::pair<int, RoomId> of_chapters[] = {
      {0, roomPrologue}, {1, roomHalloween}, {2, roomDreamland}, {3, roomDavirovavur}, {4, roomMausoleum},
      {5, roomSeirensen}, {6, roomVododiror}, {7, roomYoukaiMountain}, {9, roomEternityHouse}, {10, roomHakugyokurou},
      {11, roomLibrary}, {chapter::minigames, roomPrologue}, {chapter::more_minigames, roomPrologue},
  };
  // clang-format on
  if (code == special_level::random)  // anywhere
    return choose({roomHalloween, roomDreamland, roomDavirovavur, roomMausoleum, roomSeirensen, roomSeirensenNight,
                   roomVododiror});
  // A field in the level's row overrides the room of its chapter.
  if (const RoomId own = level_row(code).field) return own;
  for (const auto& [chapter, room] : of_chapters)
    if (chapter == code.chapter()) return room;
  return {};
}

void level_goto(RoomId room, LevelCode code) {
  global::level = code;
  // The loader is created before the room changes and is told whether a saved state of this level
  // can be resumed.
  world().create<LevelLoader>(kind::LevelLoader, 0, 0).load = level_can_resume(get_save_path(code));
  world().go_to(room);
}

void goto_plot_room(int scene) {
  global::StoryScene = scene;
  world().go_to(roomPlotRoom);
}
