#include "lighting.h"

#include "assets.h"
#include "core/layers.h"
#include "core/progress.h"
#include "level/field/battle_rooms.h"
#include "level/hooks.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "runtime/numbers.h"
#include "runtime/random.h"

namespace {

constexpr double behind_the_field = 10, behind_the_map = 10000;
constexpr double full_turn = 2 * std::numbers::pi;

constexpr bool soft = true;  // shadows, darkness, shafts of light: in a large window they take a third of the memory

void empty(Surface& layer, Colour colour, bool is_soft = false) {
  if (!layer.exists()) layer = Surface(1400, 600, is_soft);
  const DrawInto into(layer);
  clear(colour, 0);
}

// A full light removes what lies under it, half a light halves it.
void cut_lights_out_of(const Surface& layer) {
  if (!layer.exists() || !global::lightSurface.exists()) return;
  const DrawInto into(layer);
  const BlendScope blend(Blend::Cut);
  const ShaderScope white(shdrPureColor, {255, 255, 255});
  const Box seen = world().view.seen();  // nearly half of the room is not: it can keep its darkness
  draw_surface_part(global::lightSurface, seen, seen.left, seen.top);
}

// --- Shadows

class GroundShadows : public Instance {
 public:
  void begin_step() override {
    empty(global::shadowSurface, colour::black, soft);
    depth = world().room() == roomMainMap ? behind_the_map : behind_the_field;
  }
  void draw() override {  // by now everything has cast its shadow and its light
    if (field_light()) cut_lights_out_of(global::shadowSurface);
    // In a crowd the shadows add up to black: they are shown softer than they lie there.
    if (global::shadowSurface.exists())
      for (const Box& ground : battle_room(world().room()).ground)
        draw_surface_part(global::shadowSurface, ground, ground.left, ground.top, {.alpha = 0.6});
    hook::draw_on_ground();
    hook::draw_boss_marks();
  }
};

}  // namespace

const Kind kind::Shadow{"Shadow", nullptr, make<GroundShadows>, {.depth = behind_the_field}};
const Kind kind::Shader{"Shader", &kind::LevelObject, make<FieldLight>, {.depth = -710}};

FieldLight* field_light() { return world().first<FieldLight>(kind::Shader); }

void FieldLight::create() {
  for (double& phase : shine_phase) phase = random_range(-full_turn, full_turn);
}

void FieldLight::begin_step() {
  empty(global::darkSurface, colour::black, soft);
  empty(global::lightSurface, colour::white);
  static const LevelSet evening{.levels = {3.11_lv, 3.15_lv, 14.19_lv, 15.15_lv}, .rooms = {roomDavirovavur}};
  if (global::AllowLighting && cloud_x < clouds_closed && evening.hold(situation())) draw_shafts();
}

void FieldLight::step() {
  if (is_paused()) return;
  twilight_phase = std::fmod(twilight_phase + 0.01, full_turn);
  twilight_alpha = 0.9 + 0.1 * std::sin(twilight_phase);
  for (double& phase : shine_phase) phase = std::fmod(phase + 0.1, full_turn);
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
  hook::draw_boss_omens();
}

// Four shafts of eight rays each, seen through the gap between the clouds.
void FieldLight::draw_shafts() {
  constexpr double field_x = 220, shaft_x[] = {96, 250, 450, 610};
  constexpr int rays = 8, ray_width = 17, ray_length = 240;
  empty(shafts_, colour::black, soft);
  {
    const DrawInto into(shafts_);
    for (int i = 0; i < 3; ++i) draw_sprite(sprTwilight, 0, field_x, 0, {.alpha = twilight_alpha * light_alpha});
    const BlendScope blend(Blend::AddOpacity);
    for (int shaft = 0; shaft < 4; ++shaft) {
      std::array<Vertex, rays * ray_width * 2> strip;
      for (int column = 0; column < rays * ray_width; ++column) {
        const double twinkle = std::max(std::sin(shine_phase[shaft * rays + column / ray_width]), 0.0);
        const double x = shaft_x[shaft] + field_x + column, u = double(column) / (rays * ray_width);
        const double end = ray_length / 2.0 * (1 - std::cos(full_turn * column / ray_width));
        strip[column * 2] = {x, 0, u, 0, colour::white, twinkle * light_alpha};
        strip[column * 2 + 1] = {x, end, u, 1, colour::white, twinkle * light_alpha};
      }
      draw_strip(sprTwilightRay, 0, strip);
    }
  }
  {
    const DrawInto into(shafts_);
    const BlendScope blend(Blend::Subtract);
    const double left = cloud_x + 50, right = 1400 - cloud_x + 50;
    draw_rectangle({0, 0, left, 600}, {.colour = colour::black});
    draw_rectangle({right, 0, 1400, 600}, {.colour = colour::black});
    for (int k = 1; k <= 10; ++k) {  // soft edges
      draw_rectangle({left + k - 1, 0, left + k, 600}, {.colour = colour::black, .alpha = 1 - k / 10.0});
      draw_rectangle({right - k, 0, right - k + 1, 600}, {.colour = colour::black, .alpha = 1 - k / 10.0});
    }
  }
  const DrawInto into(global::lightSurface);
  const BlendScope blend(Blend::AddOpacity);
  draw_surface(shafts_, 0, 0);
}
