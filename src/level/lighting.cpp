/*
 * Keeps the layers for shadow, darkness and light, and puts them on the screen. Both objects empty
 * their layers in begin_step, so whatever is to appear must be drawn into them between that and
 * the drawing. There the light is cut out of shadow and darkness, then added to the picture
 * itself. The shadow object also draws the marks that link commanders to their monsters.
 */
#include "lighting.h"

#include "assets.h"
#include "core/layers.h"
#include "core/progress.h"
#include "level_table.h"
#include "named_kind.h"
#include "position.h"
#include "runtime/numbers.h"
#include "runtime/random.h"

namespace {

constexpr double behind_the_field = 10, behind_the_map = 10000;
constexpr double full_turn = 2 * std::numbers::pi;

// Opacity 0 leaves the layer invisible until something is drawn into it; the colour alone does not
// show.
void empty(Surface& layer, Colour colour) {
  remake_layer(layer);
  const DrawInto into(layer);
  clear(colour, 0);
}

// A full light removes what lies under it, half a light halves it.
void cut_lights_out_of(const Surface& layer) {
  if (!layer.exists() || !global::lightSurface.exists()) return;
  const DrawInto into(layer);
  const BlendScope blend(Blend::Cut);
  // Replaces the lights' own hues with plain white, so that a coloured light cuts like a white
  // one.
  const ShaderScope white(shdrPureColor, {255, 255, 255});
  draw_surface(global::lightSurface, 0, 0);
}

// --- Marks under those who command others, and under the commanded

struct Commander {
  NamedKind kind;
  Colour mark, pulse;
};
const Commander commanders[] = {
    {"EmperorZombie", colour::white, {200, 200, 255}},
    {"LifeEmp", colour::green, colour::green},
    {"SatoriSkeleton", colour::green, colour::green},
};

// Flat on the ground, turning.
void draw_pentagon(Point middle, double angle, Colour colour) {
  // Halving the height makes the ring 48 wide and 24 high, as if it lay on the ground. Corner 5 is
  // corner 0 turned by 360 degrees, which closes the outline.
  constexpr double radius = 24, corner = 72;
  auto at = [&](int i) {
    return Point{middle.x + along_x(radius, angle + i * corner), middle.y + along_y(radius, angle + i * corner) / 2};
  };
  for (int i = 0; i < 5; ++i) draw_line(at(i).x, at(i).y, at(i + 1).x, at(i + 1).y, {.width = 2, .colour = colour});
}

// Runs from the commanded to the commander as `front` grows from 0 to 1.2.
void draw_pulse(Point from, Point to, double front, Colour colour) {
  const double length = point_distance(from.x, from.y, to.x, to.y);
  const double direction = point_direction(from.x, from.y, to.x, to.y);
  // Ends that nearly touch have no room for a pulse, and a length of 0 would be divided by below.
  if (length < 1) return;
  // Draws a stretch of 0.2 behind the front, in steps of about one pixel. At front 0.5 it covers
  // 0.5 down to 0.3; at 1.2 just the point at the commander is left, and beyond that nothing.
  for (double share = std::min(front, 1.0); share >= std::max(0.0, front - 0.2); share -= 1 / length) {
    // The offset swings between -8 and 12 and is drawn to both sides, so the two strands cross
    // each other on the way.
    const double aside = 10 * std::sin(3 * std::numbers::pi * share) + 2;
    for (const double side : {-90, 90})
      draw_point(from.x + along_x(share * length, direction) + along_x(aside, direction + side),
                 from.y + along_y(share * length, direction) + along_y(aside, direction + side),
                 {.width = 2, .colour = colour});
  }
}

void draw_commander(const Instance& commander, const Commander& look) {
  auto number = [&](const char* field) { return get_field(commander, field).number(); };
  if (number("mode") == 0) return;  // not on the field yet
  const double angle = number("polygon_angle"), pulse = number("laser_x");
  const Point place{commander.x, number("ground")};
  draw_pentagon(place, angle, colour::white);
  const Value linked = get_field(commander, "linked_zombies");
  const auto* list = std::get_if<Values>(&linked);
  if (!list) return;
  // linked_number may differ from the list's length, so the smaller one counts. A negative number
  // is raised to 0 first, because converting it to size_t would be undefined.
  const size_t count = std::min(list->size(), static_cast<size_t>(std::max(0.0, number("linked_number"))));
  for (size_t i = 0; i < count; ++i) {
    const auto* id = std::get_if<InstanceId>(&(*list)[i]);
    const auto* monster = id ? dynamic_cast<const FieldObject*>(find_instance(*id)) : nullptr;
    // Skips entries that are no instance id, whose instance is gone or is no FieldObject, and
    // monsters already dead.
    if (!monster || get_field(*monster, "dead").number() != 0) continue;
    const Point other{monster->x, monster->ground};
    draw_pentagon(other, angle, look.mark);
    draw_line(other.x, other.y, place.x, place.y, {.width = 3, .colour = {224, 255, 255}});
    draw_pulse(other, place, pulse, look.pulse);
  }
}

// --- Shadows

class GroundShadows : public Instance {
 public:
  void begin_step() override {
    empty(global::shadowSurface, colour::black);
    // Set anew in each step from the current room, so the depth given to the kind below is just
    // the starting value.
    depth = world().room() == roomMainMap ? behind_the_map : behind_the_field;
  }
  void draw() override {  // by now everything has cast its shadow and its light
    if (field_light()) cut_lights_out_of(global::shadowSurface);
    // In a crowd the shadows add up to black: they are shown softer than they lie there.
    if (global::shadowSurface.exists()) draw_surface(global::shadowSurface, 0, 0, {.alpha = 0.6});
    // Comes after the shadow layer, so the marks lie on top of the shadows.
    for (const Commander& look : commanders)
      look.kind.each([&](Instance& commander) { draw_commander(commander, look); });
  }
};

}  // namespace

const Kind kind::Shadow{"Shadow", nullptr, make<GroundShadows>, {.depth = behind_the_field}};
const Kind kind::Shader{"Shader", &kind::LevelObject, make<FieldLight>, {.depth = -710}};

// Null when the room has no such object; GroundShadows relies on that to leave its shadows uncut.
FieldLight* field_light() {
  return world().first<FieldLight>(kind::Shader);
}

void FieldLight::create() {
  // Different starting phases keep the rays from twinkling in unison.
  for (double& phase : shine_a) phase = random_range(-full_turn, full_turn);
}

void FieldLight::begin_step() {
  empty(global::darkSurface, colour::black);
  empty(global::lightSurface, colour::white);
  static const LevelSet evening{.levels = {3.11_lv, 3.15_lv, 14.19_lv, 15.15_lv}, .rooms = {roomDavirovavur}};
  // Must follow the emptying of lightSurface, which would otherwise wipe the shafts out again.
  if (global::AllowLighting && evening.hold(situation())) draw_shafts();
}

void FieldLight::step() {
  if (is_paused()) return;
  // The brightness swings between 0.8 and 1, one round taking about 628 steps; fmod keeps the
  // phase from growing without end.
  twilight_a = std::fmod(twilight_a + 0.01, full_turn);
  twilight_alpha = 0.9 + 0.1 * std::sin(twilight_a);
  for (double& phase : shine_a) phase = std::fmod(phase + 0.1, full_turn);
  if (dispersing && cloud_x > 0) cloud_x -= 2;
}

void FieldLight::pre_draw() {
  if (global::AllowLighting) cut_lights_out_of(global::darkSurface);
}

void FieldLight::draw() {
  const bool shown = world().room() != roomRumourCrusher;  // there they only cut the darkness
  if (shown && global::lightSurface.exists()) {
    const BlendScope light(Blend::Add);
    draw_surface(global::lightSurface, 0, 0, {.alpha = 0.45});  // what stands in it must still be seen
  }
  if (global::darkSurface.exists()) draw_surface(global::darkSurface, 0, 0);
}

// Four shafts of eight rays each, seen through the gap between the clouds.
void FieldLight::draw_shafts() const {
  constexpr double field_x = 220, shaft_x[] = {96, 250, 450, 610};
  constexpr int rays = 8, ray_width = 17, ray_length = 240;
  // The shafts are put together on a surface of their own, so that subtracting the clouds does not
  // touch other lights in lightSurface.
  const Surface shafts(1400, 600);
  {
    const DrawInto into(shafts);
    for (int i = 0; i < 3; ++i) draw_sprite(sprTwilight, 0, field_x, 0, {.alpha = twilight_alpha * light_alpha});
    const BlendScope blend(Blend::AddOpacity);
    for (int shaft = 0; shaft < 4; ++shaft) {
      std::array<Vertex, rays * ray_width * 2> strip;
      for (int column = 0; column < rays * ray_width; ++column) {
        // The integer division picks the ray: column 40 of shaft 2 lies in ray 2 and uses phase
        // 18. The phases must therefore number at least 32. Negative sines become 0, so a ray is
        // dark for half of its round.
        const double twinkle = std::max(std::sin(shine_a[shaft * rays + column / ray_width]), 0.0);
        const double x = shaft_x[shaft] + field_x + column, u = double(column) / (rays * ray_width);
        // Gives each ray a rounded tip: length 0 at its first column, about 238 at column 8, then
        // shorter again.
        const double end = ray_length / 2.0 * (1 - std::cos(full_turn * column / ray_width));
        strip[column * 2] = {x, 0, u, 0, colour::white, twinkle * light_alpha};
        strip[column * 2 + 1] = {x, end, u, 1, colour::white, twinkle * light_alpha};
      }
      draw_strip(sprTwilightRay, 0, strip);
    }
  }
  {
    const DrawInto into(shafts);
    const BlendScope blend(Blend::Subtract);
    // The gap narrows as cloud_x grows: at 400 it runs from 450 to 1050.
    const double left = cloud_x + 50, right = 1400 - cloud_x + 50;
    draw_rectangle({0, 0, left, 600}, {.colour = colour::black});
    draw_rectangle({right, 0, 1400, 600}, {.colour = colour::black});
    // The subtracted part falls from 0.9 beside the cloud to 0 at the tenth pixel inside the gap.
    for (int k = 1; k <= 10; ++k) {  // soft edges
      draw_rectangle({left + k - 1, 0, left + k, 600}, {.colour = colour::black, .alpha = 1 - k / 10.0});
      draw_rectangle({right - k, 0, right - k + 1, 600}, {.colour = colour::black, .alpha = 1 - k / 10.0});
    }
  }
  // From here on the shafts count as ordinary light and cut shadow and darkness like the rest.
  const DrawInto into(global::lightSurface);
  const BlendScope blend(Blend::AddOpacity);
  draw_surface(shafts, 0, 0);
}
