/*
 * Converts between the 800 x 600 screen and the room through a view that may be moved, stretched
 * and turned; the mouse's place in the room comes from the same conversion.
 */
#include "view.h"

#include "input.h"
#include "numbers.h"
#include "world.h"

// Straight views stay exact: the cosine of 180 degrees is -1, but its sine is not quite 0.
static View::Point turn(double x, double y, double angle) {
  if (angle == 0) return {x, y};
  if (angle == 180) return {-x, -y};
  const double c = std::cos(angle * degrees), s = std::sin(angle * degrees);
  return {x * c + y * s, y * c - x * s};
}

View::Point View::to_room(double screen_x, double screen_y) const {
  // Stretches first and turns back afterwards, the reverse of to_screen. In an unturned view 400
  // wide, screen x 800 lies 200 right of the middle.
  const Point p = turn((screen_x - 400) * width / 800, (screen_y - 300) * height / 600, -angle);
  return {x + width / 2 + p.x, y + height / 2 + p.y};
}

View::Point View::to_screen(double room_x, double room_y) const {
  const Point p = turn(room_x - x - width / 2, room_y - y - height / 2, angle);
  return {400 + p.x * 800 / width, 300 + p.y * 600 / height};
}

Box View::seen() const {
  const Point corners[] = {to_room(0, 0), to_room(800, 0), to_room(0, 600), to_room(800, 600)};
  // The upright box around the four corners, which in a slanted view holds more than is seen.
  const auto [left, right] = std::ranges::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
  const auto [top, bottom] = std::ranges::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
  return {left, top, right, bottom};
}

double mouse_x() { return world().view.to_room(mouse_screen_x(), mouse_screen_y()).x; }
double mouse_y() { return world().view.to_room(mouse_screen_x(), mouse_screen_y()).y; }
