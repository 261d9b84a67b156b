/*
 * Draws a line of text centred on a half-transparent black band, first as a black shadow 3 to the
 * right and below, then in the lettering colour over it.
 */
#include "notice.h"

#include "runtime/canvas.h"

void draw_notice(double x, double y, std::string_view text) {
  constexpr double width = 800, shadow = 3;
  draw_rectangle({x, y, x + width, y + notice_height}, {.colour = colour::black, .alpha = 0.5});
  const double middle_x = x + width / 2, middle_y = y + notice_height / 2;
  TextLook look{.font = fntText28, .colour = colour::black, .align = Align::Centre, .valign = Align::Middle};
  draw_text(middle_x + shadow, middle_y + shadow, text, look);
  look.colour = colour::lettering;
  draw_text(middle_x, middle_y, text, look);
}
