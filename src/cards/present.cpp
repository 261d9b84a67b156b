/*
 * Makes the gift that unlocks the minigames. A left press saves that they are found and sets
 * moving; step then shows the other picture and flies it towards a point in the camera's view,
 * until alarm 0 removes it after 150 frames.
 */
#include "assets.h"
#include "core/particle_types.h"
#include "core/progress.h"
#include "core/saves.h"
#include "item.h"
#include "kinds.h"
#include "level/camera.h"
#include "level/hud/text_box.h"
#include "runtime/sound.h"

// A gift: the minigames are in it.

namespace {

class Present : public Item {
 public:
  void create() override {
    Item::create();
    image_speed = 0;
  }
  void alarm_event(int) override { remove(); }
  void pressed(MouseButton button) override;
  void step() override;
};

void Present::pressed(MouseButton button) {
  // Testing moving keeps a second click from restarting the alarm.
  if (button != MouseButton::Left || is_pausing() || moving) return;
  moving = 1;
  no_shadow = true;
  alarm[0] = 150;
  depth = -821;
  show_text_box(TextBox::UnlockMiniGame);
  sound_play(sndPrize);
  Particles(depth - 0.01).burst(x, y, global::partStar, 30);
  save_number(global::MinigameFound, 1);
}

void Present::step() {
  Item::step();
  if (pausing) return;
  image_index = moving;
  const Camera* camera = ::camera();
  // The target is worked out anew in each frame, so it keeps up with the camera.
  if (moving && camera) fly_to(camera->x - 320, camera->y + 225, 0.1);
}

}  // namespace

const Kind kind::Present{"Present", &kind::Item, make<::Present>, {.sprite = sprPresent, .depth = -720}};
