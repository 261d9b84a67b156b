/*
 * Finds the room for a map number or a level code and sends the player there. The two map lookups
 * read one table in opposite directions, while battlefields come from a list of rules tried in
 * order. Entering a level records its code, creates a loader that is told whether a saved state
 * can be resumed, and then changes the room.
 */
#include "entry.h"

#include "assets.h"
#include "core/progress.h"
#include "core/snapshot.h"
#include "level_table.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "saved_level.h"

namespace global {
GLOBALS(StageTransition, PaperType, PlotPlace, StoreBranch)
}

// --- Maps by number

namespace {

struct MapNumber {
  RoomId room;
  int map;
};
// The first room of a map with several pages is the one to come back to.
constexpr MapNumber maps[] = {
    {roomMainMap, 0}, {roomHalloweenMap, 1}, {roomDreamlandMap, 2}, {roomDavirovavurMap, 3}, {roomMausoleumMap, 4},
    {roomSeirensenMap, 5}, {roomVododirorMap, 6}, {roomVododirorMap2, 6}, {roomVododirorMap3, 6},
    {roomYoukaiMountainMap, 7}, {roomEternityHouseMap, 9}, {roomMiniGameMap, 14}, {roomMiniGameMap2, 15},
    {roomPuzzleMap, 15}, {roomSurvivalMap, 16},
};

}  // namespace

RoomId map_to_room(int map) {
  // The order of the table decides between rooms that share a number: 6 gives roomVododirorMap,
  // and 15 gives roomMiniGameMap2, which stands before roomPuzzleMap. An unlisted number such as 8
  // gives an empty room.
  for (const MapNumber& entry : maps)
    if (entry.map == map) return entry.room;
  return {};
}

int room_to_map(RoomId room) {
  // Further pages give the number of their map, so going there and back may end on another page:
  // roomVododirorMap3 gives 6, and 6 gives roomVododirorMap.
  for (const MapNumber& entry : maps)
    if (entry.room == room) return entry.map;
  return -1;
}

RoomId get_last_map() {
  const RoomId map = map_to_room(global::LastMap);
  // An empty room counts as false, so a last map that isn't in the table leads to
  // roomHalloweenMap.
  return map ? map : roomHalloweenMap;
}

// --- Battlefields by level

RoomId level_room(LevelCode code) {
  // Single levels stand before the chapters, or the chapter would take them: 2.16 goes to
  // roomMausoleum, while a level of chapter 2 that no earlier rule names falls through to
  // roomDreamland. A new exception belongs above the chapters.
  static const FirstMatch<RoomId> rooms{
      {{.levels = {3.06_lv, 14.14_lv}}, roomDancingRoom},
      {{.levels = {4.06_lv}}, roomMausoleumChess},
      {{.levels = {2.16_lv, 14.15_lv, 14.2_lv, 15.03_lv, {15.09_lv, 15.1_lv}, 15.35_lv, 15.38_lv, {15.43_lv, 15.44_lv},
                   {15.56_lv, 15.57_lv}, 15.59_lv}}, roomMausoleum},
      {{.levels = {{5.12_lv, 5.15_lv}, 15.16_lv, 15.22_lv, 15.49_lv, 15.51_lv, 15.58_lv}}, roomSeirensenNight},
      {{.levels = {{6.16_lv, 6.18_lv}, 15.37_lv, 15.41_lv}}, roomVododirorLava},
      {{.levels = {{7.07_lv, 7.11_lv}, 15.01_lv, 16.1_lv}}, roomYoukaiMountainNight},
      {{.levels = {{7.12_lv, 7.13_lv}, 7.15_lv}}, roomPirateSea},
      {{.levels = {7.14_lv}}, roomPirateSeaNight},
      {{.levels = {{18.01_lv, 18.03_lv}}}, roomMausoleumDay},
      {{.levels = {15.47_lv, 15.5_lv, 13.12_lv}}, roomLibrary},
      {{.levels = {{14.03_lv, 14.04_lv}, 14.09_lv, {14.16_lv, 14.17_lv}, 14.64_lv, {15.45_lv, 15.46_lv}, 15.6_lv,
                   13.01_lv, 16.01_lv, 17.18_lv}}, roomHalloween},
      {{.levels = {{14.06_lv, 14.08_lv}, 14.11_lv, 14.13_lv, 14.18_lv, 14.49_lv, {15.13_lv, 15.14_lv}, 15.17_lv,
                   {15.19_lv, 15.2_lv}, {15.23_lv, 15.24_lv}, 13.02_lv, 16.02_lv, 16.11_lv, 18.11_lv}}, roomDreamland},
      {{.levels = {14.19_lv, 15.02_lv, 15.04_lv, 15.15_lv, 15.18_lv, 15.33_lv, {15.39_lv, 15.4_lv}, 15.54_lv, 13.03_lv,
                   16.03_lv}}, roomDavirovavur},
      {{.levels = {13.04_lv, 16.04_lv}}, roomMausoleum},
      {{.levels = {14.21_lv, 15.11_lv, 15.29_lv, 13.05_lv, 16.05_lv}}, roomSeirensen},
      {{.levels = {15.36_lv, 16.09_lv}}, roomYoukaiMountain},
      {{.levels = {15.05_lv, 15.08_lv}}, roomEternityHouse},
      {{.levels = {15.06_lv, 15.21_lv, 15.25_lv, {15.27_lv, 15.28_lv}, {15.31_lv, 15.32_lv}, 15.34_lv, 15.42_lv,
                   15.52_lv, 15.55_lv, {15.301_lv, 15.309_lv}, {15.311_lv, 15.316_lv}, {13.07_lv, 13.09_lv},
                   {16.06_lv, 16.08_lv}}}, roomVododiror},
      {{.chapters = {0, chapter::minigames, chapter::more_minigames}}, roomPrologue},
      {{.levels = {13.06_lv}}, roomPrologue},
      {{.chapters = {1}}, roomHalloween},
      {{.chapters = {2}}, roomDreamland},
      {{.chapters = {3}}, roomDavirovavur},
      {{.chapters = {4}}, roomMausoleum},
      {{.chapters = {5}}, roomSeirensen},
      {{.chapters = {6}}, roomVododiror},
      {{.chapters = {7}}, roomYoukaiMountain},
      {{.chapters = {9}}, roomEternityHouse},
      {{.chapters = {10}}, roomHakugyokurou},
      {{.chapters = {11}}, roomLibrary},
  };
  // Answered before the table and drawn anew at each call, so a caller that needs the same room
  // twice must keep the result.
  if (code == special_level::random)  // anywhere
    return choose({roomHalloween, roomDreamland, roomDavirovavur, roomMausoleum, roomSeirensen, roomSeirensenNight,
                   roomVododiror});
  // A code that no rule covers gives an empty room.
  return rooms.find({.level = code}, {});
}

void level_goto(RoomId room, LevelCode code) {
  // Set before the loader is created and the room changes, so that both already find the new level
  // here.
  global::level = code;
  world().create<LevelLoader>(kind::LevelLoader, 0, 0).load = level_can_resume(get_save_path(code));
  world().go_to(room);
}

void goto_plot_room(int place) {
  // Stored before the change of room, so that the plot room can read which place is meant.
  global::PlotPlace = place;
  world().go_to(roomPlotRoom);
}
