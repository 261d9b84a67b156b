#pragma once
#include <cmath>
#include <numbers>

#include "runtime/fields.h"

// A number on the screen swells when it changes, in three shrinking waves.
struct Bounce {
  static constexpr double rest = 3 * std::numbers::pi;
  double phase = rest, shown = 0;
  PARTS(phase, shown)

  void follow(double value, double speed) {
    if (value != shown) phase = 0;
    shown = value;
    advance(std::numbers::pi / 7 * speed);
  }
  void advance(double by) { phase = std::min(rest, phase + by); }
  double size() const { return 1 + std::sin(phase) * (1 - phase / rest); }
};
