/*
 * Turns two rings and draws each as two textured strips, one for each half. The caller draws the
 * far halves, then its own picture, then the near halves, and calls turn once a frame; drawing
 * changes nothing in the rings.
 */
#include "star_rings.h"

#include "assets.h"
#include "runtime/numbers.h"

static void turn_by(StarRings::Ring& ring, double angle) {
  // The inner ring, at 3 degrees a frame, comes round in 120 frames, the outer one at 2 in 180.
  ring.angle = std::fmod(ring.angle + angle, 360);
  ring.tilt = std::fmod(ring.tilt + angle, 180);
}

void StarRings::turn() {
  turn_by(inner, 3);
  turn_by(outer, 2);
}

static void draw_half(const StarRings::Ring& ring, double radius, StarRings::Half half, Point centre, double frame,
                      Colour colour, double alpha) {
  const double along_dx = along_x(1, ring.angle), along_dy = along_y(1, ring.angle);
  const double side = half == StarRings::Near ? -1 : 1;
  const double across = side * radius * std::cos(ring.tilt * degrees);
  const double across_x = across * along_x(1, ring.angle - 90), across_y = across * along_y(1, ring.angle - 90);
  // The slant makes the strip a trapezoid. With radius 24 and tilt 90 the near edge reaches 36 to
  // each side and the far one 12; at tilt 0 both are 24.
  const double edge = radius - side * radius / 2 * std::sin(ring.tilt * degrees);
  const double v = half == StarRings::Near ? 0 : 1;
  const auto [x, y] = centre;
  const Vertex corners[] = {
      {x - radius * along_dx, y - radius * along_dy, 0, 0.5, colour, alpha},
      {x + radius * along_dx, y + radius * along_dy, 1, 0.5, colour, alpha},
      {x - edge * along_dx + across_x, y - edge * along_dy + across_y, 0, v, colour, alpha},
      {x + edge * along_dx + across_x, y + edge * along_dy + across_y, 1, v, colour, alpha},
  };
  draw_strip(sprStarRingTexture, frame, corners);
}

void StarRings::draw(Half half, Point centre, double frame, Colour colour, double alpha) const {
  constexpr double inner_radius = 24, outer_radius = 36;
  // From back to front: the outer ring comes first in the far half and last in the near one.
  draw_half(half == Far ? outer : inner, half == Far ? outer_radius : inner_radius, half, centre, frame, colour, alpha);
  draw_half(half == Far ? inner : outer, half == Far ? inner_radius : outer_radius, half, centre, frame, colour, alpha);
}
