#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "asset.h"
#include "colour.h"
#include "fields.h"

// A picture behind (or before) the instances of a room, found by its name.
struct Background {
  std::string name;
  Sprite sprite;
  double frame = 0, x = 0, y = 0, hspeed = 0, vspeed = 0;
  double depth = 100000;
  bool tiled = false, visible = true;
  Colour blend;
  double alpha = 1;

  void each_field(const FieldCallback& visit) {
    VISIT_FIELDS(visit, frame, x, y, hspeed, vspeed, depth, tiled, visible, blend, alpha);
  }
  void draw(double room_width, double room_height) const;
  bool fills(double room_width, double room_height) const;  // nothing behind it can be seen
};

// What a room file says: `rooms/roomTest.txt` beside the program.
//   size 1400 600
//   view 0 0                              where the window looks at first
//   background Background bgHalloween     its name and picture, then settings as below
//   Zombie 820 192 mode=1 type=3          a kind, its place, its settings
//   Cell 300 160 across=9 by=80           nine of them, 80 pixels apart
struct RoomLayout {
  struct Placed {
    const Kind* kind;
    double x, y;
    std::vector<std::pair<std::string, Value>> settings;
  };
  double width = 800, height = 600, view_x = 0, view_y = 0;
  std::vector<Background> backgrounds;
  std::vector<Placed> instances;
};
RoomLayout parse_room(std::string_view text, const std::string& file);  // throws std::runtime_error with file and line
