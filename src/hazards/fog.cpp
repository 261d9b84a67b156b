/*
 * Lays a patch of fog over a cell and fades it in or out, depending on whether something thins it
 * in this frame. Lamps, or the held mouse button on some levels, write to invisible; the step
 * reads it and then counts it down, so the fog returns when nobody writes any more.
 */
#include "fog.h"

#include "assets.h"
#include "core/layers.h"
#include "kinds.h"
#include "level/level_main.h"
#include "runtime/random.h"

constexpr double over_field = -600;

static bool under_the_hand(const Fog& fog) {
  return wiped_by_hand() && mouse_held(MouseButton::Left) && std::abs(fog.x - mouse_x()) < 120 &&
         std::abs(fog.y - mouse_y()) < 64;
}

void Fog::create() {
  position_init(y + 32, 0);
  row = get_row(z);
  image_alpha = 0.1;
  constexpr double turns[] = {30, 45, 60, 75, 90, 180};
  image_angle = turns[random_looks().whole(0, 5)];
}

void Fog::step() {
  depth = over_field;
  if (is_paused_in_battle()) return;
  if (under_the_hand(*this)) invisible = 1;
  // A full fade takes 30 frames. At 0 the fog is unseen but still there, ready to thicken again.
  image_alpha = std::clamp(image_alpha + (invisible > 0 ? -1.0 : 1.0) / 30, 0.0, 1.0);
  if (invisible > 0) --invisible;
  if (const LevelMain* level = level_main()) image_blend = level->nightmare ? stain(colour::red) : colour::white;
}

const Kind kind::Fog{"Fog", &kind::LevelObject, make<::Fog>, {.sprite = sprFog}};
