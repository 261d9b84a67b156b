#include "warm_up.h"

#include <malloc.h>

#include "drawing_time.h"
#include "glyphs.h"
#include "sheets.h"

namespace {
enum class Kind { Plain, Sheet, Alone, Layer, Scene, Fitting };  // `Alone`: too high or wide for a sheet

struct Combination {
  Kind kind;
  Blend blend = Blend::Normal;
  Shader shader = Shader::None;
};
using enum Kind;
constexpr Combination combinations[] = {
    // all that the game draws with, the most common first
    {Sheet},
    {Plain},
    {Layer},
    {Scene},
    {Alone},
    {Fitting},  // a layer whose every pixel falls on one of the screen's
    {Sheet, Blend::Normal, Shader::PureColor},
    {Sheet, Blend::OneOne},
    {Layer, Blend::Cut},
    {Fitting, Blend::Cut, Shader::PureColor},
    {Layer, Blend::OneOne},
    {Sheet, Blend::Subtract},
    {Plain, Blend::Subtract},
    {Layer, Blend::Subtract},
    {Plain, Blend::Invert},
    {Sheet, Blend::Normal, Shader::Electric},
    {Sheet, Blend::Normal, Shader::CommandBlock},
    {Layer, Blend::Normal, Shader::Snowscreen},
    {Layer, Blend::Normal, Shader::Outline},
};
size_t next = 0;

void draw_with(const Combination& combination) {
  constexpr int side = 12;  // no power of two, as little else but sheets
  Target layer(side, side, 1), onto(side, side, 1);
  batch::clear(layer, colour::black, 1);
  batch::finish(layer);
  Source source{0, 0, 0, side, side, combination.kind == Scene};
  if (combination.kind == Sheet) source = sheets::put({side, side, std::vector<uint32_t>(side * side)});
  const double texels = combination.kind == Fitting ? side : 0;
  if (combination.kind >= Layer) source.texture = layer.texture;

  if (combination.kind == Alone) source.texture = batch::make_texture(side, side, 2);

  const BlendScope blend(combination.blend);
  const ShaderScope shader(combination.shader);
  batch::clear(onto, colour::black, 1);
  batch::push_target(onto);
  batch::add_quad(source, {Corner{0, 0}, {side, 0, texels}, {0, side, 0, texels}, {side, side, texels, texels}});
  batch::pop_target();
  batch::finish(onto);
  if (combination.kind == Alone) glDeleteTextures(1, &source.texture);
}
}  // namespace

bool warm_up_one_more() {
  if (next == std::size(combinations)) return glyphs::open_one_more() || drawing_time::take();
  draw_with(combinations[next++]);
  if (next == std::size(combinations)) {  // what the driver knows of the language takes it six megabytes
    if (epoxy_gl_version() >= 41 || epoxy_has_gl_extension("GL_ARB_ES2_compatibility")) glReleaseShaderCompiler();
    malloc_trim(0);
  }
  return true;
}
