#pragma once
#include <span>

#include "runtime/canvas.h"

// A figure put together from limbs that turn about their joints. Joints count from the feet, in a figure that faces
// left; the nearer limbs come last.
struct Limb {
  enum class Swing : char { None, Arms, Legs, LegsAgainst };
  Sprite sprite;
  int frame;
  double x, y;
  Swing swing = Swing::None;
};

struct Pose {
  double x = 0, y = 0, xscale = 1, yscale = 1, angle = 0;
  double arms = 0, legs = 0;  // how far they are swung, in degrees
  Colour blend = colour::white;
  double alpha = 1;
};
void draw_figure(std::span<const Limb> limbs, const Pose& pose);
