/*
 * Checks where the level buttons on the map rooms lead. One test asks level_room for a handful of
 * levels and compares the names of the rooms. The other parses the room file of each listed map,
 * fills a fresh LevelButton from the settings of each placed one, and looks at the page or level
 * that comes out.
 */
#include <gtest/gtest.h>

#include <set>

#include "assets.h"
#include "level/course/entry.h"
#include "level/levels.h"
#include "runtime/files.h"
#include "runtime/room.h"
#include "story/level_button.h"

namespace {

TEST(Signs, LeadToTheFieldOfTheirLevel) {
  constexpr struct {
    LevelCode level;
    RoomId room;
  } ways[] = {
      {1.10_lv, roomHalloween},     {13.01_lv, roomHalloween},           {2.80_lv, roomDreamland},
      {3.06_lv, roomDancingRoom},   {3.18_lv, roomDavirovavur},          {4.06_lv, roomMausoleumChess},
      {18.02_lv, roomMausoleumDay}, {5.13_lv, roomSeirensenNight},       {6.25_lv, roomVododiror},
      {6.18_lv, roomVododirorLava}, {7.09_lv, roomYoukaiMountainNight},  {9.11_lv, roomEternityHouse},
      {14.19_lv, roomDavirovavur},  {15.01_lv, roomYoukaiMountainNight}, {13.06_lv, roomPrologue},
      {15.316_lv, roomVododiror},   {16.09_lv, roomYoukaiMountain},
  };
  for (const auto& way : ways) EXPECT_EQ(room_name(level_room(way.level)), room_name(way.room)) << way.level.number();
}

TEST(Signs, EveryOneOfEveryMapLeadsOn) {
  const RoomId maps[] = {roomHalloweenMap,      roomDreamlandMap,     roomDavirovavurMap, roomMausoleumMap,
                         roomSeirensenMap,      roomVododirorMap,     roomVododirorMap2,  roomVododirorMap3,
                         roomYoukaiMountainMap, roomEternityHouseMap, roomMiniGameMap,    roomMiniGameMap2,
                         roomPuzzleMap,         roomSurvivalMap};
  for (const RoomId map : maps) {
    const std::string file = std::string(ASSETS "/rooms/") + room_name(map) + ".txt";
    std::set<std::string> leads;
    for (const RoomLayout::Placed& placed : parse_room(read_file(file).value(), file).instances) {
      if (placed.kind != &kind::LevelButton) continue;
      LevelButton sign;
      // A setting that does not fit a LevelButton fails here and not in the checks after it.
      for (const auto& [name, value] : placed.settings)
        EXPECT_TRUE(write_field(sign, name, value)) << file << ": " << name << '=' << to_text(value);
      // A sign with a page needs no level. Any other must find a row with its own code; a row of
      // another level does not count.
      EXPECT_TRUE(sign.page || level_row(sign.level).code == sign.level) << file << ' ' << sign.level.number();
      const std::string way = sign.page ? room_name(sign.page) : std::to_string(sign.level.number());
      // Pages and levels share one set, and insert answers false in second for a way already
      // taken.
      EXPECT_TRUE(leads.insert(way).second) << file << " leads twice to " << way;
    }
    // A map whose buttons were not recognised would otherwise pass with nothing checked.
    EXPECT_GE(leads.size(), 5) << file;
  }
}

}  // namespace
