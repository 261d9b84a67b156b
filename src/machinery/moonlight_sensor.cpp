/*
 * Adds a little energy at each step for the player's side, or takes it away when it stands on the
 * other. step() refreshes shining, which lit() reports, then lets unfold() run its timer and picks
 * the rate by unfolded. star_power isn't cleared here, so the extra energy and the clearing of fog
 * go on.
 */
#include "assets.h"
#include "core/countdown.h"
#include "fog.h"
#include "kinds.h"
#include "level/energy.h"
#include "level/level_main.h"
#include "runtime/sound.h"

// By night a trickle of energy, wider once it has unfolded. A star shard makes it shine for good.
class MoonlightSensor : public Machine {
 public:
  double unfold_timer = 3600;
  bool unfolded = false;
  bool special_begun = false;  // its star shard has been heard
  FIELDS(Machine, unfold_timer, unfolded, special_begun)

  bool lit() const override { return shining; }

  void step() override {
    Machine::step();
    // Set before the early return, so the light also follows unable while the sensor is stopped.
    shining = star_power && !unable;
    const LevelMain* level = level_main();
    if (stopped || global::TimeStopping || !level) return;
    unfold();
    const bool easy = on_players_side() && level->difficulty == difficulty::easy;
    const double side = on_players_side() ? 1 : -1;
    // Folded it gives 3/144 a step and unfolded 5/144, doubled for the player on easy. Nothing
    // flows during victory or choosing.
    if (!level->victory && !level->choosing) energy_add(side * (easy ? 2 : 1) * (unfolded ? 5.0 / 144 : 1.0 / 48));
    if (!star_power) return;
    // Cuts the remaining wait to one count at most, so a star shard also brings on the unfolding.
    unfold_timer = std::min(unfold_timer, 1.0);
    energy_add(on_players_side() ? 5.0 / 96 + (easy ? 5.0 / 144 : 0) : -5.0 / 144);
    if (!special_begun) sound_play(sndSparkle, {.priority = 10});
    special_begun = true;
    clear_fog(*this, 180, 2);
  }

 private:
  void unfold() {
    unfold_timer = alarm_go(unfold_timer);
    if (alarm_triggered(unfold_timer) && !unfolded) {
      unfolded = true;
      sound_play(sndScrew, {.priority = 10});
    }
    constexpr double open = 5;
    // From frame 0 this takes 14 steps: 14/3 is the first value that rounds to 5.
    if (unfolded && std::round(image_index) < open) image_index += 1.0 / 3;
  }
};

const MachineKind kind::MoonlightSensor{
    {"MoonlightSensor", &kind::Machine, make<::MoonlightSensor>, {.sprite = sprMoonlightSensor}},
    {.glow = {.size = 240, .colour = colour::blue, .reveals = 240}}};
