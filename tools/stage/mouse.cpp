/*
 * Each position in the room goes through the view's to_screen before it reaches the input, so the
 * pointer follows a view that moves.
 */
#include "mouse.h"

#include "runtime/input.h"
#include "runtime/world.h"

void mouse::point_at(double x, double y) {
  const View::Point place = world().view.to_screen(x, y);
  input::move_to(place.x, place.y);
}

void mouse::point_at(const Instance& instance) {
  const Box box = instance.box();
  point_at((box.left + box.right) / 2, (box.top + box.bottom) / 2);
}

void mouse::click() {
  input::button_down(MouseButton::Left);
  input::button_up(MouseButton::Left);
}
