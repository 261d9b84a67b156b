/*
 * Keeps the register of kinds, reads and writes fields by name, and works out the box and the
 * built-in motion of instances. Kinds enter the register as they are constructed. Velocity is
 * stored twice, as speed with direction and as two components; each setter works out one form from
 * the other, and movement adds the components to the position.
 */
#include "instance.h"

#include <utility>

#include "canvas.h"
#include "numbers.h"
#include "path.h"
#include "world.h"

namespace {
// The list is built at the first call, so kinds that are globals of different source files can
// register in whatever order they are initialised.
std::vector<const Kind*>& kinds() {
  static std::vector<const Kind*> list;
  return list;
}
}  // namespace

// The size is read before this kind is added: the first gets index 0, and an index is also the
// place in all_kinds().
Kind::Kind(const char* name, const Kind* parent, Maker make, KindLook look, std::initializer_list<const Kind*> touches)
    : name(name), parent(parent), make(make), look(look), touches(touches), index(static_cast<int>(kinds().size())) {
  kinds().push_back(this);
}

const std::vector<const Kind*>& all_kinds() { return kinds(); }

const Kind* kind_find(std::string_view name) {
  // Filled at the first call only, so a kind constructed later isn't found. Of two kinds with one
  // name the later one wins.
  static const auto names = [] {
    std::unordered_map<std::string_view, const Kind*> result;
    for (const Kind* kind : kinds()) result[kind->name] = kind;
    return result;
  }();
  const auto found = names.find(name);
  return found == names.end() ? nullptr : found->second;
}

Instance* find_instance(InstanceId id) { return world().find(id); }

// The class's own field comes before one of the runtime that has the same name.
template <typename Use>
static void use_field(Instance& instance, std::string_view name, Use&& use) {
  bool found = false;
  auto look = [&](const Field& field) {
    if (found || field.name != name) return;
    found = true;
    use(field);
  };
  instance.each_field(look);
  instance.each_builtin(look);
}

Value read_field(const Instance& instance, std::string_view name) {
  Value value;
  use_field(const_cast<Instance&>(instance), name, [&](const Field& field) { value = field.get(); });
  return value;
}

bool write_field(Instance& instance, std::string_view name, const Value& value) {
  // Stays false for an unknown name, as the callback then never runs.
  bool fits = false;
  use_field(instance, name, [&](const Field& field) { fits = field.set(value); });
  return fits;
}

void Instance::remove() {
  if (!alive_ || removing_) return;
  // Set before the events run, so that a remove() called from within destroy or clean_up returns
  // at once.
  removing_ = true;
  destroy();
  clean_up();
  world().drop(*this);
}

Box Instance::box() const {
  if (mask_index == empty_shape) return {x, y, x, y};
  const SpriteInfo& info = sprite_info(mask_index ? mask_index : sprite_index);
  double left = info.left * image_xscale, right = info.right * image_xscale;
  double top = info.top * image_yscale, bottom = info.bottom * image_yscale;
  // A negative scale mirrors the sides: -10 and 20 at scale -1 become 10 and -20, and are swapped
  // back into order.
  if (left > right) std::swap(left, right);
  if (top > bottom) std::swap(top, bottom);
  if (image_angle != 0) {
    const double c = std::cos(image_angle * degrees), s = std::sin(image_angle * degrees);
    // The middle is turned about the instance's position, and the half sizes are projected on the
    // axes; the result is the upright box around the turned one. Half sizes of 10 and 4 at 90
    // degrees give reaches of 4 and 10.
    const double middle_x = (left + right) / 2, middle_y = (top + bottom) / 2;
    const double half_x = (right - left) / 2, half_y = (bottom - top) / 2;
    const double x0 = middle_x * c + middle_y * s, y0 = middle_y * c - middle_x * s;
    const double reach_x = half_x * std::abs(c) + half_y * std::abs(s);
    const double reach_y = half_x * std::abs(s) + half_y * std::abs(c);
    left = x0 - reach_x, right = x0 + reach_x, top = y0 - reach_y, bottom = y0 + reach_y;
  }
  return {x + left, y + top, x + right, y + bottom};
}

// What lies beyond the picture's edge isn't reached through the bars beside it.
bool Instance::under_mouse() const {
  constexpr Box picture{0, 0, 800, 600};
  return picture.holds(mouse_screen_x(), mouse_screen_y()) && box().holds(mouse_x(), mouse_y());
}

void Instance::draw_self() const {
  if (sprite_index)
    draw_sprite(sprite_index, image_index, x, y, {image_xscale, image_yscale, image_angle, image_blend, image_alpha});
}

void Instance::draw() { draw_self(); }

void Instance::set_motion(double direction, double speed) {
  // fmod keeps the sign: -450 leaves -90, which becomes 270 below.
  direction = std::fmod(direction, 360);
  direction_ = direction < 0 ? direction + 360 : direction;
  speed_ = speed;
  hspeed_ = along_x(speed, direction_);
  vspeed_ = along_y(speed, direction_);
  // Straight ways stay straight: the cosine of 90 degrees is not quite 0.
  if (std::abs(hspeed_) < 1e-12) hspeed_ = 0;
  if (std::abs(vspeed_) < 1e-12) vspeed_ = 0;
}

void Instance::set_components(double hspeed, double vspeed) {
  hspeed_ = hspeed;
  vspeed_ = vspeed;
  speed_ = std::hypot(hspeed, vspeed);
  // At a standstill the old direction stays, so a later set_speed goes on the same way.
  if (speed_ > 0) direction_ = point_direction(0, 0, hspeed, vspeed);
}

void Instance::follow(const Path& path, double speed, bool from_start_of_path) {
  // Only the address is kept: the path must outlive its use here.
  path_ = &path;
  path_speed = speed;
  path_position = 0;
  const Path::Point start = path.at(0);
  // The offset puts the path's first point where the instance stands, at scale 1 and orientation
  // 0: with x at 130 and a start at 100 it is 30. Without it the path's points are places in the
  // room.
  path_x_ = from_start_of_path ? x - start.x : 0;
  path_y_ = from_start_of_path ? y - start.y : 0;
}

void Instance::follow_path() {
  if (!path_ || path_speed == 0) return;
  // The position is a share of the whole length: a speed of 5 on a length of 200 adds 0.025 a
  // frame. Past 1 the path begins again.
  path_position += path_speed / path_->length();
  if (path_position >= 1) path_position -= 1;
  const Path::Point point = path_->at(path_position);
  const double c = std::cos(path_orientation * degrees), s = std::sin(path_orientation * degrees);
  const double from_x = std::exchange(x, path_x_ + path_scale * (point.x * c + point.y * s));
  const double from_y = std::exchange(y, path_y_ + path_scale * (point.y * c - point.x * s));
  if (x != from_x || y != from_y) set_direction(point_direction(from_x, from_y, x, y));
}

void Instance::move() {
  if (image_speed != 0) {
    const int frames = sprite_frames(sprite_index);
    image_index += image_speed;
    // Wraps both ways: with 4 frames 4.5 becomes 0.5, and -0.5 becomes 3.5, since the floor of
    // -0.125 is -1.
    if (image_index >= frames || image_index < 0) image_index -= std::floor(image_index / frames) * frames;
  }
  if (friction != 0 && speed_ != 0) {
    // Friction works on the size of the speed and copysign gives the sign back: -3 with friction 1
    // becomes -2, while 0.5 stops at 0 instead of turning round.
    const double slower = std::abs(speed_) - friction;
    set_speed(slower > 0 ? std::copysign(slower, speed_) : 0);
  }
  if (gravity != 0)
    set_components(hspeed_ + along_x(gravity, gravity_direction), vspeed_ + along_y(gravity, gravity_direction));
  x += hspeed_;
  y += vspeed_;
  if (alive_) follow_path();

  if (timeline_running) {
    const double from = timeline_position;
    timeline_position += timeline_speed;
    // Runs the whole numbers from the old position up to, but without, the new one: 1.5 to 3.5
    // gives 2 and 3. The conditions are asked again each time, as a moment may stop the timeline
    // or end the instance.
    for (double next = std::ceil(from); next < timeline_position && timeline_running && alive_; ++next)
      moment(static_cast<int>(next));
  }
}

void Instance::each_builtin(const FieldCallback& visit) {
  VISIT_FIELDS(visit, friction, gravity, gravity_direction);
  visit({"hspeed", hspeed_});
  visit({"vspeed", vspeed_});
  visit({"speed", speed_});
  visit({"direction", direction_});
  VISIT_FIELDS(visit, xstart, ystart, xprevious, yprevious, x, y, depth, sprite_index, mask_index, image_alpha,
               image_angle, image_blend, image_index, image_speed, image_xscale, image_yscale, solid, visible,
               persistent, alarm);
  visit({"outside", outside_});
  VISIT_FIELDS(visit, path_position, path_speed, path_scale, path_orientation, timeline_position, timeline_speed,
               timeline_running);
}
