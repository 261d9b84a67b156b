/*
 * Keeps the fixed data of the battle rooms, one row to a room, and finds a row by its room. Rows
 * point to the houses defined before them, so rooms can share one, and a change to a house shows
 * in each room that uses it.
 */
#include "battle_rooms.h"

#include "assets.h"

namespace {

constexpr int day = 1, night = 0, as_the_level_has_it = -1;

const House cottage{.door = sprHouseDoor, .door_x = 91, .door_y = 193};
const House halloween_cottage{.frame = 1, .cover = 1, .door = sprHouseDoorHalloween, .door_x = 91, .door_y = 193};
const House dream_cottage{.cover = 2, .door = sprHouseDoor, .door_x = 91, .door_y = 193};
const House lodge{.frame = 2, .cover = 4, .door = sprHouseDoor, .door_frame = 1, .door_x = 89, .door_y = 118};
const House crypt{.frame = 3, .cover = 5, .door = sprMausoleumDoor, .door_x = 28, .door_y = 199,
                  .door_back = sprMausoleumDoorBack, .door_back_x = 57, .door_back_y = 146};
// All fields keep their defaults. A row that points here still has a house, unlike those that name
// none.
const House open_cottage{};

const BattleRoom battle_rooms[] = {
    {roomPrologue, 0, day, 5, &cottage},
    {roomHalloween, 1, night, 5, &halloween_cottage},
    {roomDreamland, 2, day, 6, &dream_cottage},
    {roomDavirovavur, 3, night, 5, &lodge},
    {roomMausoleum, 4, night, 4, &crypt},
    {roomMausoleumDay, 4.5, day, 5, &open_cottage},
    {roomMausoleumNight, 4.5, night, 5, &open_cottage},
    {roomSeirensen, 5, day, 5},
    {roomSeirensenNight, 5, night, 5},
    {roomVododiror, 6, night, 5},
    {roomVododirorLava, 6, night, 6},
    {roomYoukaiMountain, 7, day, 6},
    {roomYoukaiMountainNight, 7, night, 6},
    {roomPirateSea, 7, day, 5, &open_cottage},
    {roomPirateSeaNight, 7, night, 5, &open_cottage},
    {roomEternityHouse, 9, night, 6},
    {roomHakugyokurou, 10, night, 5, &open_cottage},
    {roomLibrary, 11, night, 5, &open_cottage},
    {roomDancingRoom, 13, as_the_level_has_it, 5},
    {roomSandbox2, 2, night, 6, &dream_cottage, 1},
    {roomSandbox3, 3, night, 5, &lodge, 1},
    {roomSandbox4, 4, night, 4, &crypt, 1},
};

}  // namespace

const BattleRoom& battle_room(RoomId room) {
  for (const BattleRoom& battle_room : battle_rooms)
    if (battle_room.room == room) return battle_room;
  // A room without a row gets the defaults, so callers need no check. It is static because the
  // returned reference must outlive the call.
  static constexpr BattleRoom plain;
  return plain;
}
