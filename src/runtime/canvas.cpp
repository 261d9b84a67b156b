/*
 * Runs the frame around all drawing: begin_frame swaps the two screen targets and clears one,
 * use_view and use_screen set how coordinates map onto it, and end_frame copies it to the window.
 * The other target keeps the previous frame, over which draw_interlude draws message boxes. That
 * function and draw_screen_again share one scratch target, which each fills anew. start must come
 * first, as batch::on can only be true while running, and most functions rely on it to know that
 * the screen exists.
 */
#include "canvas.h"

#include <malloc.h>
#include <png.h>

#include <stdexcept>

#include "drawing_time.h"
#include "glyphs.h"
#include "pieces.h"
#include "window.h"
#include "world.h"

// The screen is a picture of its own, as large as what of the window keeps the shape of 800 x 600, copied to the window
// at the end of a frame with bars beside it. Where that takes too long it is 800 x 600, and enlarged by the copy.

namespace {
constexpr int game_width = 800, game_height = 600;
constexpr double sharpest_surface = 2;  // as the baked pictures

std::unique_ptr<Target> screen;
std::unique_ptr<Target> last_screen;  // the last whole frame
std::unique_ptr<Target> copy;
std::unique_ptr<Target> window_itself;
bool running = false;
canvas::Load last_load;

struct Fit {
  double scale;
  int left, top, width, height;
};
// The largest 4:3 area in the window. At 1920 x 1080 the scale is min(2.4, 1.8) = 1.8, so 1440 x
// 1080 are shown with bars of 240 at the sides. Sizes are kept at 1 or more, so the scale never
// becomes zero and can be divided by.
Fit fit() {
  const int width = std::max(window::width(), 1), height = std::max(window::height(), 1);
  const double scale = std::min(double(width) / game_width, double(height) / game_height);
  const int shown_width = std::max(int(std::round(game_width * scale)), 1);
  const int shown_height = std::max(int(std::round(game_height * scale)), 1);
  return {scale, (width - shown_width) / 2, (height - shown_height) / 2, shown_width, shown_height};
}

constexpr Transform screen_layer(double scale) { return {scale, 0, 0, scale, 0, 0}; }

// Makes a new target when there is none or the scale has changed; what the old one showed is then
// gone.
void fit_to_window(std::unique_ptr<Target>& target) {
  double scale = fit().scale;
  if (scale > 1 && !drawing_time::allows(scale)) scale = 1;
  if (!target || target->scale != scale) target = std::make_unique<Target>(game_width, game_height, scale);
}

void make_screen() {
  fit_to_window(screen);
  batch::set_screen(*screen);
  sheets::fit_scenes(screen->scale);
  const double sharpness = std::clamp(screen->scale, 0.5, sharpest_surface);
  // Surfaces are made for one sharpness, so a change loses them and their owners make new ones.
  if (std::exchange(batch::surface_scale, sharpness) != sharpness) batch::lose_surfaces();
}

// Drawn like everything else: the driver's own way to copy needs shaders of its own, which takes 20 ms at the start.
void show_in_window(Target& target) {
  batch::finish(target);
  const int width = window::width(), height = window::height();
  if (!window_itself || window_itself->width != width || window_itself->height != height) {
    window_itself = std::make_unique<Target>(width, height, 1);
    window_itself->is_window = true;
  }
  const Fit place = fit();
  const double scale = 1 / target.scale;
  // The window's y counts from the bottom in OpenGL, hence the negative scale. In a window of 800
  // x 1000, game y 0 lands at 800 and y 600 at 200, leaving bars of 200.
  window_itself->transform = {place.scale, 0, 0, -place.scale, double(place.left), double(height - place.top)};
  SheetFrame picture = whole(target);
  picture.source.opaque = true;
  const BlendScope blending(Blend::Normal);
  const ShaderScope shader(Shader::None);
  batch::push_target(*window_itself);
  batch::clear(*window_itself, colour::black, 1);
  draw_piece(picture, {0, 0, target.pixel_width * scale, target.pixel_height * scale}, {}, 0, 0, {});
  batch::pop_target();
  batch::finish(*window_itself);
}

canvas::Picture read(Target& target) {
  // Drawing still waiting in the batch would be missing from the pixels read.
  batch::finish(target);
  canvas::Picture picture{target.pixel_width, target.pixel_height, {}};
  picture.rgba.resize(size_t(picture.width) * picture.height * 4);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, target.frame_buffer);
  glReadPixels(0, 0, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE, picture.rgba.data());
  return picture;
}
}  // namespace

// Goes through a copy because OpenGL can't reliably read a texture while drawing into it. The
// blending and shader in force are left alone, since they are the point of drawing it again.
void draw_screen_again() {
  if (!batch::on) return;
  fit_to_window(copy);
  batch::finish(*screen);
  batch::finish_shown(*copy);
  batch::finish(*copy);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, screen->frame_buffer);
  glBindTexture(GL_TEXTURE_2D, copy->texture);
  glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 0, 0, screen->pixel_width, screen->pixel_height);
  // The copy must cover the screen exactly, whatever view is set, so the view's transform is put
  // aside meanwhile.
  const Transform before = std::exchange(screen->transform, screen_layer(screen->scale));
  draw_piece(whole(*copy), {0, 0, game_width, game_height}, {}, 0, 0, {});
  screen->transform = before;
}

namespace canvas {
// Later steps need earlier ones: make_screen uses the batch and the sheets, and enable does
// nothing until running is set.
void start(const std::string& asset_folder) {
  batch::start();
  sheets::start(asset_folder);
  glyphs::start(asset_folder);
  running = true;
  make_screen();
  enable(true);
}

void stop() {
  if (!running) return;
  running = batch::on = false;
  glyphs::stop();
  sheets::stop();
  batch::stop();
  for (auto* target : {&screen, &last_screen, &copy, &window_itself}) target->reset();
}

void begin_frame() {
  if (!batch::on) return;
  // The finished frame becomes last_screen and the older target is drawn over. make_screen
  // follows, since after a resize the one swapped in may have the wrong scale.
  std::swap(screen, last_screen);
  make_screen();
  batch::draw_calls = 0;
  // Each frame counts as 1/30 s however long it took, and the count wraps after an hour.
  batch::seconds = std::fmod(batch::seconds + 1.0 / 30, 3600);
  batch::clear(*screen, colour::black, 1);
}

// Three points fix the whole mapping: where the room's origin goes, and where one step right and
// one step down go from there. With a zoom of 2 and a screen scale of 1.5, a step covers 3 pixels.
void use_view(const View& view) {
  if (!batch::on) return;
  const double scale = screen->scale;
  const View::Point start = view.to_screen(0, 0), right = view.to_screen(1, 0), below = view.to_screen(0, 1);
  screen->transform = {(right.x - start.x) * scale,
                       (below.x - start.x) * scale,
                       (right.y - start.y) * scale,
                       (below.y - start.y) * scale,
                       start.x * scale,
                       start.y * scale};
}
void use_screen() {
  if (batch::on) screen->transform = screen_layer(screen->scale);
}

// Points on the bars fall outside 0..800 or 0..600. In the 1920 x 1080 window, x 240 gives 0 and
// 960 gives 400.
Point window_to_screen(double x, double y) {
  const Fit place = fit();
  return {(x - place.left) / place.scale, (y - place.top) / place.scale};
}
Point screen_to_window(double x, double y) {
  const Fit place = fit();
  return {x * place.scale + place.left, y * place.scale + place.top};
}

void end_frame() {
  if (!batch::on) return;
  show_in_window(*screen);
  // Taken after the copy to the window, so that is counted too.
  last_load = {batch::draw_calls, batch::texture_memory};
}

// Works while drawing is disabled as well, by switching the batch on for the time being. It draws
// into the copy, so a half-drawn frame stays intact, and resets blending and shader because it may
// be called inside somebody's scope.
void draw_interlude(const std::function<void()>& draw) {
  if (!running || window::minimised()) return;
  const bool was_on = std::exchange(batch::on, true);
  {
    const BlendScope blending(Blend::Normal);
    const ShaderScope shader(Shader::None);
    fit_to_window(copy);
    batch::push_target(*copy);
    batch::clear(*copy, colour::black, 1);
    // Before there is a last frame, the background stays black.
    if (last_screen && last_screen->texture)
      draw_piece(whole(*last_screen), {0, 0, game_width, game_height}, {}, 0, 0, {});
    draw();
    batch::pop_target();
  }
  show_in_window(*copy);
  window::show();
  batch::on = was_on;
}

void enable(bool on) { batch::on = on && running; }
bool enabled() { return batch::on; }
void forget_unused_pictures() {
  if (running) {
    drawing_time::settle();  // everything is drawn anew now, so nobody sees the picture change
    sheets::forget();
    batch::lose_surfaces();
    // The next use makes it again through fit_to_window.
    copy.reset();
  }
  malloc_trim(0);  // also what shaders were translated with
}
Load load() { return last_load; }
bool smooth(bool on) { return batch::set_smooth(on); }

Picture picture() {
  if (!running) return {};
  Picture picture = read(*screen);
  // Opacity left over from blending would make holes in the saved picture, so every fourth byte is
  // set to full.
  for (size_t i = 3; i < picture.rgba.size(); i += 4) picture.rgba[i] = 255;
  return picture;
}

// Gives an empty picture when the surface has been lost.
Picture picture(const Surface& surface) {
  Target* target = batch::target_of(surface);
  return running && target ? read(*target) : Picture{};
}

void write_png(const Picture& picture, const std::string& path) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = picture.width;
  image.height = picture.height;
  image.format = PNG_FORMAT_RGBA;
  // A row stride of 0 tells libpng that rows follow each other without gaps, as read() packs them.
  if (!png_image_write_to_file(&image, path.c_str(), 0, picture.rgba.data(), 0, nullptr)) {
    throw std::runtime_error("无法写入图片 " + path + "。");
  }
}
}  // namespace canvas
