/*
 * Lays colours over the whole view by means of two kinds of object, which other code sets through
 * free functions. The three veils change their opacity in step and count their frames in draw,
 * while the layers do both in draw. The setters look the objects up at each call, so they may be
 * called in a room that has none.
 */
#include "screen_colours.h"

#include <algorithm>

#include "assets.h"
#include "runtime/canvas.h"
#include "runtime/world.h"

// Over the field and its interface, under what somebody says, a loss and the windows.
constexpr double over_interface = -829;

const Kind kind::ColorScreen{"ColorScreen", nullptr, make<::ColorScreen>, {.depth = over_interface}};
const Kind kind::ColorLayers{"ColorLayers", nullptr, make<::ColorLayers>, {.depth = over_interface}};

// Taken from the view at each drawing, so the colours cover it wherever it has scrolled.
static Box view_box() {
  const View& view = world().view;
  return {view.x, view.y, view.x + view.width, view.y + view.height};
}

ColorScreen* color_screen() { return world().first<ColorScreen>(kind::ColorScreen); }
void veil_black(double frames, double alpha, double alpha_speed) {
  if (ColorScreen* screen = color_screen())
    screen->black = frames, screen->black_alpha = alpha, screen->black_alpha_speed = alpha_speed;
}
void veil_purple(double frames, double alpha, double alpha_speed) {
  if (ColorScreen* screen = color_screen())
    screen->purple = frames, screen->purple_alpha = alpha, screen->purple_alpha_speed = alpha_speed;
}
void veil_white(double frames, double alpha, double alpha_speed) {
  if (ColorScreen* screen = color_screen())
    screen->white = frames, screen->white_alpha = alpha, screen->white_alpha_speed = alpha_speed;
}

void ColorScreen::step() {
  black_alpha = std::clamp(black_alpha + black_alpha_speed, 0.0, 1.0);
  purple_alpha = std::clamp(purple_alpha + purple_alpha_speed, 0.0, 1.0);
  white_alpha = std::clamp(white_alpha + white_alpha_speed, 0.0, 1.0);
}

void ColorScreen::draw() {
  auto show = [](double& frames, double& alpha, double& alpha_speed, Colour above, Colour below) {
    // A positive count is used up by drawing, so 30 frames mean 30 drawings; until_stopped is
    // drawn without counting.
    if (frames > 0 || frames == until_stopped) {
      if (frames > 0) --frames;
      draw_rectangle_colours(view_box(), above, above, below, below, alpha);
    } else if (frames == 0) {  // ready for the next use
      // Without this a speed left over from the last use would act on the next one, if that sets
      // nothing but the frames.
      alpha_speed = 0;
      alpha = 1;
    }
  };
  show(black, black_alpha, black_alpha_speed, colour::black, colour::black);
  show(purple, purple_alpha, purple_alpha_speed, colour::purple, colour::black);
  show(white, white_alpha, white_alpha_speed, colour::white, colour::white);
}

void ColorLayers::reset(int layer) {
  colours[layer] = colour::white;
  alpha[layer] = alpha_speed[layer] = time[layer] = 0;
  constant[layer] = false;
}

void ColorLayers::draw() {
  for (int i = 0; i < color_number; ++i) {
    // A layer that has neither time nor the constant flag loses its colour and opacity here, so a
    // caller must give it its time before the next drawing.
    if (time[i] <= 0 && !constant[i]) {
      reset(i);
      continue;
    }
    // A constant layer keeps its time, which runs on from there once the flag is taken away.
    if (!constant[i]) --time[i];
    alpha[i] = std::clamp(alpha[i] + alpha_speed[i], 0.0, 1.0);
    draw_rectangle(view_box(), {.colour = colours[i], .alpha = alpha[i]});
  }
}

template <typename Change>
static void change_layer(int layer, Change&& change) {
  // The layer indexes fixed arrays, so numbers outside 0 to 15 are dropped here for all the
  // setters.
  if (layer < 0 || layer >= ColorLayers::color_number) return;
  world().each<ColorLayers>(kind::ColorLayers, change);
}
void color_screen_set_color(int layer, Colour colour) {
  change_layer(layer, [=](ColorLayers& screen) { screen.colours[layer] = colour; });
}
void color_screen_set_alpha(int layer, double alpha) {
  change_layer(layer, [=](ColorLayers& screen) { screen.alpha[layer] = alpha; });
}
void color_screen_set_alpha_speed(int layer, double speed) {
  change_layer(layer, [=](ColorLayers& screen) { screen.alpha_speed[layer] = speed; });
}
void color_screen_set_time(int layer, bool constant, double frames) {
  change_layer(layer, [=](ColorLayers& screen) { screen.constant[layer] = constant, screen.time[layer] = frames; });
}
void color_screen_over(int layer) {
  change_layer(layer, [=](ColorLayers& screen) { screen.reset(layer); });
}

void color_screen_flash(Colour colour) {
  color_screen_set_color(1, colour);
  color_screen_set_alpha(1, 1);
  color_screen_set_alpha_speed(1, -1.0 / 30);
  // The opacity is used up after 30 drawings; for the other 30 the layer is still held but can't
  // be seen, and then it is reset.
  color_screen_set_time(1, false, 60);
}

void draw_portal(double frame, double alpha) {
  // The picture is enlarged 40 by 30 times with smoothing off; the former setting is put back for
  // whatever is drawn next.
  const bool smooth = canvas::smooth(false);
  draw_sprite(sprPortal, frame, 0, 0, {.xscale = 40, .yscale = 30, .alpha = alpha});
  canvas::smooth(smooth);
}
