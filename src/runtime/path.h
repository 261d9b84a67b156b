#pragma once
#include <vector>

// A way through the room, relative to where its follower starts; followed at its own pace, and again from its start.
struct Path {
  struct Point {
    double x, y;
  };
  std::vector<Point> points;
  bool closed = true;

  double length() const;
  Point at(double position) const;  // 0 start, 1 end
};
