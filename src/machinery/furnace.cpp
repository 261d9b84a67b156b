#include "assets.h"
#include "combat/factories.h"
#include "core/progress.h"
#include "kinds.h"
#include "level/energy.h"
#include "level/level_main.h"
#include "producer.h"
#include "runtime/sound.h"

// Throws out energy every twenty seconds; for a star shard ten times at once.
class Furnace : public Weapon {
 public:
  bool start = false;                 // it has begun to work
  FIELDS(Weapon, start)

  enum FurnaceAlarm { Produce = 0, Hurry = 1, HurryOver = 2 };  // the waves hold the first one once they are over

  void step() override {
    Weapon::step();
    sprite_index = unable ? sprFurnace : sprBurningFurnace;
    shining = !unable;
    image_speed = stopped ? 0 : 0.5;
    if (stopped) return;
    if (!start) alarm[Produce] = produces_nothing() ? never : 150;
    start = true;
    glow_before(*this, alarm[Produce]);
    if (bean) return;
    alarm[Hurry] = 5;
    alarm[HurryOver] = 60;
  }

  void alarm_event(int number) override {
    if (number == Produce) {
      produce();
    } else if (number == Hurry) {
      alarm[Hurry] = 6;
      alarm[Produce] = 1;
    } else {
      bean = 0;
      alarm[Hurry] = -1;
    }
  }

  void destroy() override {
    Weapon::destroy();
    const LevelMain* level = level_main();
    for (int i = !level ? 0 : level->puzzle == 3 ? 4 : level->minigame == 5 ? 15 : 0; i > 0; --i)
      item_create(x, z, 1, "Redstone");
  }

 private:
  static constexpr double never = 1e15;
  static bool produces_nothing() {
    const LevelMain* level = level_main();
    return level && (level->puzzle == 3 || level->minigame == 5);
  }
  void produce() {
    constexpr double interval[] = {600, 600, 680, 740};
    if (on_players_side()) {
      item_create(x, z, 1, "Redstone");
      sound_play(bean ? sndPotion : sndThrow, {.priority = 10});
      const int difficulty = level_main() ? std::clamp(level_main()->difficulty, 0, 3) : 1;
      alarm[Produce] = produces_nothing() ? never : interval[difficulty];
    } else {
      energy_add(-50);
      alarm[Produce] = 680;
    }
  }
};

const WeaponKind kind::Furnace{{"Furnace", &kind::Weapon, make<::Furnace>, {.sprite = sprFurnace}},
                               {.glow = {.size = 60, .colour = colour::yellow, .strength = 0.7}}};
