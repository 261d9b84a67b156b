#pragma once
#include <span>

#include "level/level_table.h"
#include "runtime/asset.h"
#include "runtime/box.h"

class LevelMain;

// The player's house at the left edge: its back part, the front wall that covers who walks in, and the door.
struct House {
  int frame = 0, cover = 0;
  Sprite door{};
  int door_frame = 0;
  double door_x = 0, door_y = 0;
  Sprite door_back{};
  double door_back_x = 0, door_back_y = 0;
};
inline constexpr House cottage_at_night{.frame = 4, .cover = 6};
inline constexpr Box whole_field[] = {{0, 0, 1400, 600}};

// What a battlefield is, whatever level is played on it.
struct BattleRoom {
  RoomId room;
  double stage = stage::home;
  int time = daytime::day;
  int rows = 5;
  const House* house = nullptr;
  int branch = 0;
  std::span<const Box> ground = whole_field;  // beside it no shadow falls, and nothing lies
};
const BattleRoom& battle_room(RoomId room);
bool is_sea(RoomId room);  // the pirates'

// Where the dream looks dark, too: its other nights are only counted as such.
inline const std::vector<LevelRange> dark_dreams{14.07_lv, 16.11_lv};

// Night falls in the middle of some battles, and a resumed one finds its room by day again: scenery.cpp
void show_night(LevelMain& level);
