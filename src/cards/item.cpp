/*
 * Lets what lies on the field fall, come to rest and stay in view, until it is collected and the
 * subclass moves it.
 */
#include "item.h"

#include "core/game_state.h"
#include "core/progress.h"
#include "kinds.h"
#include "level/camera.h"
#include "level/level_main.h"

const Kind kind::Item{"Item", &kind::LevelObject, make<::Item>};

void Item::create() {
  original_party = 1 - global::OwnParty;
  position_init(y + 32, 32);
  row = get_row(z);
}

void Item::step() {
  if (global::DebugMode && ::key_pressed('J') && answers_debug_key()) pressed(MouseButton::Left);
  if (is_paused() || !falls()) return;
  if (height > 0) {
    yspeed -= 0.5;
  } else {
    // yspeed is still negative in the step that finds the thing on the ground and is zeroed right
    // after, so landed() is called once per fall.
    if (yspeed < 0) landed();
    yspeed = std::max(0.0, yspeed);
    xspeed = 0;
  }
  constexpr double half_view = 368;
  if (const Camera* camera = ::camera()) x = std::clamp(x, camera->x - half_view, camera->x + half_view);
  position_set(Altitude::FollowsGround, -32);
}

void Item::pre_draw() {
  if (no_shadow) return;
  shadow.x = x, shadow.y = ground;
  shadow.draw();
}

Pointer Item::pointer_on_it() const {
  const LevelMain* level = level_main();
  return level && !level->pausing && moving == 0 ? Pointer::Hand : Pointer::Arrow;
}
