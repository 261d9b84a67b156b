/*
 * A machine that throws seed cards on an alarm. The first step in which it is not stopped sets the
 * alarm, which then sets itself again each time it rings; star power bypasses it and throws the
 * stronger seed at once.
 */
#include "assets.h"
#include "cards/card_item.h"
#include "combat/factories.h"
#include "combat/games.h"
#include "kinds.h"
#include "level/level_table.h"
#include "runtime/sound.h"

// Grows bombs: it throws out a seed card every half a minute, and a stronger one for a star shard.
class Bomblossom : public Machine {
 public:
  bool started = false;
  FIELDS(Machine, started)

  enum BlossomAlarm { Drop = 0 };

  void step() override {
    Machine::step();
    shining = !unable;
    image_speed = stopped ? 0 : 0.15;
    // Where the player sends the monsters the alarm lies 1e15 frames off, so no seeds come by
    // themselves.
    if (!stopped && !started) alarm[Drop] = player_sends_monsters() ? never : 150;
    started |= !stopped;
    const bool ripe = alarm[Drop] <= 30;
    sprite_index = unable ? sprBomblossom : ripe ? sprBurningBomblossom : sprBurningBomblossom1;
    if (stopped || !star_power) return;
    // Used up in the same step, so it gives one strong seed and not one per frame.
    star_power = 0;
    drop(strong_seed);
  }
  void alarm_event(int) override {
    alarm[Drop] = player_sends_monsters() ? never : situation().difficulty == difficulty::hardest ? 1000 : 900;
    if (!on_players_side()) return;
    drop(seed);
    sound_play(sndThrow, {.priority = 10});
  }

 private:
  static constexpr double never = 1e15, seed = 1.1, strong_seed = 1.2;  // cards
  void drop(double card) { throw_card(x, z, height + 32, card); }
};

const MachineKind kind::Bomblossom{{"Bomblossom", &kind::Machine, make<::Bomblossom>, {.sprite = sprBomblossom}}};
