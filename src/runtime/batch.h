#pragma once
#include <epoxy/gl.h>

#include <array>
#include <cstdint>
#include <span>
#include <utility>
#include <vector>

#include "canvas.h"
#include "touched.h"

// Under the canvas: everything drawn becomes triangles, gathered for each target until something must be seen. What
// shares texture, blending and shader goes to the graphics card in one call.

// From drawing coordinates to a target's pixels.
struct Transform {
  double xx = 1, xy = 0, yx = 0, yy = 1, x = 0, y = 0;
  Point apply(double px, double py) const { return {xx * px + xy * py + x, yx * px + yy * py + y}; }
};

// What triangles show: a part of a texture, outside of which nothing is seen. Texture 0: plain colour.
struct Source {
  GLuint texture = 0;
  int left = 0, top = 0, right = 0, bottom = 0;
  bool opaque = false;
};

struct Corner {
  double x, y;
  double u = 0, v = 0;  // in the texture's pixels
  Colour colour;
  double alpha = 1;
};

struct Target {
  Target(int width, int height, double scale);
  ~Target();
  Target(const Target&) = delete;
  void lose();  // what it holds, and the memory for it

  int width, height;  // in the game's pixels
  double scale;       // the target's own pixels to one of the game
  int pixel_width, pixel_height;
  Transform transform;
  GLuint texture = 0, frame_buffer = 0;  // made when first needed
  bool is_window = false;                // these are the window's own
  bool is_shown = false;                 // triangles that wait elsewhere may show this target
  Touched touched;                       // all else is clear
  bool missed = false;                   // lost, or not drawn into while drawing was off

  // How waiting triangles are drawn. Those that need nothing else go in one call.
  struct State {
    GLuint texture = 0;
    Blend blend = Blend::Normal;
    Shader shader = Shader::None;
    std::array<float, 8> values{};
    bool smooth = true;
    bool covers = false;  // what lies below need not be read
    bool veils = false;   // plain colour over so much that no texture shall be read for it
    bool operator==(const State&) const = default;
  };
  struct Packed {
    float x, y, u, v;
    std::array<uint8_t, 4> colour, wash;
    std::array<uint16_t, 4> bounds;
    uint8_t plain, light, halvings, washed_as_light;
  };
  State state;
  std::vector<Packed> corners;
  std::vector<uint32_t> triangles;
  bool only_tinted = false;  // all that waits is pictures in a tint or as light
  bool clearing = false;
  std::array<float, 4> clear_colour{};
};

namespace batch {
void start();
void stop();
inline bool on = false;           // off: nothing is drawn
Target& target();                 // the present one
void set_screen(Target& screen);  // below all others
GLuint make_texture(int width, int height, int half_sizes = 0);
Target* target_of(const Surface& surface);  // none: it is gone
void lose_surfaces();                       // their owners make new ones when they need them
void push_target(Target& target);
void pop_target();
void add(const Source& source, std::span<const Corner> corners, std::span<const uint16_t> triangles);
void add_quad(const Source& source, const std::array<Corner, 4>& corners);  // in the order of a strip
void add_strip(const Source& source, std::span<const Corner> corners);
void clear(Target& target, Colour colour, double alpha);
void finish(Target& target);        // its triangles are drawn, so that it can be shown or read
void finish_all();                  // before a texture changes that waiting triangles may show
void finish_shown(Target& target);  // before its picture changes: draws what shows it as it is

Blend set_blend(Blend blend);  // gives the one before
struct Effect {
  Shader shader = Shader::None;
  std::array<float, 8> values{};
};
Effect set_effect(const Effect& effect);
const Effect& effect();
bool set_smooth(bool smooth);

inline double surface_scale = 1;  // of surfaces: as sharp as the window
inline int draw_calls = 0;
inline size_t texture_memory = 0;
inline double seconds = 0;  // for shaders that move
}  // namespace batch
