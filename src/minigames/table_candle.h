#pragma once
#include <array>

#include "runtime/canvas.h"
#include "runtime/fields.h"

// The candle beside the clue cards: how much thinking there is left.
class TableCandle {
 public:
  static constexpr double whole = 200;

  double length = whole;  // in pixels
  bool burning = true;
  PARTS(length, burning)

  bool is_out() const { return length <= 0; }
  void step();           // the flame flickers, or its smoke rises
  void flick();          // a finger passes through the flame
  bool blow_sideways();  // true: it has gone out
  bool touched(double x, double y) const;
  Point light() const;  // the middle of its glow
  void draw() const;

 private:
  struct Segment {
    double angle = 0, xscale = 1, yscale = 1;
  };
  double shown_ = whole;  // follows the length
  std::array<Segment, 13> flame_{};
  double smoke_age_ = 0, smoke_angle_ = 0;

  Point top() const;
  void draw_flame() const;
};
