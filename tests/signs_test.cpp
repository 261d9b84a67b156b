#include <gtest/gtest.h>

#include <set>

#include "assets.h"
#include "level/course/entry.h"
#include "runtime/files.h"
#include "runtime/room.h"
#include "story/kinds.h"
#include "story/signs.h"

namespace {

TEST(Signs, LeadWhereTheySay) {
  constexpr struct {
    RoomId map;
    int64_t level;
    LevelCode code;
    RoomId room;
  } ways[] = {
      {roomHalloweenMap, 10, 1.10_lv, roomHalloween},
      {roomHalloweenMap, 107, 13.01_lv, roomHalloween},
      {roomDreamlandMap, 80, 2.80_lv, roomDreamland},
      {roomDavirovavurMap, 6, 3.06_lv, roomDancingRoom},
      {roomDavirovavurMap, 18, 3.18_lv, roomDavirovavur},
      {roomMausoleumMap, 6, 4.06_lv, roomMausoleumChess},
      {roomMausoleumMap, 452, 18.02_lv, roomMausoleumDay},
      {roomSeirensenMap, 13, 5.13_lv, roomSeirensenNight},
      {roomVododirorMap2, 25, 6.25_lv, roomVododiror},
      {roomVododirorMap3, 18, 6.18_lv, roomVododirorLava},
      {roomYoukaiMountainMap, 9, 7.09_lv, roomYoukaiMountainNight},
      {roomEternityHouseMap, 11, 9.11_lv, roomEternityHouse},
      {roomMiniGameMap, 19, 14.19_lv, roomDavirovavur},
      {roomMiniGameMap2, 1501, 15.01_lv, roomYoukaiMountainNight},
      {roomMiniGameMap2, 111, 13.06_lv, roomPrologue},
      {roomPuzzleMap, 316, 15.316_lv, roomVododiror},
      {roomSurvivalMap, 708, 16.09_lv, roomYoukaiMountain},
  };
  for (const auto& way : ways) {
    const Sign sign = sign_of(way.map, way.level);
    EXPECT_EQ(sign.code.number(), way.code.number()) << room_name(way.map) << ' ' << way.level;
    EXPECT_EQ(room_name(level_room(sign.code)), room_name(way.room)) << way.level;
  }
  EXPECT_EQ(sign_of(roomPuzzleMap, 8848).page, roomMiniGameMap);
  for (const RoomId map : {roomHalloweenMap, roomDreamlandMap, roomMausoleumMap})  // no level lies there
    EXPECT_EQ(sign_of(map, 18).code, LevelCode()) << room_name(map);
}

TEST(Signs, EveryButtonOfEveryMapLeadsOn) {
  const RoomId maps[] = {roomHalloweenMap,      roomDreamlandMap,     roomDavirovavurMap, roomMausoleumMap,
                         roomSeirensenMap,      roomVododirorMap,     roomVododirorMap2,  roomVododirorMap3,
                         roomYoukaiMountainMap, roomEternityHouseMap, roomMiniGameMap,    roomMiniGameMap2,
                         roomPuzzleMap,         roomSurvivalMap};
  for (const RoomId map : maps) {
    const std::string file = std::string(ASSETS "/rooms/") + room_name(map) + ".txt";
    std::set<std::string> leads;
    for (const RoomLayout::Placed& placed : parse_room(read_file(file).value(), file).instances) {
      if (placed.kind != &kind::LevelButton) continue;
      const auto level = static_cast<int64_t>(placed.settings.at(0).second.number());
      const Sign sign = sign_of(map, level);
      if (sign.symbol == Sign::Special) continue;  // a few of these lead nowhere
      EXPECT_TRUE(sign.page || level_room(sign.code)) << file << ' ' << level;
      const std::string way = sign.page ? room_name(sign.page) : std::to_string(sign.code.number());
      EXPECT_TRUE(leads.insert(way).second) << file << " leads twice to " << way;
    }
    EXPECT_GE(leads.size(), 5) << file;
  }
}

}  // namespace
