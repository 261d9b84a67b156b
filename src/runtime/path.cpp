/*
 * Measures a way made of straight legs and finds the point at a share of its length, both by the
 * same walk.
 */
#include "path.h"

#include <algorithm>
#include <cmath>

namespace {
template <typename Visit>
void each_leg(const Path& path, Visit visit) {
  const size_t count = path.points.size();
  // Three points make three legs when closed, the last leading back to the first, and two when
  // open.
  for (size_t i = 0; i + (path.closed ? 0 : 1) < count; ++i) {
    const Path::Point a = path.points[i], b = path.points[(i + 1) % count];
    if (!visit(a, b, std::hypot(b.x - a.x, b.y - a.y))) return;
  }
}
}  // namespace

double Path::length() const {
  double length = 0;
  each_leg(*this, [&](Point, Point, double leg) { return length += leg, true; });
  return length;
}

Path::Point Path::at(double position) const {
  if (points.empty()) return {0, 0};
  double left = std::clamp(position, 0.0, 1.0) * length();
  Point found = points[0];
  each_leg(*this, [&](Point a, Point b, double leg) {
    // Open legs of 10 and 30 at 0.5: 20 are left, the first uses up 10, and the point lies a third
    // along the second.
    const double share = leg > 0 ? std::min(left / leg, 1.0) : 1;
    found = {a.x + (b.x - a.x) * share, a.y + (b.y - a.y) * share};
    left -= leg;
    return left > 0;
  });
  return found;
}
