/*
 * Keeps the off-screen pictures in one table and draws them onto the current target. A Surface is
 * only an index into that table, so moving one costs no copy, and its destructor empties the slot
 * for the next. Drawing goes through shown, which turns away what cannot or need not be drawn,
 * then hands the picture on as a SheetFrame. The scope types change the batch's target, blending
 * or effect and put the former one back when they end, so they have to end in the reverse order of
 * their start.
 */
#include <optional>

#include "pieces.h"
#include "shaders.h"

namespace {
std::vector<std::unique_ptr<Target>>& surfaces() {
  static auto* all = new std::vector<std::unique_ptr<Target>>(1);  // outlives the surfaces in globals; 0 is none
  return *all;
}

}  // namespace

Target* batch::target_of(const Surface& surface) { return surfaces()[surface.handle()].get(); }

void batch::lose_surfaces() {
  for (const auto& target : surfaces())
    if (target) target->lose();
}

SheetFrame whole(Target& target) {
  target.is_shown = true;
  SheetFrame frame;
  frame.source = {target.texture, 0, 0, target.pixel_width, target.pixel_height};
  frame.density = target.scale;
  frame.box = {0, 0, double(target.width), double(target.height)};
  return frame;
}

// None of itself, and none that is gone or clear: a layer that no level needs takes no memory.
static std::optional<SheetFrame> shown(const Surface& surface) {
  Target* target = batch::target_of(surface);
  if (!batch::on || !target || target == &batch::target() || !target->touched.any()) return {};
  batch::finish(*target);
  return whole(*target);
}

Surface::Surface(int width, int height, bool soft) {
  // The first empty slot after 0 is taken again: with slots 1 and 3 in use the new handle is 2.
  // Only when none is empty does the table grow, and insert gives back a valid iterator to the new
  // slot.
  auto free = std::find(surfaces().begin() + 1, surfaces().end(), nullptr);
  if (free == surfaces().end()) free = surfaces().insert(free, nullptr);
  *free = std::make_unique<Target>(width, height, soft ? std::min(batch::surface_scale, 1.0) : batch::surface_scale);
  handle_ = int(free - surfaces().begin());
}
Surface::Surface(Surface&& other) noexcept : handle_(std::exchange(other.handle_, 0)) {}
// After the swap the other object holds this one's former picture and frees it when it is
// destroyed.
Surface& Surface::operator=(Surface&& other) noexcept {
  std::swap(handle_, other.handle_);
  return *this;
}
Surface::~Surface() {
  if (handle_) surfaces()[handle_].reset();
}
// A picture that missed a drawing while the batch was off does not count as existing once the
// batch is on.
bool Surface::exists() const { return handle_ && !(batch::on && surfaces()[handle_]->missed); }
int Surface::width() const { return handle_ ? surfaces()[handle_]->width : 0; }
int Surface::height() const { return handle_ ? surfaces()[handle_]->height : 0; }

void draw_surface(const Surface& surface, double x, double y, const Look& look) {
  draw_surface_part(surface, {0, 0, double(surface.width()), double(surface.height())}, x, y, look);
}

void draw_surface_part(const Surface& surface, const Box& part, double x, double y, const Look& look) {
  if (look.alpha <= 0) return;
  const std::optional<SheetFrame> frame = shown(surface);
  if (!frame) return;
  const Box seen = common(frame->box, part);
  // The origin stays the corner of the part that was asked for, even where the picture ends before
  // it, so that all the pieces share one origin.
  const Point from{part.left, part.top};
  if (!is_wash(batch::effect().shader) || batch::effect().shader == Shader::Expand)  // these reach beyond what is there
    return draw_piece(*frame, seen, from, x, y, look);
  for (const Box& box : batch::target_of(surface)->touched.boxes()) {
    // Touched squares are in pixels, the frame in its own units: at density 2, pixels 64 to 128
    // become 32 to 64.
    const double scale = frame->density;
    draw_piece(*frame, common(seen, {box.left / scale, box.top / scale, box.right / scale, box.bottom / scale}), from,
               x, y, look);
  }
}

void draw_strip(const Surface& surface, std::span<const Vertex> vertices) {
  if (const std::optional<SheetFrame> frame = shown(surface)) {
    draw_picture_strip(*frame, frame->box.right, frame->box.bottom, vertices);
  }
}

// A surface that is gone takes in nothing: its place is taken by one that nobody sees.
DrawInto::DrawInto(const Surface& surface) {
  static auto* nowhere = new Target(1, 1, 1);
  Target* target = batch::target_of(surface);
  // Nothing can be drawn while the batch is off, so the loss is noted for exists().
  if (target && !batch::on) target->missed = true;
  // A target is pushed in either case, because the destructor pops one without asking.
  batch::push_target(target ? *target : *nowhere);
}
DrawInto::~DrawInto() { batch::pop_target(); }

void clear(Colour colour, double alpha) {
  if (batch::on) batch::clear(batch::target(), colour, alpha);
}

BlendScope::BlendScope(Blend blend) : before_(batch::set_blend(blend)) {}
BlendScope::~BlendScope() { batch::set_blend(before_); }

ShaderScope::ShaderScope(Shader shader, std::span<const double> values) {
  batch::Effect effect{shader, {}};
  // Surplus values are dropped; places without a value keep their initial one.
  for (size_t i = 0; i < std::min(values.size(), effect.values.size()); ++i) effect.values[i] = float(values[i]);
  const batch::Effect before = batch::set_effect(effect);
  before_ = before.shader;
  values_before_ = before.values;
}
ShaderScope::~ShaderScope() { batch::set_effect({before_, values_before_}); }
