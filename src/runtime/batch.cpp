/*
 * Gathers triangles for each target and hands them to OpenGL as late as it can. add() turns
 * corners into pixels of the topmost target and lets them wait there; a change of state, or a call
 * that needs the picture, leads to finish(), which makes the frame buffer if there is none, clears
 * and draws. Blending, smoothing and effect are shared settings that add() reads, so they must be
 * set before it. start() and set_screen() have to come before any drawing, and before a target's
 * picture changes, finish_shown() draws the triangles elsewhere that still show the old one.
 */
#include "batch.h"

#include <cstddef>
#include <cstring>

#include "shaders.h"

namespace {
std::vector<Target*>& all_targets() {
  static auto* targets = new std::vector<Target*>;  // outlives the surfaces in globals
  return *targets;
}

// The bottom entry is the screen, the last one takes what is drawn. draw_waiting() compares with
// the bottom to learn whether it draws on the screen.
std::vector<Target*> stack;
Blend blend = Blend::Normal;
bool smooth = true;
batch::Effect present_effect;
Wash wash;
// True while the present shader is a wash. A wash travels in each corner instead of in the state,
// so pictures with different washes can still share a call.
bool washes = true;

GLuint vertex_array, corner_buffer, triangle_buffer, sharp_sampler;

struct Factors {
  GLenum source, target, source_alpha, target_alpha;
};
// For colours that have their opacity multiplied in.
Factors factors(Blend blend, bool on_screen) {
  constexpr Factors over{GL_ONE, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA};
  constexpr Factors sum{GL_ONE, GL_ONE, GL_ONE, GL_ONE};
  switch (blend) {
    case Blend::Normal:
    case Blend::Add: return over;  // light has no opacity of its own, so that it covers nothing
    case Blend::AddOpacity: return on_screen ? over : sum;  // the screen is opaque already
    case Blend::OneOne: return sum;
    // The source only takes away: with an opacity of 0.25 it leaves 0.75 of the target's colour
    // and opacity. Cut does so for each colour channel by itself.
    case Blend::Subtract: return {GL_ZERO, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE_MINUS_SRC_ALPHA};
    case Blend::Cut: return {GL_ZERO, GL_ONE_MINUS_SRC_COLOR, GL_ZERO, GL_ONE_MINUS_SRC_ALPHA};
    // White at full opacity turns a target colour of 0.3 into 1 - 0.3 = 0.7. The target's opacity
    // stays as it was.
    case Blend::Invert: return {GL_ONE_MINUS_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE};
  }
  return over;
}

// New texture memory holds anything at all, so it is cleared to transparent at once. This leaves
// another clear colour and binding behind, which is why finish() sets its own afterwards.
void make_frame_buffer(Target& target) {
  target.texture = batch::make_texture(target.pixel_width, target.pixel_height);
  glGenFramebuffers(1, &target.frame_buffer);
  glBindFramebuffer(GL_FRAMEBUFFER, target.frame_buffer);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, target.texture, 0);
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT);
  batch::texture_memory += size_t(target.pixel_width) * target.pixel_height * 4;
}

// Without a graphics card the driver draws beside the game, pass after pass, and keeps what each showed until a later
// one takes its place. Were it let far ahead once, it would keep pictures of rooms that were left long ago.
std::array<GLsync, 2> passes{};
size_t next_pass = 0;
Target* last_drawn = nullptr;

void begin_pass(Target& target) {
  // Several draws in a row into one target count as a single pass; only a change of target places
  // a fence.
  if (std::exchange(last_drawn, &target) == &target) return;
  // The two fences are used in turn, so this one was placed two passes ago. Waiting for it, for a
  // second at most, keeps the driver from falling further behind; an empty slot is 0, which
  // glDeleteSync ignores.
  GLsync& oldest = passes[next_pass++ % passes.size()];
  constexpr GLuint64 a_second = 1'000'000'000;
  if (oldest) glClientWaitSync(oldest, GL_SYNC_FLUSH_COMMANDS_BIT, a_second);
  glDeleteSync(oldest);
  oldest = glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0);
}

void draw_waiting(Target& target) {
  const Target::State& state = target.state;
  const Program& shader = target.only_tinted ? tinting_program() : program(state.shader, state.texture != 0);
  glUseProgram(shader.id);
  glUniform2f(shader.target_size, float(target.pixel_width), float(target.pixel_height));
  glUniform1fv(shader.values, 8, state.values.data());
  glUniform1f(shader.seconds, float(batch::seconds));
  glUniform1f(shader.density, float(target.scale));
  // A picture that covers everything below gives the same result without blending, and the card
  // needn't read the target.
  state.covers ? glDisable(GL_BLEND) : glEnable(GL_BLEND);
  const Factors f = factors(state.blend, &target == stack.front());
  glBlendFuncSeparate(f.source, f.target, f.source_alpha, f.target_alpha);
  glBindTexture(GL_TEXTURE_2D, state.texture);
  // Sampler 0 leaves the filter to the texture's own settings; sharp_sampler overrides them with
  // the nearest texel.
  glBindSampler(0, state.smooth ? 0 : sharp_sampler);
  // Both buffers are still bound from start(), along with the layout of the corners, so new
  // contents are all that a draw has to supply.
  glBufferData(GL_ARRAY_BUFFER, target.corners.size() * sizeof(Target::Packed), target.corners.data(), GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, target.triangles.size() * 4, target.triangles.data(), GL_STREAM_DRAW);
  glDrawElements(GL_TRIANGLES, int(target.triangles.size()), GL_UNSIGNED_INT, nullptr);
  ++batch::draw_calls;
  target.corners.clear();
  target.triangles.clear();
}

// Which half size of the texture fits: one that has from 1.4 to 2.8 texels a pixel. Left to the shader, every pixel
// would find it out anew, which costs a processor a quarter of its drawing.
uint8_t find_halvings(std::span<const Target::Packed> corners) {
  // Three corners are enough, as the picture is taken to be stretched evenly. With 300 texels over
  // 100 pixels each way, area is 10,000 and texels 30,000: 3 a pixel, so the first half size is
  // chosen and 1.5 remain. Comparing with multiples of the area avoids a division by 0 for flat
  // triangles, which get 2.
  const auto &a = corners[0], &b = corners[1], &c = corners[2];
  const float x1 = b.x - a.x, y1 = b.y - a.y, x2 = c.x - a.x, y2 = c.y - a.y, area = std::abs(x1 * y2 - x2 * y1);
  float texels = 0;  // from one pixel to the next, times the area
  for (const auto& [t1, t2] : {std::pair{b.u - a.u, c.u - a.u}, {b.v - a.v, c.v - a.v}})
    texels = std::max({texels, std::abs(t1 * y2 - t2 * y1), std::abs(t2 * x1 - t1 * x2)});
  return texels < 2.828f * area ? 0 : texels < 5.657f * area ? 1 : 2;
}

// Adding 0.5 rounds to the nearest: 0.5 becomes 128. Shares outside 0 to 1 are cut off first, as
// they would not fit a byte.
uint8_t byte(double share) { return uint8_t(std::clamp(share, 0.0, 1.0) * 255 + 0.5); }
}  // namespace

// The small amount taken off before rounding up absorbs errors of multiplication: 100 * 1.1 comes
// out a trifle above 110 and would otherwise give 111 pixels. The texture itself waits for the
// first finish().
Target::Target(int width, int height, double scale)
    : width(width),
      height(height),
      scale(scale),
      pixel_width(std::max(1, int(std::ceil(width * scale - 1e-6)))),
      pixel_height(std::max(1, int(std::ceil(height * scale - 1e-6)))),
      transform{scale, 0, 0, scale, 0, 0},
      touched(pixel_width, pixel_height) {
  all_targets().push_back(this);
}

Target::~Target() {
  std::erase(all_targets(), this);
  lose();
}

// Waiting triangles are dropped undrawn. Those of other targets that show this one are drawn
// before the texture goes, since they would have nothing to show later. After stop() vertex_array
// is 0 and no OpenGL call is made.
void Target::lose() {
  corners.clear();
  triangles.clear();
  touched.set_all(false);
  clearing = false;
  missed = true;
  if (!texture || !vertex_array) return;
  batch::finish_shown(*this);
  glDeleteFramebuffers(1, &frame_buffer);
  glDeleteTextures(1, &texture);
  frame_buffer = texture = 0;
  batch::texture_memory -= size_t(pixel_width) * pixel_height * 4;
}

namespace batch {
void start() {
  glGenVertexArrays(1, &vertex_array);
  glBindVertexArray(vertex_array);
  glGenBuffers(1, &corner_buffer);
  glGenBuffers(1, &triangle_buffer);
  glBindBuffer(GL_ARRAY_BUFFER, corner_buffer);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, triangle_buffer);
  // With share set, bytes from 0 to 255 reach the shader as 0 to 1; otherwise they arrive as plain
  // numbers.
  auto attribute = [](GLuint place, int size, GLenum type, bool share, size_t offset) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, size, type, share, sizeof(Target::Packed), reinterpret_cast<void*>(offset));
  };
  attribute(0, 4, GL_FLOAT, false, offsetof(Target::Packed, x));
  attribute(1, 4, GL_UNSIGNED_BYTE, true, offsetof(Target::Packed, colour));
  attribute(2, 4, GL_UNSIGNED_BYTE, true, offsetof(Target::Packed, wash));
  attribute(3, 4, GL_UNSIGNED_SHORT, false, offsetof(Target::Packed, bounds));
  // Four bytes are read from plain onwards, so plain, light, halvings and washed_as_light must
  // stay next to each other in Packed.
  attribute(4, 4, GL_UNSIGNED_BYTE, false, offsetof(Target::Packed, plain));
  glGenSamplers(1, &sharp_sampler);
  for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
    glSamplerParameteri(sharp_sampler, filter, GL_NEAREST);
  for (const GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
    glSamplerParameteri(sharp_sampler, side, GL_CLAMP_TO_EDGE);
  // Rows of pixels follow each other without padding; by default OpenGL expects each to start at a
  // multiple of 4 bytes.
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
}

// Nothing is deleted here, only forgotten. Targets may live on: with their handles at 0 they get
// new textures once start() has run again, and set_screen() must then fill the stack anew.
void stop() {
  for (Target* target : all_targets()) {  // the window takes their textures with it
    target->texture = target->frame_buffer = 0;
    target->corners.clear();
    target->triangles.clear();
  }
  forget_programs();
  passes = {};
  last_drawn = nullptr;
  texture_memory = 0;
  vertex_array = 0;
  stack.clear();
}

GLuint make_texture(int width, int height, int half_sizes) {
  GLuint texture;
  glGenTextures(1, &texture);
  glBindTexture(GL_TEXTURE_2D, texture);
  // Told before the sizes: else drivers make room for half sizes first, and then move everything.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, half_sizes);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, half_sizes ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
  for (const GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
    glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
  // Each level halves the one before: 64 by 32 is followed by 32 by 16. Only memory is set aside;
  // the caller fills it, and the texture is left bound for that.
  for (int level = 0; level <= half_sizes; ++level) {
    glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, width >> level, height >> level, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 nullptr);
  }
  return texture;
}

Target& target() { return *stack.back(); }
void set_screen(Target& screen) {
  // The first call makes the bottom entry; later ones exchange it and leave pushed targets above
  // it alone.
  if (stack.empty()) stack.push_back(&screen);
  stack.front() = &screen;
}
void push_target(Target& target) { stack.push_back(&target); }
void pop_target() { stack.pop_back(); }

void finish(Target& target) {
  const bool ready = target.texture || target.is_window;
  // A target without a texture goes on even with nothing to draw, so that it can be shown as an
  // empty picture. The window needs none made.
  if (!target.clearing && target.corners.empty() && ready) return;
  begin_pass(target);
  if (!ready) make_frame_buffer(target);
  glBindFramebuffer(GL_FRAMEBUFFER, target.frame_buffer);
  glViewport(0, 0, target.pixel_width, target.pixel_height);
  // The clearing comes first because clear() threw away what waited then: triangles here now were
  // added after it.
  if (target.clearing) {
    const auto& [red, green, blue, alpha] = target.clear_colour;
    glClearColor(red, green, blue, alpha);
    glClear(GL_COLOR_BUFFER_BIT);
    target.clearing = false;
  }
  if (!target.corners.empty()) draw_waiting(target);
}

void finish_all() {
  for (Target* target : all_targets()) {
    // A target that merely waits to be cleared shows no texture, so it can go on waiting.
    if (!target->corners.empty()) finish(*target);
  }
}

void finish_shown(Target& target) {
  // The flag spares a walk through all targets when no triangles can be waiting to show this one.
  if (!target.is_shown) return;
  target.is_shown = false;
  for (Target* other : all_targets()) {
    if (!other->corners.empty() && other->state.texture == target.texture) finish(*other);
  }
}

// Only noted down, and done by finish(). Waiting triangles can go, since the clearing would wipe
// them out anyway.
void clear(Target& target, Colour colour, double alpha) {
  finish_shown(target);
  target.corners.clear();
  target.triangles.clear();
  target.clearing = true;
  target.missed = false;
  target.touched.set_all(alpha > 0);
  const float a = float(std::clamp(alpha, 0.0, 1.0));
  // Opacity is multiplied in, as factors() expects: red 255 at an alpha of 0.5 is stored as 0.5.
  target.clear_colour = {colour.red / 255.0f * a, colour.green / 255.0f * a, colour.blue / 255.0f * a, a};
}

static bool is_large(const Target& target, std::span<const Corner> corners) {
  if (corners.size() != 4) return false;
  // Corners 0 and 3 lie opposite each other in the order of a strip. A quad of 200 by 200 pixels
  // is just not large, one of 201 by 200 is.
  const Point a = target.transform.apply(corners[0].x, corners[0].y);
  const Point b = target.transform.apply(corners[3].x, corners[3].y);
  return std::abs((b.x - a.x) * (b.y - a.y)) > 40'000;
}

// A layer or scene whose every pixel falls on one of the target's: there is nothing to smooth.
static bool fits_pixels(const Target& target, const Source& source, std::span<const Corner> corners) {
  if (!source.texture || source.left || source.top || corners.size() != 4) return false;
  const auto whole = [](double value) { return std::abs(value - std::round(value)) < 1e-3; };
  const auto as_long = [](double a, double b) { return std::abs(std::abs(a) - std::abs(b)) < 1e-3; };
  std::array<Point, 4> at;
  for (size_t i = 0; i < 4; ++i) {
    at[i] = target.transform.apply(corners[i].x, corners[i].y);
    if (!whole(at[i].x) || !whole(at[i].y) || !whole(corners[i].u) || !whole(corners[i].v)) return false;
  }
  // The sides must run along the axes and be as long in pixels as in texels. Lengths are compared
  // without sign, so a mirrored picture fits too, while 200 texels over 400 pixels don't.
  return at[0].y == at[1].y && at[0].x == at[2].x && as_long(at[1].x - at[0].x, corners[1].u - corners[0].u) &&
         as_long(at[2].y - at[0].y, corners[2].v - corners[0].v);
}

void add(const Source& source, std::span<const Corner> corners, std::span<const uint16_t> triangles) {
  Target& target = *stack.back();
  const bool takes_away = blend == Blend::Subtract || blend == Blend::Cut;
  // Where nothing has been drawn there is nothing to take away, so no call is spent on it.
  if (triangles.empty() || (takes_away && !target.touched.any())) return;
  finish_shown(target);

  // Add is stored as Normal because both have the same factors; the light byte in each corner
  // tells them apart. Pictures and light can thus share a call.
  Target::State next{source.texture, blend == Blend::Add ? Blend::Normal : blend, Shader::None, {}, smooth};
  next.veils = !source.texture && is_large(target, corners);
  if (washes && fits_pixels(target, source, corners)) next.smooth = false;
  // Full opacity is needed in texture and corners alike. A shader of its own might still make
  // pixels transparent, hence the test of washes.
  next.covers = source.opaque && blend == Blend::Normal && washes &&
                std::ranges::all_of(corners, [](const Corner& corner) { return corner.alpha >= 1; });
  if (!washes) {
    next.shader = present_effect.shader;
    next.values = present_effect.values;
  }
  if (!target.corners.empty()) {
    // Plain colour goes with any texture.
    Target::State together = target.state;
    // One of the two is 0 here, so the larger is the real texture: 7 and 0 both become 7. The
    // plain byte keeps plain corners from needing it.
    if (!next.texture || !together.texture) together.texture = next.texture = std::max(next.texture, together.texture);
    // If anything else differs, what waits is drawn with its old state, and the new triangles get
    // back their own texture instead of the borrowed one.
    if (next != together) finish(target), next.texture = source.texture;
  }
  target.state = next;

  const auto first = uint32_t(target.corners.size());
  const std::array<uint16_t, 4> bounds{uint16_t(source.left), uint16_t(source.top), uint16_t(source.right),
                                       uint16_t(source.bottom)};
  Box reach{HUGE_VAL, HUGE_VAL, -HUGE_VAL, -HUGE_VAL};
  const uint8_t plain = !source.texture, light = blend == Blend::Add;
  for (const Corner& corner : corners) {
    Point at{corner.x, corner.y};
    // The expansion works in drawing coordinates, so it has to come before the transform.
    if (present_effect.shader == Shader::Expand) at = expand(present_effect.values, at.x, at.y);
    at = target.transform.apply(at.x, at.y);
    reach = {std::min(reach.left, at.x), std::min(reach.top, at.y), std::max(reach.right, at.x),
             std::max(reach.bottom, at.y)};
    target.corners.push_back(
        {.x = float(at.x),
         .y = float(at.y),
         .u = float(corner.u),
         .v = float(corner.v),
         .colour = {corner.colour.red, corner.colour.green, corner.colour.blue, byte(corner.alpha)},
         .wash = wash.colour,
         .bounds = bounds,
         .plain = plain,
         .light = light,
         .washed_as_light = wash.as_light});
  }
  // The span points into the vector and holds only because no corner is added after this.
  const std::span drawn(target.corners.begin() + ptrdiff_t(first), target.corners.end());
  const uint8_t halvings = source.texture ? find_halvings(drawn) : 0;
  for (Target::Packed& corner : drawn) corner.halvings = halvings;
  const bool tinted = source.texture && washes && wash.colour == Wash{}.colour;
  // The first addition starts the answer afresh; after that, one that doesn't qualify settles it
  // for all that waits, since they share one program.
  target.only_tinted = tinted && (first == 0 || target.only_tinted);
  if (!takes_away) target.touched.add(reach);
  // The given numbers count from this call's own corners. With 8 corners waiting already, 0, 1, 2
  // become 8, 9, 10.
  for (const uint16_t corner : triangles) target.triangles.push_back(first + corner);
}

void add_quad(const Source& source, const std::array<Corner, 4>& corners) {
  static constexpr std::array<uint16_t, 6> two_triangles{0, 1, 2, 2, 1, 3};
  add(source, corners, two_triangles);
}

void add_strip(const Source& source, std::span<const Corner> corners) {
  static std::vector<uint16_t> triangles;
  triangles.clear();
  // Each corner from the third on closes a triangle with the two before it: four give 0 1 2 and 1
  // 2 3. Fewer than three give none, and add() returns.
  for (size_t i = 2; i < corners.size(); ++i) {
    for (size_t corner : {i - 2, i - 1, i}) triangles.push_back(uint16_t(corner));
  }
  add(source, corners, triangles);
}

Blend set_blend(Blend next) { return std::exchange(blend, next); }
bool set_smooth(bool next) { return std::exchange(smooth, next); }
const Effect& effect() { return present_effect; }

Effect set_effect(const Effect& next) {
  const Effect before = std::exchange(present_effect, next);
  // Both are worked out from the effect here alone, so an earlier effect must be put back through
  // this function too.
  washes = is_wash(next.shader);
  wash = make_wash(next.shader, next.values);
  return before;
}
}  // namespace batch
