/*
 * Gives the banners between two parts of a level something to do beyond being seen. One sort keeps
 * the next wave waiting for as long as it is there and releases it at its end. The other darkens
 * the field step by step and, when it is destroyed, lifts the darkness and shows the night.
 */
#include "assets.h"
#include "banners.h"
#include "core/layers.h"
#include "level/enemy_controller.h"
#include "level/field/battle_rooms.h"
#include "level/level_main.h"
#include "runtime/world.h"

// Banners between two parts of a level.

namespace {

// No wave comes while it is there; the next one comes as it goes.
class LevelTitle : public Banner {
 public:
  void create() override {
    Banner::create();
    hold_waves(2);
  }
  void step() override {
    // Sets the wave's countdown back to 2 in every step, paused or not. It must come before
    // Banner::step(): in the last step over() sets it to 1, and that value has to remain.
    hold_waves(2);
    Banner::step();
  }

 private:
  void over() override { hold_waves(1); }
  static void hold_waves(double frames) {
    if (EnemyController* waves = enemy_controller()) waves->alarm[EnemyController::NextWave] = frames;
  }
};

// The field sinks into darkness; when it can be seen again it is night.
class NightFall : public Banner {
 public:
  void create() override {
    Banner::create();
    const View& view = world().view;
    world().create(kind::DuskVeil, view.x, view.y, -770);
  }
  void step() override {
    Banner::step();
    LevelMain* level = level_main();
    if (!alive() || !level) return;
    // From 0 the darkness is complete after 13 steps. While the banner fades it no longer grows
    // but is still drawn, until destroy() clears it.
    if (!pausing && !fading && level->dark_alpha < 1) level->dark_alpha += 0.08;
    draw_darkness(level->dark_alpha);
  }
  void destroy() override {
    LevelMain* level = level_main();
    if (!level) return;
    level->dark_alpha = 0;
    show_night(*level);
    world().each(kind::PirateSea, [](Instance& sea) { sea.remove(); });
  }
};

// The 60 steps of appearing count within the life of 90, so a title stands fully for about 30 and
// then fades for 60.
constexpr BannerRow shown{.life = 90, .appears = 60, .alpha = 0, .fades = 60};
constexpr KindLook title(Sprite picture) { return {.sprite = picture, .depth = -810}; }

}  // namespace

const BannerKind kind::CastleTitle{{"CastleTitle", &kind::LevelObject, make<::LevelTitle>, title(sprLevelTitle)},
                                   shown};
const BannerKind kind::TempleTitle{{"TempleTitle", &kind::LevelObject, make<::LevelTitle>, title(sprLevelTitle2)},
                                   shown};
const BannerKind kind::TombTitle{{"TombTitle", &kind::LevelObject, make<::LevelTitle>, title(sprLevelTitle3)}, shown};
const BannerKind kind::NightFall{{"NightFall", &kind::LevelObject, make<::NightFall>, title(sprLevelTitle4)},
                                 {.life = 120, .appears = 60, .alpha = 0, .fades = 60}};
