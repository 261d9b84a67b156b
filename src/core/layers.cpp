/*
 * Draws ground shadows, lights, darkness and lightning into three shared off-screen surfaces, with
 * small helpers for colours and bold text beside them. Each function that draws into a surface
 * first returns if that surface does not exist, then sends its drawing there through a DrawInto
 * object for the rest of its scope. Nothing here creates, clears or combines the surfaces, so
 * callers depend on that being done around them.
 */
#include "layers.h"

#include "assets.h"
#include "progress.h"
#include "runtime/numbers.h"
#include "runtime/random.h"

void GroundShadow::draw() const {
  if (off || !global::shadowSurface.exists()) return;
  const DrawInto into(global::shadowSurface);
  const BlendScope blend(Blend::OneOne);  // overlapping shadows add up
  draw_sprite(sprShadow, 0, x, y, {.xscale = xscale, .yscale = yscale, .blend = colour::black, .alpha = alpha});
}

void draw_light(double x, double y, double width, double height, Colour colour, double alpha) {
  if (!global::AllowLighting || !global::lightSurface.exists()) return;
  static Random flicker;  // its own, so that what is shown never changes what happens
  const double size = global::DynamicEffect ? flicker.real(0.85, 0.95) : 1;
  const DrawInto into(global::lightSurface);
  draw_sprite(sprLight, 0, x, y,
              {.xscale = width / 45 * size, .yscale = height / 45 * size, .blend = colour, .alpha = alpha * 0.75});
}

void draw_darkness(double alpha) {
  if (!global::darkSurface.exists()) return;
  const DrawInto into(global::darkSurface);
  draw_rectangle({0, 0, 1400, 600}, {.colour = colour::black, .alpha = alpha});
}

// A random walk across the straight line, one step a pixel, pulled back to it towards the end.
void draw_lightning(double x1, double y1, double x2, double y2, int64_t seed, double amplitude, const Line& line) {
  if (!global::lightSurface.exists()) return;
  Random walk(static_cast<uint64_t>(seed));
  const DrawInto into(global::lightSurface);
  const double length = point_distance(x1, y1, x2, y2), direction = point_direction(x1, y1, x2, y2);
  double offset = 0, last_x = x1, last_y = y1;
  for (int i = 0; i <= length; ++i) {
    double reach = amplitude / 2, pull = 0;
    if (i > length / 2) {
      // Zero at the middle and 1 at the end, but steep only near it: with length 100 it is 0.004
      // at step 75 and 0.43 at step 95.
      const double end = std::pow((i - length / 2) / (length / 2), 8);
      reach *= 1 - end;
      pull = offset * end;
    }
    // With a whole-number length the last step has reach 0 and a pull equal to offset, which puts
    // the bolt back on the line.
    offset += walk.real(-reach, reach) - pull;
    const double x = x1 + along_x(i, direction) + along_x(offset, direction - 90);
    const double y = y1 + along_y(i, direction) + along_y(offset, direction - 90);
    if (i + 1 > length) draw_line(x2, y2, x, y, line);
    else if (i > 0) draw_line(x, y, last_x, last_y, line);
    else draw_point(x, y, line);
    last_x = x, last_y = y;
  }
}

Colour color_mix(Colour a, Colour b) {
  // White leaves the other colour as it is and black gives black; 128 with 128 gives 64.
  auto mix = [](int x, int y) { return static_cast<int>(std::lround(x * y / 255.0)); };
  return {mix(a.red, b.red), mix(a.green, b.green), mix(a.blue, b.blue)};
}

Colour stain(Colour pure) { return merge_colour(pure, colour::white, 0.4); }

void draw_text_bold(double x, double y, std::string_view text, const TextLook& look) {
  draw_text(x, y, text, look);
  draw_text(x + 1, y, text, look);
}
