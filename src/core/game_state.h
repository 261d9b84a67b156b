#pragma once
#include "runtime/asset.h"

// State of the whole run that belongs to no single screen.
namespace global {
inline int OwnParty = 0;                         // the player's side; the monsters' is 1 less this
constexpr int nobodys_party = 2;                 // both sides are its enemies
inline int AprilFool = 0;                        // jokes of the day
inline RoomId ReturnRoom;                        // where the almanac and the store lead back to
inline int DebugMode = 0;                        // for those who make the game: shortcuts and read-outs
inline int AutoLoot = 0;                         // money needs no click
inline double view_xscale = 1, view_yscale = 1;  // zoom of the map; 1 in every other room
}  // namespace global
