#pragma once
#include "runtime/canvas.h"
#include "runtime/fields.h"

// Two rings of light round a star, or round what has its power. They lie slanted and turn: their far halves are drawn
// before what they go round, their near halves after it.
struct StarRings {
  struct Ring {
    double angle = 0, tilt = 0;
    PARTS(angle, tilt)
  };
  Ring inner, outer{90, 90};
  PARTS(inner, outer)

  enum Half { Far, Near };
  void turn();  // in every frame
  void draw(Half half, Point centre, double frame, Colour colour, double alpha) const;
};
