// Machines that matter to the level as a whole.
#include "assets.h"
#include "combat/enemy.h"
#include "combat/weapon.h"
#include "core/countdown.h"
#include "kinds.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "waves/summon.h"

namespace {

// While it stands all cards are cheaper, and free for a star shard: cards/card_table.cpp.
class Steamer : public Weapon {
 public:
  double quake_timer = 0;             // left of the star shard
  FIELDS(Weapon, quake_timer)

  void step() override {
    Weapon::step();
    shining = !unable;
    sprite_index = unable ? sprSteamer : sprBurningSteamer;
    image_speed = stopped ? 0 : 0.5;
    if (stopped) return;
    if (bean && quake_timer <= 0) quake_timer = 120;
    quake_timer = timer_go(quake_timer);
    if (alarm_triggered(quake_timer)) bean = 0;
  }
};

// Must be guarded: with it the level is lost.
class BrainInVat : public Weapon {
 public:
  void create() override {
    Weapon::create();
    constexpr double health[] = {300, 300, 100, 1};
    HP = maxHP = health[situation().difficulty];
  }
  void step() override {
    Weapon::step();
    shining = !unable;
    sprite_index = unable ? sprBrainInVat : sprBurningBrianInVat;
    image_speed = stopped ? 0 : 0.5;
  }
  void destroy() override {
    Weapon::destroy();
    constexpr int failed_objective = 3;
    if (LevelMain* level = level_main()) level->death = failed_objective;
  }
};

// As long as it waves, the monsters come in a hurry. When it falls it calls one that bears another flag.
class PurpleFlag : public Weapon {
 public:
  void step() override {
    take_team();
    if (HP <= 1) remove();
  }
  void destroy() override {
    const int stage = level_main() ? static_cast<int>(level_main()->stage) : 0;
    constexpr int bearer = 256, of_none = 0;
    constexpr int by_stage[] = {bearer, 260,    bearer, 257,    bearer, bearer, 258,
                                bearer, bearer, bearer, 259,    bearer, bearer};
    const int type = stage >= 0 && stage < static_cast<int>(std::size(by_stage)) ? by_stage[stage] : of_none;
    if (type) summon_zombie(type, 0, 1);
  }
};

}  // namespace

const WeaponKind kind::Steamer{{"Steamer", &kind::Weapon, make<::Steamer>, {.sprite = sprSteamer}}};
const WeaponKind kind::BrainInVat{{"BrainInVat", &kind::Weapon, make<::BrainInVat>, {.sprite = sprBrainInVat}}};
const WeaponKind kind::PurpleFlag{{"PurpleFlag", &kind::Weapon, make<::PurpleFlag>, {.sprite = sprPurpleFlag}}};
// Money collects itself as long as one stands: cards/money.cpp.
const WeaponKind kind::GoldMagnetBlock{{"GoldMagnetBlock", &kind::Weapon, nullptr, {.sprite = sprGoldMagnetBlock}}};
