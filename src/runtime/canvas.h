#pragma once
#include <array>
#include <functional>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "asset.h"
#include "box.h"
#include "colour.h"

// Drawing. Every call carries its whole style, so nothing is left over from one caller to the next; only a target, a
// blending and a shader hold for a scope. Coordinates are the room's, or the 800 x 600 screen layer's in `draw_gui`.

struct Point {
  double x = 0, y = 0;
};

struct Look {
  double xscale = 1, yscale = 1, angle = 0;
  Colour blend = colour::white;
  double alpha = 1;  // clamped to 0..1
};
void draw_sprite(Sprite sprite, double frame, double x, double y, const Look& look = {});
void draw_scenery(Sprite sprite, double frame, double x, double y, const Look& look = {});  // stands still, at its size
// Before it is first drawn in a room that never shows it larger than at half its size: a large one then comes with a
// quarter of its pixels.
void expect_small(Sprite sprite, double frame);
bool covers(Sprite sprite, double frame, double x, double y, const Box& area);  // shown there, it hides all of the area
// `part` counts from the frame's top left; x, y is where that part's top left comes, whatever the origin.
void draw_sprite_part(Sprite sprite, double frame, const Box& part, double x, double y, const Look& look = {});
void draw_sprite_tiled(Sprite sprite, double frame, double x, double y, const Box& area, const Look& look = {});

struct Shape {
  Colour colour = colour::white;
  double alpha = 1;
  double outline = 0;  // width of the line; 0: filled
};
void draw_rectangle(const Box& box, const Shape& shape = {});
void draw_rectangle_colours(const Box& box, Colour top_left, Colour top_right, Colour bottom_right, Colour bottom_left,
                            double alpha = 1);
void draw_round_rectangle(const Box& box, double radius, const Shape& shape = {});
void draw_circle(double x, double y, double radius, const Shape& shape = {});
void draw_ellipse(const Box& box, const Shape& shape = {});
void draw_triangle(double x1, double y1, double x2, double y2, double x3, double y3, const Shape& shape = {});

struct Line {
  double width = 1;
  Colour colour = colour::white;
  double alpha = 1;
};
void draw_line(double x1, double y1, double x2, double y2, const Line& line = {});
void draw_point(double x, double y, const Line& line = {});

struct Vertex {
  double x, y;
  double u = 0, v = 0;  // 0..1 over the frame's or surface's whole picture
  Colour colour = colour::white;
  double alpha = 1;
};
void draw_strip(std::span<const Vertex> vertices);  // triangle strip of plain colour
void draw_strip(Sprite sprite, double frame, std::span<const Vertex> vertices);

// Text
enum class Font : int8_t { Sans12, Sans9, Text12, Text16, Text18, Text28 };
inline constexpr Font fntSans12 = Font::Sans12, fntSans9 = Font::Sans9, fntText12 = Font::Text12,
                      fntText16 = Font::Text16, fntText18 = Font::Text18, fntText28 = Font::Text28;
enum class Align : int8_t { Left, Centre, Right, Top = Left, Middle = Centre, Bottom = Right };

struct TextLook {
  Font font = fntSans12;
  Colour colour = colour::white;
  double alpha = 1;
  Align align = Align::Left, valign = Align::Top;
  double xscale = 1, yscale = 1, angle = 0;
  double outline = 0;  // width; 0: none
  Colour outline_colour = colour::black;
  double line_height = 0;  // 0: the font's own
};
void draw_text(double x, double y, std::string_view text, const TextLook& look = {});  // "\n" breaks lines
double text_width(std::string_view text, Font font = fntSans12);
double text_height(std::string_view text, Font font = fntSans12);

// An off-screen picture, drawn into and drawn like a sprite. It is lost with the room, or when it was drawn into while
// nobody looked: `exists` turns false, and its owner makes a new one. Its content is clear when made.
class Surface {
 public:
  Surface() = default;
  // Soft: what it is for has no sharp edges, so that it needs no more pixels than the game has, however large the
  // window.
  Surface(int width, int height, bool soft = false);
  Surface(Surface&& other) noexcept;
  Surface& operator=(Surface&& other) noexcept;
  ~Surface();
  bool exists() const;
  int width() const;
  int height() const;
  int handle() const { return handle_; }

 private:
  int handle_ = 0;
};
void draw_surface(const Surface& surface, double x, double y, const Look& look = {});
void draw_surface_part(const Surface& surface, const Box& part, double x, double y, const Look& look = {});
void draw_strip(const Surface& surface, std::span<const Vertex> vertices);

// While it lives, drawing goes into the surface, in the surface's own coordinates. Can be nested, in any phase.
class DrawInto {
 public:
  explicit DrawInto(const Surface& surface);
  ~DrawInto();
  DrawInto(const DrawInto&) = delete;
};
void clear(Colour colour, double alpha);  // the present target

enum class Blend : int8_t {
  Normal,
  AddOpacity,  // colours as normal, opacities added
  Add,         // light: colour times opacity is added
  Subtract,    // takes the source's opacity from what is there, which keeps its colours: masks
  OneOne,      // colour and opacity added as they are: shadows
  Cut,         // keeps (1 - source colour) of what is there: lights cut out of the dark
  Invert,      // white turns what is there into its negative, black leaves it
};
class BlendScope {
 public:
  explicit BlendScope(Blend blend);
  ~BlendScope();
  BlendScope(const BlendScope&) = delete;

 private:
  Blend before_;
};

enum class Shader : int8_t {
  None,
  Brighten,
  CommandBlock,
  Electric,
  Enemy,
  Expand,
  Opaque,
  Outline,
  PureColor,
  Snowscreen
};
inline constexpr Shader shdrBrighten = Shader::Brighten, shdrCommandBlock = Shader::CommandBlock,
                        shdrElectric = Shader::Electric, shdrEnemy = Shader::Enemy, shdrExpand = Shader::Expand,
                        shdrOpaque = Shader::Opaque, shdrOutline = Shader::Outline, shdrPureColor = Shader::PureColor,
                        shdrSnowscreen = Shader::Snowscreen;
// `values`: the shader's numbers in the order of their declaration in shaders.cpp, eight at the most.
class ShaderScope {
 public:
  explicit ShaderScope(Shader shader, std::span<const double> values = {});
  ShaderScope(Shader shader, std::initializer_list<double> values)
      : ShaderScope(shader, std::span(values.begin(), values.size())) {}
  ~ShaderScope();
  ShaderScope(const ShaderScope&) = delete;

 private:
  Shader before_;
  std::array<float, 8> values_before_;
};

// What this frame shows so far, drawn once more over itself: through a shader.
void draw_screen_again();

// For the frame loop, the mouse and the stage.
struct View;
namespace canvas {
void start(const std::string& asset_folder);  // needs the window's OpenGL context; throws with one clear sentence
void stop();
void begin_frame();
void use_view(const View& view);  // room coordinates
void use_screen();                // the 800 x 600 layer over it
Point window_to_screen(double x, double y);
Point screen_to_window(double x, double y);
void end_frame();
// For message boxes, in any phase: draws over the last whole frame and shows that, leaving the present one as it is.
void draw_interlude(const std::function<void()>& draw);
void enable(bool on);           // off: calls cost next to nothing and draw nothing (the stage's fast runs)
bool enabled();                 // false: nobody looks, so whoever draws much may leave it out
void forget_unused_pictures();  // when a room has been left
struct Picture {
  int width = 0, height = 0;
  std::vector<unsigned char> rgba;
};
Picture picture();  // what the player sees now, as large as it is drawn
Picture picture(const Surface& surface);
void write_png(const Picture& picture, const std::string& path);
struct Load {
  int draw_calls = 0;
  size_t graphics_memory = 0;
};
Load load();           // of the last frame
bool smooth(bool on);  // filtering of scaled pictures; gives what it was
}  // namespace canvas
