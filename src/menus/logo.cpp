/*
 * Runs a timed scene that ends in the title room. Alarms hand it from one stage to the next, step
 * moves opacity and height in between, and draw layers the pictures from these values. Escape cuts
 * it short.
 */
#include "assets.h"
#include "kinds.h"
#include "runtime/canvas.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Who made the game: a chest opens and a dispenser looks out of it.

namespace {

class Chest : public Instance {
 public:
  enum { Opening = 1, Open, Rising };
  int mode = Opening;
  double dispenser_out = 0;  // pixels

  FIELDS(Instance, mode, dispenser_out)

  void create() override {
    image_speed = 0;
    image_alpha = 0;
    alarm[StartOpening] = 30;
  }

  void alarm_event(int number) override {
    if (number == StartOpening) {
      image_speed = 1;
      sound_play(sndChestOpen);
    } else if (number == Rise) {
      mode = Rising;
      sound_play(sndPop);
      alarm[FadeOut] = 60;
    } else if (number == FadeOut) {
      alarm[FadeOut] = 1;
      // Step adds no opacity while mode is Rising, so about 15 of these runs take it from 1 to -1,
      // the second half of them below 0.
      image_alpha -= 2 / 15.0;
      if (image_alpha <= -1) world().go_to(roomTitle);  // after a moment of dark
    }
  }

  void key_pressed(int key) override {
    if (key == key::escape) world().go_to(roomTitle);
  }

  void step() override {
    constexpr double height = 90;
    // Nine steps of 10 reach the full 90.
    if (mode == Rising) dispenser_out = std::min(dispenser_out + 10, height);
    else image_alpha = std::min(image_alpha + 1 / 15.0, 1.0);
    if (mode == Opening && image_index >= sprite_frames(sprChest) - 1) {
      mode = Open;
      // Without this the animation would run on past its last frame during the pause before Rise.
      image_speed = 0;
      alarm[Rise] = 30;
    }
  }

  void draw() override {
    const Look look{.alpha = image_alpha};
    draw_self();
    draw_sprite(sprLogo, 0, 400, 240, look);
    if (mode == Rising)
      draw_sprite_part(sprLogoDispenser, 0, {0, 0, 60, dispenser_out}, x + 10, y + (70 - dispenser_out) / 1.5, look);
    if (mode != Opening) draw_sprite(sprChestCover, 0, x, y, look);
  }

 private:
  enum { StartOpening, Rise, FadeOut };
};

}  // namespace

const Kind kind::Chest{"Chest", nullptr, make<::Chest>, {.sprite = sprChest}};
