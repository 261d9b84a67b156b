/*
 * Tests a box against a circle and a line; an empty box touches neither.
 */
#include "box.h"

#include <algorithm>

bool Box::touches_circle(double x, double y, double radius) const {
  // Offsets to the nearest point of the box: x 13 beside 0 to 10 gives 3, a point inside gives 0.
  const double dx = x - std::clamp(x, left, right), dy = y - std::clamp(y, top, bottom);
  return !empty() && dx * dx + dy * dy <= radius * radius;
}

// Clips the line against one side after the other; what is left touches the box.
bool Box::touches_line(double x1, double y1, double x2, double y2) const {
  if (empty()) return false;
  double from = 0, to = 1;
  auto clip = [&](double start, double move, double low, double high) {
    if (move == 0) return start >= low && start <= high;
    // Shares of the line: 0 to 10 against a box from 5 to 20 gives 0.5 and 2, leaving 0.5 to 1.
    double enter = (low - start) / move, leave = (high - start) / move;
    if (enter > leave) std::swap(enter, leave);
    from = std::max(from, enter);
    to = std::min(to, leave);
    return from <= to;
  };
  return clip(x1, x2 - x1, left, right) && clip(y1, y2 - y1, top, bottom);
}
