#pragma once
#include <array>

#include "level/kinds.h"

// Colours laid over the whole view, for fades and flashes. One object of each kind stands in every room that uses them.

// A veil each in black, purple and white.
class ColorScreen : public Instance {
 public:
  static constexpr double until_stopped = -1;  // shown until the field is set to 0

  double black = 0, purple = 0, white = 0;  // frames left
  double black_alpha = 1, purple_alpha = 1, white_alpha = 1;
  double black_alpha_speed = 0, purple_alpha_speed = 0, white_alpha_speed = 0;

  FIELDS(Instance, black, purple, white, black_alpha, purple_alpha, white_alpha, black_alpha_speed, purple_alpha_speed,
         white_alpha_speed)

  void step() override;
  void draw() override;
};
ColorScreen* color_screen();  // nullptr: the room has none
// They begin at an opacity that changes in each frame, and do nothing in a room without veils.
//   veil_white(30, 1, -1.0 / 30);   // a flash that fades within a second
void veil_black(double frames, double alpha, double alpha_speed);
void veil_purple(double frames, double alpha, double alpha_speed);
void veil_white(double frames, double alpha, double alpha_speed);

// Sixteen layers of any colour; a later one lies over an earlier one.
class ColorLayers : public Instance {
 public:
  static constexpr int color_number = 16;
  std::array<Colour, color_number> colours{};
  std::array<double, color_number> alpha{}, alpha_speed{}, time{};
  std::array<bool, color_number> constant{};

  FIELDS(Instance, colours, alpha, alpha_speed, time, constant)

  void reset(int layer);
  void draw() override;
};
// They do nothing in a room without layers.
void color_screen_set_color(int layer, Colour colour);
void color_screen_set_alpha(int layer, double alpha);
void color_screen_set_alpha_speed(int layer, double speed);
void color_screen_set_time(int layer, bool constant, double frames);
void color_screen_over(int layer);
void color_screen_flash(Colour colour);  // over everything, fading within a second

// The whirl between two places, over the whole screen.
void draw_portal(double frame, double alpha);
