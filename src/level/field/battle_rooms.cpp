/*
 * Looks up what kind of battlefield a room is. A fixed table is searched from the top, and a room
 * that has no row gets a plain field, so a caller always receives a valid reference. Rows may stop
 * early; the fields they leave out keep the defaults of BattleRoom.
 */
#include "battle_rooms.h"

#include "assets.h"

namespace {

using daytime::day, daytime::night;

const House cottage{.door = sprHouseDoor, .door_x = 91, .door_y = 193};
const House halloween_cottage{.frame = 1, .cover = 1, .door = sprHouseDoorHalloween, .door_x = 91, .door_y = 193};
const House dream_cottage{.cover = 2, .door = sprHouseDoor, .door_x = 91, .door_y = 193};
const House lodge{.frame = 2, .cover = 4, .door = sprHouseDoor, .door_frame = 1, .door_x = 89, .door_y = 118};
const House crypt{.frame = 3,
                  .cover = 5,
                  .door = sprMausoleumDoor,
                  .door_x = 28,
                  .door_y = 199,
                  .door_back = sprMausoleumDoorBack,
                  .door_back_x = 57,
                  .door_back_y = 146};
// Both frames stay 0 as for the cottage by day, but there is no door sprite.
const House open_cottage{};

// Stern, deck, gangway and bow. What lies on the deck leaves its edge free.
constexpr Box ship[] = {{0, 0, 262, 600},     {264, 124, 338, 518},  {338, 204, 882, 438},
                        {882, 124, 977, 518}, {981, 204, 1002, 438}, {1002, 84, 1400, 600}};

// The first match wins, so a second row for the same room would have no effect. The ships spell
// out nullptr and 0 only to reach the last field, their ground.
const BattleRoom battle_rooms[] = {
    {roomPrologue, stage::home, day, 5, &cottage},
    {roomHalloween, stage::village, night, 5, &halloween_cottage},
    {roomDreamland, stage::dream, day, 6, &dream_cottage},
    {roomDavirovavur, stage::castle, night, 5, &lodge},
    {roomMausoleum, stage::tomb, night, 4, &crypt},
    {roomMausoleumDay, stage::forecourt, day, 5, &open_cottage},
    {roomMausoleumNight, stage::forecourt, night, 5, &cottage_at_night},
    {roomSeirensen, stage::ship, day, 5, nullptr, 0, ship},
    {roomSeirensenNight, stage::ship, night, 5, nullptr, 0, ship},
    {roomVododiror, stage::temple, night, 5},
    {roomVododirorLava, stage::temple, night, 6},
    {roomYoukaiMountain, stage::mountain, day, 6},
    {roomYoukaiMountainNight, stage::mountain, night, 6},
    {roomPirateSea, stage::mountain, day, 5, &open_cottage},
    {roomPirateSeaNight, stage::mountain, night, 5, &cottage_at_night},
    {roomEternityHouse, stage::courtyard, night, 6},
    {roomHakugyokurou, stage::garden, night, 5, &cottage_at_night},
    {roomLibrary, stage::library, night, 5, &cottage_at_night},
    {roomDancingRoom, stage::dance_hall, day, 5},
    {roomSandbox2, stage::dream, night, 6, &dream_cottage, 1},
    {roomSandbox3, stage::castle, night, 5, &lodge, 1},
    {roomSandbox4, stage::tomb, night, 4, &crypt, 1},
};

}  // namespace

const BattleRoom& battle_room(RoomId room) {
  for (const BattleRoom& battle_room : battle_rooms)
    if (battle_room.room == room) return battle_room;
  // Static, because a reference to it is returned: stage home, day, five rows, no house and the
  // whole field as ground.
  static constexpr BattleRoom plain;
  return plain;
}

// The stage cannot tell, as both sea rooms share stage::mountain with the mountain rooms.
bool is_sea(RoomId room) { return room == roomPirateSea || room == roomPirateSeaNight; }
