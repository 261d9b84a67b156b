/*
 * Moves a case from one phase to the next by means of pictures that hand control back to the
 * controller. The start image crosses the screen and creates the title; a click on that starts the
 * stage's music and sets running, which lets the candle shrink. After a loss the failure image
 * falls through and sets talk_timer for the talk that burn_down has chosen. The completion banner
 * shakes the screen, then sets exiting and lets the black veil grow.
 */
#include "assets.h"
#include "audio/music.h"
#include "core/easing.h"
#include "level/effects/screen_colours.h"
#include "level/hud/banners.h"
#include "rumour_cases.h"
#include "rumour_crusher.h"
#include "runtime/canvas.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// What frames a case: its beginning, the title of each half, its end.

namespace {

// game_stage is a plain index here, so it must stay below the number of stages that the case
// lists: one in the first, two in the second.
const RumourStage& stage() { return rumour_case().stages[rumour_crusher().game_stage]; }

// Rushes in with two shadows behind it, lets a light pass over it, and rushes on.
class CrushStartImage : public Instance {
 public:
  double age = 0, phantom_x = 0, light_x = -40;
  FIELDS(Instance, age, phantom_x, light_x)

  void step() override {
    // From x -128 it takes seven steps of 80, the last cut short at 400. Then it eases to 410,
    // 416.7 and on towards 430, until age passes 75 and it rushes off.
    constexpr double pace = 80, middle = 400, rests_at = 430, leaves_after = 75, beyond = 928;
    ++age;
    if (age > leaves_after) {
      x += pace;
      if (x <= beyond) return;
      world().create(kind::CrushTitleImage, middle, 300, depth);
      remove();
    } else if (x < middle) {
      x = std::min(x + pace, middle);
      // The clamp lands on exactly 400, so this holds in one frame and the sound is played once.
      if (x == middle) sound_play(sndCrushStart);
    } else {
      x = (x - rests_at) / 1.5 + rests_at;
      phantom_x += (30 - phantom_x) / 10;
      light_x += 10;
    }
  }

  void draw() override {
    for (const double lag : {1.0, 0.5, 0.0})
      draw_sprite(sprite_index, 0, x + phantom_x * lag, y, {.alpha = 1 - lag * 0.67});
    // The light shows only where the letters are.
    if (!canvas::enabled() || light_x < 0 || light_x > width + 40) return;
    // Both surfaces have their own coordinates with the image centred in them; the last call
    // shifts the result back to x and y.
    const Surface gleam(width, height), letters(width, height);
    {
      const DrawInto into(letters);  // everything but them
      clear(colour::black, 1);
      const BlendScope blend(Blend::Subtract);
      draw_sprite(sprite_index, 0, width / 2.0, height / 2.0);
    }
    {
      const DrawInto into(gleam);
      draw_sprite(sprLight, 0, light_x, height / 2.0, {.yscale = 2});
      const BlendScope blend(Blend::Subtract);
      draw_surface(letters, 0, 0);
    }
    draw_surface(gleam, x - width / 2.0, y - height / 2.0);
  }

 private:
  static constexpr int width = 254, height = 90;
};

// Waits for the player; then the candle burns.
class CrushTitleImage : public Banner {
 public:
  void pressed_anywhere(MouseButton button) override {
    // A click counts once, and not before the title is fully visible; without the fading test a
    // second click would start the music again.
    if (button != MouseButton::Left || fading || image_alpha < 1) return;
    fading = true;
    music_play(stage().music);
    rumour_crusher().running = true;
  }
  void draw() override {
    const double size = image_xscale * 4 / 3;
    draw_text(x, y, stage().title,
              {.font = fntText28,
               .alpha = image_alpha,
               .align = Align::Centre,
               .valign = Align::Middle,
               .xscale = size,
               .yscale = size,
               .outline = 2});
    draw_text(x, y + 30 * size, "点击继续",
              {.font = fntText12, .alpha = image_alpha, .align = Align::Centre, .valign = Align::Middle, .outline = 1});
  }
};

// Drops in, rests, and falls out below.
class CrushFailedImage : public Instance {
 public:
  int age = 0;
  FIELDS(Instance, age)

  void step() override {
    constexpr int fall = 15, leaves_after = 60;
    constexpr double above = -60, middle = 300, below = 660;
    ++age;
    // It reaches 300 at age 15, waits until 60 and is at 660 at age 75, when the talk's timer is
    // set.
    if (age <= leaves_after) y = ease_out(above, middle, fall, std::min(age, fall));
    else y = ease_in(middle, below, fall, age - leaves_after);
    if (age < leaves_after + fall) return;
    rumour_crusher().talk_timer = 30;
    remove();
  }
};

class CrushCompletedImage : public Banner {
 public:
  bool struck = false;
  FIELDS(Banner, struck)

  // Whoever has solved the first case may hurry on; the second one's end is worth the wait.
  void pressed_anywhere(MouseButton button) override {
    if (button == MouseButton::Left && global::CrusherLevel == 1 && struck) fading = true;
  }
  void draw() override {  // its shadow trembles behind it
    const Look look{.xscale = image_xscale, .yscale = image_yscale, .alpha = image_alpha};
    draw_sprite(sprite_index, 1, x + shake_x, y + shake_y, look);
    draw_sprite(sprite_index, 0, x, y, look);
  }

 private:
  void stand() override {
    // The flag is set on the first call, so further calls repeat neither sound nor shake.
    if (std::exchange(struck, true)) return;
    sound_play(sndLargeExplosion);
    rumour_crusher().shake = 30, rumour_crusher().shake_size = 5;
  }
  void over() override {
    // The room isn't left here: the controller's step waits for exiting together with a fully
    // black screen.
    rumour_crusher().exiting = true;
    veil_black(ColorScreen::until_stopped, 0, 1.0 / 60);
  }
};

}  // namespace

const Kind kind::CrushStartImage{"CrushStartImage", nullptr, make<::CrushStartImage>, {.sprite = sprCrushStart}};
const BannerKind kind::CrushTitleImage{{"CrushTitleImage", &kind::LevelObject, make<::CrushTitleImage>},
                                       {.appears = 15, .alpha = 0, .scale = 1.25, .fades = 15}};
const Kind kind::CrushFailedImage{"CrushFailedImage", nullptr, make<::CrushFailedImage>, {.sprite = sprCrushFailed}};
const BannerKind kind::CrushCompletedImage{
    {"CrushCompletedImage", &kind::LevelObject, make<::CrushCompletedImage>, {.sprite = sprCrushCompleted}},
    {.life = 75, .appears = 15, .alpha = 0, .scale = 5, .fades = 15, .shakes = 45}};
