#pragma once
#include <cmath>
#include <cstdint>
#include <numbers>

// Arithmetic as the game's rules count: degrees counter-clockwise on a screen whose y grows downwards.

inline constexpr double degrees = std::numbers::pi / 180;

inline double along_x(double length, double angle) { return length * std::cos(angle * degrees); }
inline double along_y(double length, double angle) { return -length * std::sin(angle * degrees); }

// The direction from the first point to the second, 0 to 360; 0 between equal points.
inline double point_direction(double x1, double y1, double x2, double y2) {
  const double angle = std::atan2(y1 - y2, x2 - x1) / degrees;
  return angle < 0 ? angle + 360 : angle;
}
inline double point_distance(double x1, double y1, double x2, double y2) { return std::hypot(x2 - x1, y2 - y1); }

// How far to turn from one direction to another by the shorter way: above -180, up to 180.
inline double angle_difference(double to, double from) {
  const double turn = std::fmod(to - from, 360);
  return turn > 180 ? turn - 360 : turn <= -180 ? turn + 360 : turn;
}

// Sums of tenths and thirds must still meet the value that they aim at.
inline bool equal(double a, double b) { return std::abs(a - b) <= 1e-5; }

// Halves go to the even neighbour (the default rounding mode).
inline double round_even(double value) { return std::nearbyint(value); }

inline double sign(double value) { return value > 0 ? 1 : value < 0 ? -1 : 0; }

// A frame number wrapped by the frame count, in both directions.
inline int wrap(double value, int count) {
  if (count <= 0) return 0;
  const auto whole = static_cast<int64_t>(std::trunc(value)) % count;
  return static_cast<int>(whole < 0 ? whole + count : whole);
}
