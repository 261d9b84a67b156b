/*
 * Axis-aligned boxes with y growing downwards. A box owns its left and top edges but not its right
 * and bottom ones, so neighbours that share an edge neither touch nor hold the same point.
 */
#pragma once
#include <algorithm>

struct Box {
  double left = 0, top = 0, right = 0, bottom = 0;

  bool empty() const { return left >= right || top >= bottom; }
  bool holds(double x, double y) const { return x >= left && x < right && y >= top && y < bottom; }
  bool touches(const Box& other) const {
    return left < other.right && other.left < right && top < other.bottom && other.top < bottom && !empty() &&
           !other.empty();
  }
  bool touches_circle(double x, double y, double radius) const;
  bool touches_line(double x1, double y1, double x2, double y2) const;
  Box moved(double dx, double dy) const { return {left + dx, top + dy, right + dx, bottom + dy}; }
  double width() const { return right - left; }
  double height() const { return bottom - top; }
};

/* Boxes that lie apart give one whose edges have crossed, which empty() reports. */
inline Box common(const Box& a, const Box& b) {
  return {std::max(a.left, b.left), std::max(a.top, b.top), std::min(a.right, b.right), std::min(a.bottom, b.bottom)};
}
