#include "assets.h"
#include "audio/music.h"
#include "core/easing.h"
#include "level/screen_colours.h"
#include "rumour_cases.h"
#include "rumour_crusher.h"
#include "runtime/canvas.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// What frames a case: its beginning, the title of each half, its end.

namespace {

const RumourStage& stage() { return rumour_case().stages[static_cast<size_t>(rumour_crusher().game_stage)]; }

// Rushes in with two shadows behind it, lets a light pass over it, and rushes on.
class CrushStartImage : public Instance {
 public:
  double age = 0, phantom_x = 0, light_x = -40;
  FIELDS(Instance, age, phantom_x, light_x)

  void step() override {
    constexpr double pace = 80, middle = 400, rests_at = 430, leaves_after = 75, beyond = 928;
    ++age;
    if (age > leaves_after) {
      x += pace;
      if (x <= beyond) return;
      world().create(kind::CrushTitleImage, middle, 300, depth);
      remove();
    } else if (x < middle) {
      x = std::min(x + pace, middle);
      if (x == middle) sound_play(sndCrushStart);
    } else {
      x = (x - rests_at) / 1.5 + rests_at;
      phantom_x += (30 - phantom_x) / 10;
      light_x += 10;
    }
  }

  void draw() override {
    for (const double lag : {1.0, 0.5, 0.0}) draw_sprite(sprite_index, 0, x + phantom_x * lag, y, {.alpha = 1 - lag * 0.67});
    // The light shows only where the letters are.
    if (!canvas::enabled() || light_x < 0 || light_x > width + 40) return;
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
class CrushTitleImage : public Instance {
 public:
  bool fading = false;
  FIELDS(Instance, fading)

  void create() override {
    image_xscale = image_yscale = 5.0 / 3;
    image_alpha = 0;
  }
  void step() override {
    if (!fading && image_alpha >= 1) return;
    image_alpha = std::clamp(image_alpha + (fading ? -1 : 1) / 15.0, 0.0, 1.0);
    image_xscale = image_yscale -= 1.0 / 45;
    if (fading && image_alpha <= 0) remove();
  }
  void pressed_anywhere(MouseButton button) override {
    if (button != MouseButton::Left || fading || image_alpha < 1) return;
    fading = true;
    music_play(stage().music);
    rumour_crusher().running = true;
  }
  void draw() override {
    const TextLook title{.font = fntText28, .alpha = image_alpha, .align = Align::Centre, .valign = Align::Middle,
                         .xscale = image_xscale, .yscale = image_yscale, .outline = 2};
    draw_text(x, y, stage().title, title);
    draw_text(x, y + 30 * image_yscale, "点击继续",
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
    if (age <= leaves_after) y = ease_out(above, middle, fall, std::min(age, fall));
    else y = ease_in(middle, below, fall, age - leaves_after);
    if (age < leaves_after + fall) return;
    rumour_crusher().dialog_timer = 30;
    remove();
  }
};

class CrushCompletedImage : public Instance {
 public:
  int age = 0;
  bool fading = false;
  FIELDS(Instance, age, fading)

  void create() override {
    image_xscale = image_yscale = 5;
    image_alpha = 0;
  }
  void step() override {
    constexpr int arrives = 15, stays = 60;
    ++age;
    if (age <= arrives) {
      image_alpha = double(age) / arrives;
      image_xscale = image_yscale = linear(5, 1, arrives, age);
    }
    if (age == arrives) {
      sound_play(sndLargeExplosion);
      rumour_crusher().shake = 30, rumour_crusher().shake_size = 5;
    }
    if (age == arrives + stays) fading = true;
    if (!fading) return;
    image_alpha -= 1.0 / 15;
    if (image_alpha > 1e-5) return;
    go_dark();
    remove();
  }
  // Whoever has solved the first case may hurry on; the second one's end is worth the wait.
  void pressed_anywhere(MouseButton button) override {
    if (button == MouseButton::Left && global::CrusherLevel == 1 && image_alpha >= 1) fading = true;
  }
  void draw() override {
    const bool trembles = age > 15 && age <= 45;
    const auto aside = [&] { return trembles ? random_looks().real(-8, 8) : 0; };
    const Look look{.xscale = image_xscale, .yscale = image_yscale, .alpha = image_alpha};
    draw_sprite(sprite_index, 1, x + aside(), y + aside(), look);
    draw_sprite(sprite_index, 0, x, y, look);
  }

 private:
  static void go_dark() {
    rumour_crusher().exiting = true;
    ColorScreen* screen = color_screen();
    screen->black = ColorScreen::until_stopped;
    screen->black_alpha = 0;
    screen->black_alpha_speed = 1.0 / 60;
  }
};

}  // namespace

const Kind kind::CrushStartImage{"CrushStartImage", nullptr, make<::CrushStartImage>, {.sprite = sprCrushStart}};
const Kind kind::CrushTitleImage{"CrushTitleImage", nullptr, make<::CrushTitleImage>};
const Kind kind::CrushFailedImage{"CrushFailedImage", nullptr, make<::CrushFailedImage>, {.sprite = sprCrushFailed}};
const Kind kind::CrushCompletedImage{
    "CrushCompletedImage", nullptr, make<::CrushCompletedImage>, {.sprite = sprCrushCompleted}};
