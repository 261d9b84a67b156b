#pragma once
#include "box.h"

// The part of the room that the window shows, and how: turned about its middle, counter-clockwise.
struct View {
  double x = 0, y = 0, width = 800, height = 600, angle = 0;

  struct Point {
    double x, y;
  };
  Point to_room(double screen_x, double screen_y) const;  // from the 800 x 600 screen layer
  Point to_screen(double room_x, double room_y) const;
  Box seen() const;  // in the room; a turned view sees no more than this
};
