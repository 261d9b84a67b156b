/*
 * Makes the OpenGL programs for drawing, and works out as a Wash those shaders that only change
 * colours. All shaders for which is_wash holds share one plain program, which applies the wash
 * that comes with each corner; the others have a pixel source of their own. Each program joins
 * corner_source, pixel_start and one such source. It is compiled when program or tinting_program
 * first asks for it and kept until forget_programs, so these calls need a current OpenGL context.
 */
#include "shaders.h"

#include <stdexcept>

namespace {
// What a shader's numbers are:
//   Brighten     red, green, blue, strength: 0 to 1 each
//   Enemy        strengths of red (hurt), green (star shard), blue (slowed), magenta (charmed): 0 to 1 each
//   Expand       amount -1 to 1, then width, height, centre x, centre y of the picture
//   PureColor    red, green, blue: 0 to 255 each
//   Snowscreen   width and height of the screen, seed 0 to 1.25
// The others have none.

uint8_t byte(double share) { return uint8_t(std::clamp(share, 0.0, 1.0) * 255 + 0.5); }

// Lays the four colours over the picture one after another, each covering what is there by its own
// strength. `kept` is what remains of the picture, the product of all that the layers let through.
// Red at 1 gives {1, 0.5, 0.35} and keeps nothing; green at 0.5 on top has strength 0.6 and takes
// the red channel from 1 to 0.58.
Wash monster_tint(std::span<const float> strengths) {
  // A blow makes warm, not bloody: it shows on everybody who lies down.
  constexpr double colours[4][3] = {{1, 0.5, 0.35}, {0.3, 1, 0.25}, {0.25, 0.5, 1}, {1, 0.25, 1}};
  // Above 1, so that full colour comes early: from about 0.91 for red and 0.83 for the others. The
  // clamp cuts off the rest.
  constexpr double force[4] = {1.1, 1.2, 1.2, 1.2};
  double kept = 1, added[3] = {};
  for (int i = 0; i < 4; ++i) {
    const double strength = std::clamp(force[i] * strengths[i], 0.0, 1.0);
    kept *= 1 - strength;
    for (int channel = 0; channel < 3; ++channel) {
      added[channel] += (colours[i][channel] - added[channel]) * strength;
    }
  }
  return {{byte(added[0]), byte(added[1]), byte(added[2]), byte(kept)}, true};
}

// Turns pixels of the target into OpenGL's -1 to 1. The limits lie half a texel inside the bounds,
// so that smooth sampling at the rim takes in no neighbour; the max keeps the lower limit from
// passing the upper one when the bounds are empty.
constexpr const char* corner_source = R"(#version 330 core
layout(location = 0) in vec4 place;   // where on the target, where in the texture: pixels
layout(location = 1) in vec4 colour;
layout(location = 2) in vec4 wash;
layout(location = 3) in vec4 bounds;
layout(location = 4) in vec4 kind;    // plain colour; light; which half size of the texture; washed as by light
uniform vec2 target_size;
out vec2 spot;
out vec4 tint;
flat out vec4 laid_over;
flat out vec4 limits;
flat out vec4 sort;
void main() {
  gl_Position = vec4(place.xy / target_size * 2 - 1, 0, 1);
  spot = place.zw;
  tint = colour;
  laid_over = wash;
  limits = vec4(bounds.xy + 0.5, max(bounds.zw, bounds.xy + 1) - 0.5);
  sort = kind;
})";

// `texel` never shows a neighbour on the sheet. A picture shown at half its size comes out exactly averaged.
constexpr const char* pixel_start = R"(
uniform sampler2D picture;
uniform float values[8];
uniform float seconds;
uniform float density;
in vec2 spot;
in vec4 tint;
flat in vec4 laid_over;
flat in vec4 limits;
flat in vec4 sort;
out vec4 pixel;
vec4 texel(vec2 at) {
#ifdef PLAIN
  return vec4(1);
#else
  vec2 share = clamp(at, limits.xy, limits.zw) / vec2(textureSize(picture, 0));
  return mix(textureLod(picture, share, sort.z), vec4(1), sort.x);
#endif
}
float noise(vec2 at) { return fract(sin(dot(at, vec2(12.9898, 78.233))) * 43758.5453); }
void show(vec3 colour, float opacity) { pixel = vec4(colour, opacity * (1 - sort.y)) * tint.a; }
)";

// sort.w chooses how the wash is added: at 0 evenly, by the picture's alpha; at 1 by its brightest
// channel, so that dark parts stay dark. Either way nothing is added where the picture is fully
// transparent.
constexpr const char* plain_source = R"(
void main() {
  vec4 here = texel(spot);
  float lit = mix(here.a, max(here.r, max(here.g, here.b)), sort.w);
  show(here.rgb * tint.rgb * laid_over.a + laid_over.rgb * lit, here.a);
})";

// What most pictures need, in three quarters of the time. They keep to themselves on a sheet, since each has a rim.
constexpr const char* tinted_source = R"(
void main() {
  vec4 here = textureLod(picture, spot / vec2(textureSize(picture, 0)), sort.z);
  pixel = here * vec4(tint.rgb, 1 - sort.y) * tint.a;
})";

// Each column of 8 texel cells has its own speed, 2 to 6 cells a second, taken from its x alone so
// that the column moves as one. The last min keeps every channel at or below alpha, as
// premultiplied colours need.
constexpr const char* command_block_source = R"(
void main() {
  vec4 here = texel(spot);
  float light = dot(here.rgb, vec3(0.35, 0.5, 0.15));
  vec3 colour = mix(here.rgb * vec3(1.0, 0.72, 0.5), vec3(1.0, 0.62, 0.34) * light, 0.65);
  vec2 grain = floor(spot / 3);
  colour *= 0.94 + 0.12 * noise(grain);
  vec2 cell = floor(vec2(spot.x / 8, spot.y / 8));                    // code that runs down in columns
  float run = noise(vec2(cell.x, floor(cell.y - seconds * (2 + 4 * noise(cell.xx)))));
  vec2 inside = abs(fract(spot / 8) - 0.5);
  if (run > 0.8 && max(inside.x, inside.y) < 0.3) colour += vec3(0.35, 0.3, 0.18) * here.a;
  show(min(colour, here.aaa) * tint.rgb, here.a);
})";

// `edge` compares a texel's alpha with the average of four that lie 3 texels away. It is 0 deep
// inside, and with one of the four transparent (1 - 0.75) * 2.5 = 0.625.
constexpr const char* electric_source = R"(
void main() {
  vec4 here = texel(spot);
  float around = (texel(spot + vec2(3, 0)).a + texel(spot - vec2(3, 0)).a + texel(spot + vec2(0, 3)).a +
                  texel(spot - vec2(0, 3)).a) / 4;
  float flicker = noise(vec2(floor(seconds * 15), 1));
  float band = 0.5 + 0.5 * sin(spot.y * 0.12 + seconds * 25 + flicker * 6);
  vec3 cold = here.rgb * mix(vec3(0.62, 0.6, 1.0), vec3(0.8, 0.92, 1.0), band);
  float edge = clamp((here.a - around) * 2.5, 0, 1);
  vec3 colour = cold * (0.8 + 0.4 * flicker) + vec3(0.75, 0.8, 1.0) * edge;
  show(min(colour, here.aaa) * tint.rgb, here.a);
})";

constexpr const char* opaque_source = R"(
void main() {
  float seen = step(0.1, texel(spot).a);
  show(tint.rgb * seen, seen);
})";

// Takes the highest alpha among twelve points on a circle, 30 degrees apart. Ink fills only what
// this adds to the picture's own alpha, so it shows around the picture and through its soft rim,
// not over it.
constexpr const char* outline_source = R"(
void main() {
  vec4 here = texel(spot);
  float shape = here.a;
  for (int i = 0; i < 12; ++i) {
    float turn = float(i) * 0.5235988;
    shape = max(shape, texel(spot + vec2(cos(turn), sin(turn)) * 1.5 * density).a);
  }
  const vec3 ink = vec3(0.169, 0.141, 0.188);
  show(here.rgb * tint.rgb + ink * (shape - here.a), shape);
})";

// The spot is divided by the size of the whole texture, so the picture must fill its texture for
// the grains to come out 2 by 2 pixels of the screen.
constexpr const char* snowscreen_source = R"(
void main() {
  vec4 here = texel(spot);
  vec2 size = max(vec2(values[0], values[1]), vec2(1));
  vec2 at = floor(spot / vec2(textureSize(picture, 0)) * size / vec2(2.0, 2.0));
  float snow = noise(at + vec2(values[2] * 91.7, values[2] * 37.3));
  float line = 0.85 + 0.15 * noise(vec2(floor(at.y / 3), values[2]));
  float light = dot(here.rgb, vec3(0.3, 0.59, 0.11));
  show(vec3(mix(snow * line, light, 0.22)) * here.a, here.a);
})";

// Washes end in the default. A shader with a source of its own needs a case here and must stay out
// of is_wash, or program would give it the plain one.
const char* pixel_source(Shader shader) {
  switch (shader) {
    case Shader::CommandBlock: return command_block_source;
    case Shader::Electric: return electric_source;
    case Shader::Opaque: return opaque_source;
    case Shader::Outline: return outline_source;
    case Shader::Snowscreen: return snowscreen_source;
    default: return plain_source;
  }
}

GLuint compile(GLenum kind, std::initializer_list<const char*> sources) {
  const GLuint shader = glCreateShader(kind);
  glShaderSource(shader, int(sources.size()), sources.begin(), nullptr);
  glCompileShader(shader);
  GLint good = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
  if (!good) {
    char log[2000] = "";
    glGetShaderInfoLog(shader, sizeof log, nullptr, log);
    throw std::runtime_error(std::string("显卡驱动无法编译游戏的着色器，请更新显卡驱动。\n") + log);
  }
  return shader;
}

// What it was linked from goes at once: a driver may keep a megabyte for each.
GLuint link(std::initializer_list<GLuint> shaders) {
  const GLuint program = glCreateProgram();
  for (const GLuint shader : shaders) glAttachShader(program, shader);
  glLinkProgram(program);
  for (const GLuint shader : shaders) {
    // Must follow the linking. Without the detaching, glDeleteShader would only mark the shader,
    // which would live as long as the program.
    glDetachShader(program, shader);
    glDeleteShader(shader);
  }
  return program;
}

// First by textured or not, then by shader; place 0 serves all washes. Any other shader's number
// must be below 10.
std::array<std::array<Program, 10>, 2> programs;
Program tinting;
}  // namespace

bool is_wash(Shader shader) {
  return shader == Shader::None || shader == Shader::Brighten || shader == Shader::Enemy ||
         shader == Shader::PureColor || shader == Shader::Expand;
}

// PureColor keeps nothing of the picture, Brighten keeps it whole and adds to it: 1, 0.5, 0 at
// strength 0.5 adds 128, 64, 0. None and Expand get the default wash, which changes nothing. The
// values aren't counted here: Brighten and Enemy read four, PureColor three.
Wash make_wash(Shader shader, std::span<const float> v) {
  switch (shader) {
    case Shader::Enemy: return monster_tint(v);
    case Shader::PureColor: return {{byte(v[0] / 255), byte(v[1] / 255), byte(v[2] / 255), 0}};
    case Shader::Brighten: return {{byte(v[0] * v[3]), byte(v[1] * v[3]), byte(v[2] * v[3]), 255}};
    default: return {};
  }
}

// The middle moves most, the rim of the picture hardly.
Point expand(std::span<const float> v, double x, double y) {
  const double across = x - v[3], down = y - v[4];
  // 0 at the centre, 1 at the middle of a side, about 1.41 in a corner. The max prevents a
  // division by zero for a picture without size.
  const double far = std::hypot(across / std::max(v[1] / 2, 1.0f), down / std::max(v[2] / 2, 1.0f));
  // With amount 1 distances grow by 1.25 near the centre, 1.125 at the middle of a side and 1.0625
  // in a corner.
  const double grow = 1 + 0.25 * v[0] * std::max(0.25, 1 - far * far / 2);
  return {v[3] + across * grow, v[4] + down * grow};
}

// `kind` must come first, since GLSL wants #version before all else. A uniform that the source
// doesn't use gets place -1, which OpenGL ignores when it is set.
static Program make_program(const char* kind, const char* source) {
  const GLuint id =
      link({compile(GL_VERTEX_SHADER, {corner_source}), compile(GL_FRAGMENT_SHADER, {kind, pixel_start, source})});
  auto place = [id](const char* name) { return glGetUniformLocation(id, name); };
  return {id, place("target_size"), place("values"), place("seconds"), place("density")};
}

const Program& program(Shader shader, bool textured) {
  // A reference into the table, so that the new program is stored there. An id of 0 means not made
  // yet, as OpenGL gives no program that number.
  Program& found = programs[textured][is_wash(shader) ? 0 : size_t(shader)];
  const char* kind = textured ? "#version 330 core\n" : "#version 330 core\n#define PLAIN\n";
  if (!found.id) found = make_program(kind, pixel_source(shader));
  return found;
}

const Program& tinting_program() {
  if (!tinting.id) tinting = make_program("#version 330 core\n", tinted_source);
  return tinting;
}

// Only empties the tables, without a call to OpenGL. References handed out before now show an
// empty Program until it is made again.
void forget_programs() {
  programs = {};
  tinting = {};
}
