#include "assets.h"
#include "core/countdown.h"
#include "fog.h"
#include "kinds.h"
#include "level/energy.h"
#include "level/level_main.h"
#include "runtime/sound.h"

// By night a trickle of energy, wider once it has unfolded. A star shard makes it shine for good.
class MoonlightSensor : public Weapon {
 public:
  double advance_timer = 3600;
  bool advanced = false;
  bool ultimate_begun = false;  // its star shard has been heard
  FIELDS(Weapon, advance_timer, advanced, ultimate_begun)

  bool lit() const override { return shining; }

  void step() override {
    Weapon::step();
    shining = star_power && !unable;
    const LevelMain* level = level_main();
    if (stopped || global::TimeStopping || !level) return;
    unfold();
    const bool easy = on_players_side() && level->difficulty == difficulty::easy;
    const double side = on_players_side() ? 1 : -1;
    if (!level->victory && !level->choosing) energy_add(side * (easy ? 2 : 1) * (advanced ? 5.0 / 144 : 1.0 / 48));
    if (!star_power) return;
    advance_timer = std::min(advance_timer, 1.0);
    energy_add(on_players_side() ? 5.0 / 96 + (easy ? 5.0 / 144 : 0) : -5.0 / 144);
    if (!ultimate_begun) sound_play(sndSparkle, {.priority = 10});
    ultimate_begun = true;
    clear_fog(*this, 180, 2);
  }

 private:
  void unfold() {
    advance_timer = alarm_go(advance_timer);
    if (alarm_triggered(advance_timer) && !advanced) {
      advanced = true;
      sound_play(sndScrew, {.priority = 10});
    }
    constexpr double open = 5;
    if (advanced && std::round(image_index) < open) image_index += 1.0 / 3;
  }
};

const WeaponKind kind::MoonlightSensor{
    {"MoonlightSensor", &kind::Weapon, make<::MoonlightSensor>, {.sprite = sprMoonlightSensor}},
    {.glow = {.size = 240, .colour = colour::blue, .reveals = 240}}};
