/*
 * Takes announcements through one life cycle, with times and looks read from the row in each kind.
 * create() sets the countdown, step() blends the picture in and calls stand() in each frame in
 * which it is fully there, and the alarm turns this into fading, at whose end over() runs once
 * before removal. Subclasses use these two calls to open a dialog, start the battle or wake
 * sleepers.
 */
#include "banners.h"

#include "assets.h"
#include "level/camera.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "runtime/canvas.h"
#include "runtime/random.h"
#include "runtime/sound.h"

void Banner::create() {
  pausable = row().stands_still_with_level;
  image_speed = 0;
  image_alpha = row().alpha;
  image_xscale = image_yscale = row().scale;
  alarm[Go] = row().life;
  if (row().sound) sound_play(row().sound);
}

void Banner::alarm_event(int number) {
  if (number == Go) fading = true;
}

void Banner::step() {
  if (is_paused()) return;
  ++age;
  static Random trembling;
  const bool shakes = age <= row().shakes;
  shake_x = shakes ? trembling.real(-5, 5) : 0;
  shake_y = shakes ? trembling.real(-5, 5) : 0;
  if (fading) {
    // A fade of 60 takes 1/60 off in each step, and one of 0 takes everything at once. Repeated
    // subtraction can leave a tiny remainder instead of an exact zero, hence the small threshold
    // below.
    image_alpha -= row().fades > 0 ? 1 / row().fades : 1;
    if (image_alpha > 1e-5) return;
    over();
    return remove();
  }
  // With appears at 20 the share is 0.25 at age 5 and exactly 1 from age 20 on, which the
  // comparison with 1 below relies on. Fading returns earlier, so stand() is no longer called
  // then.
  const double share = row().appears > 0 ? std::min(age / row().appears, 1.0) : 1;
  image_alpha = row().alpha + (1 - row().alpha) * share;
  image_xscale = image_yscale = row().scale + (row().full_scale - row().scale) * share;
  if (share == 1) stand();
}

void Banner::draw() {
  draw_sprite(sprite_index, image_index, x + shake_x, y + shake_y,
              {image_xscale, image_yscale, image_angle, image_blend, image_alpha});
}

namespace {

// The house has fallen.
class LoseImage : public Banner {
  void over() override {
    constexpr int try_again = 1;
    if (Instance* window = show_in_view("Dialog", 128, 64, -1010)) set_field(*window, "type", int64_t(try_again));
  }
};

// Three words; the first two swell while they are there.
class ReadyImage : public Banner {
  void stand() override {
    constexpr double word = 15;
    // Ages 1 to 15 show the first word, 16 to 30 the second, and later ones the third. The scale
    // replaces the one that step() has just set: it reaches 1.1 at age 15 and drops to about 1.007
    // at age 16, as the next word begins.
    image_index = std::min(std::floor((age - 1) / word), 2.0);
    image_xscale = image_yscale = image_index < 2 ? 1 + (age - image_index * word) / 150 : 1;
  }
  void over() override {
    LevelMain* level = level_main();
    if (!level) return;
    level->ready_banner_due = false;
    level->alarm[LevelMain::StartBattle] = 1;
  }
};

// What sleeps on the field wakes up as soon as it has arrived.
class FinalWaveImage : public Banner {
 public:
  bool arrived = false;
  FIELDS(Banner, arrived)

 private:
  void stand() override {
    if (arrived) return;
    // stand() comes again in every frame. Without this mark the countdown would be put back to 45
    // each time and never run out, and the sleepers' alarms would be put back as well.
    arrived = true;
    alarm[Go] = 45;
    sound_play(sndFinalWave);
    for (const NamedKind sleeper : {NamedKind("CoffinLid"), NamedKind("GargoyleStatue")})
      sleeper.each([](Instance& instance) { instance.alarm[0] = 30; });
  }
};

constexpr double over_field = -810;

}  // namespace

const BannerKind kind::LoseImage{
    {"LoseImage", &kind::LevelObject, make<::LoseImage>, {.sprite = sprLose, .depth = -850}},
    {.life = 180, .appears = 20, .scale = 0, .shakes = 90, .stands_still_with_level = false}};
const BannerKind kind::ReadyImage{
    {"ReadyImage", &kind::LevelObject, make<::ReadyImage>, {.sprite = sprReadySetWeapon, .depth = over_field}},
    {.life = 75, .sound = sndReadySetWeapon, .stands_still_with_level = false}};
const BannerKind kind::FinalWaveImage{
    {"FinalWaveImage", &kind::LevelObject, make<::FinalWaveImage>, {.sprite = sprFinalWave, .depth = over_field}},
    {.appears = 21, .alpha = 0, .scale = 5}};
const BannerKind kind::SpudowImage{{"SpudowImage", &kind::LevelObject, make<Banner>, {.sprite = sprSpudow}},
                                   {.life = 30, .shakes = 30}};
const BannerKind kind::ExplodedDirt{{"ExplodedDirt", &kind::LevelObject, make<Banner>, {.sprite = sprExplodedDirt}},
                                    {.life = 60}};
