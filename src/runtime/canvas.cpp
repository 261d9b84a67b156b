#include "canvas.h"

#include <png.h>

#include <optional>
#include <stdexcept>

#include "glyphs.h"
#include "numbers.h"
#include "pieces.h"
#include "window.h"
#include "world.h"

// The screen is a picture of its own, 800 x 600 or what of the window keeps this shape, copied to the window at the end
// of a frame with bars beside it.

namespace {
constexpr int game_width = 800, game_height = 600;
constexpr double sharpest_surface = 2;  // as the baked pictures

std::optional<Target> screen, copy;
bool running = false;
canvas::Load last_load;

struct Fit {
  double scale;
  int left, top, width, height;
};
Fit fit() {
  const int width = std::max(window::width(), 1), height = std::max(window::height(), 1);
  const double scale = std::min(double(width) / game_width, double(height) / game_height);
  const int shown_width = std::max(int(std::round(game_width * scale)), 1);
  const int shown_height = std::max(int(std::round(game_height * scale)), 1);
  return {scale, (width - shown_width) / 2, (height - shown_height) / 2, shown_width, shown_height};
}

void make_screen(double scale) {
  if (screen && screen->scale == scale) return;
  if (screen) batch::pop_target();
  screen.emplace(game_width, game_height, scale);
  batch::push_target(*screen);
  batch::surface_scale = std::clamp(scale, 0.5, sharpest_surface);
}

Transform view_transform(const View& view, double scale) {
  const double c = std::cos(view.angle * degrees), s = std::sin(view.angle * degrees);
  const double across = scale * game_width / std::max(view.width, 1e-6);
  const double down = scale * game_height / std::max(view.height, 1e-6);
  const bool level = std::fmod(view.angle, 180) == 0;  // exact, so that text knows it is upright
  Transform t{across * (level ? std::round(c) : c), level ? 0 : down * s, level ? 0 : -across * s,
              down * (level ? std::round(c) : c), 0, 0};
  const Point middle = t.apply(view.x + view.width / 2, view.y + view.height / 2);
  t.x = scale * game_width / 2 - middle.x;
  t.y = scale * game_height / 2 - middle.y;
  return t;
}
}  // namespace

void draw_screen_again() {
  if (!batch::on) return;
  batch::finish(*screen);
  if (!copy || copy->scale != screen->scale) copy.emplace(game_width, game_height, screen->scale);
  batch::finish_shown(*copy);
  batch::finish(*copy);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, screen->frame_buffer);
  glBindTexture(GL_TEXTURE_2D_ARRAY, copy->texture);
  glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, 0, 0, 0, screen->pixel_width, screen->pixel_height);
  copy->is_shown = true;
  SheetFrame frame;
  frame.source = {copy->texture, 0, 0, 0, copy->pixel_width, copy->pixel_height};
  frame.density = copy->scale;
  const Transform before = std::exchange(screen->transform, {screen->scale, 0, 0, screen->scale, 0, 0});
  draw_piece(frame, {0, 0, game_width, game_height}, {}, 0, 0, {});
  screen->transform = before;
}

namespace canvas {
void start(const std::string& asset_folder) {
  batch::start();
  sheets::start(asset_folder);
  glyphs::start(asset_folder);
  running = true;
  make_screen(fit().scale);
  enable(true);
}

void stop() {
  if (!running) return;
  running = batch::on = false;
  glyphs::stop();
  sheets::stop();
  batch::stop();
  copy.reset();
  screen.reset();
}

void begin_frame() {
  if (!batch::on) return;
  make_screen(fit().scale);
  batch::draw_calls = 0;
  batch::seconds = std::fmod(batch::seconds + 1.0 / 30, 3600);
  batch::clear(*screen, colour::black, 1);
}

void use_view(const View& view) {
  if (batch::on) screen->transform = view_transform(view, screen->scale);
}
void use_screen() {
  if (batch::on) screen->transform = {screen->scale, 0, 0, screen->scale, 0, 0};
}

Point window_to_screen(double x, double y) {
  const Fit place = fit();
  return {(x - place.left) / place.scale, (y - place.top) / place.scale};
}
Point room_to_screen(const View& view, double x, double y) { return view_transform(view, 1).apply(x, y); }
Point screen_to_room(const View& view, double x, double y) {
  const Transform t = view_transform(view, 1);
  const double area = t.xx * t.yy - t.xy * t.yx, dx = x - t.x, dy = y - t.y;
  return {(t.yy * dx - t.xy * dy) / area, (t.xx * dy - t.yx * dx) / area};
}

void end_frame() {
  if (!batch::on) return;
  batch::finish(*screen);
  const Fit place = fit();
  glBindFramebuffer(GL_READ_FRAMEBUFFER, screen->frame_buffer);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  glClearColor(0, 0, 0, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  const int bottom = window::height() - place.top;  // the window counts from below
  glBlitFramebuffer(0, 0, screen->pixel_width, screen->pixel_height, place.left, bottom, place.left + place.width,
                    bottom - place.height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  last_load = {batch::draw_calls, batch::texture_memory};
}

void enable(bool on) { batch::on = on && running; }
void forget_unused_pictures() {
  if (running) sheets::forget_large();
}
Load load() { return last_load; }
bool smooth(bool on) { return batch::set_smooth(on); }

Picture picture() {
  if (!running) return {};
  batch::finish(*screen);
  Picture picture{screen->pixel_width, screen->pixel_height, {}};
  picture.rgba.resize(size_t(picture.width) * picture.height * 4);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, screen->frame_buffer);
  glReadPixels(0, 0, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE, picture.rgba.data());
  for (size_t i = 3; i < picture.rgba.size(); i += 4) picture.rgba[i] = 255;
  return picture;
}

void write_png(const Picture& picture, const std::string& path) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = picture.width;
  image.height = picture.height;
  image.format = PNG_FORMAT_RGBA;
  if (!png_image_write_to_file(&image, path.c_str(), 0, picture.rgba.data(), 0, nullptr)) {
    throw std::runtime_error("无法写入图片 " + path + "。");
  }
}
}  // namespace canvas
