#pragma once
#include "runtime/canvas.h"
#include "runtime/instance.h"

// The battlefield is lit through three off-screen layers that cover the whole room: ground shadows, lights, and
// darkness, out of which the lights are cut. They are cleared at the beginning of every frame; objects draw into them
// with these functions from any phase.
namespace global {
inline Surface shadowSurface, lightSurface, darkSurface;
}

// The ground shadow of whatever casts one.
struct GroundShadow {
  double xscale = 1, yscale = 1, alpha = 1, x = 0, y = 0;
  bool off = false;
  PARTS(xscale, yscale, alpha, x, y, off)
  void draw() const;
};

void draw_light(double x, double y, double width, double height, Colour colour, double alpha);  // if allowed
void draw_darkness(double alpha);
// A jagged bolt of light; the same seed gives the same bolt.
void draw_lightning(double x1, double y1, double x2, double y2, int64_t seed, double amplitude, const Line& line = {});

Colour color_mix(Colour a, Colour b);  // one tinted by the other
Colour stain(Colour pure);             // to tint a picture that shall keep its light and shade
void draw_text_bold(double x, double y, std::string_view text, const TextLook& look);
