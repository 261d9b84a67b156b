// Machines that matter to the level as a whole.
#include "assets.h"
#include "combat/weapon.h"
#include "kinds.h"
#include "level/level_table.h"
#include "steering.h"
#include "waves/summon.h"

namespace {

// While it stands all cards are cheaper, and free for a star shard: cards/card_table.cpp.
class Steamer : public Weapon {
 public:
  double quake_timer = 0;  // left of the star shard
  FIELDS(Weapon, quake_timer)

  void step() override {
    Weapon::step();
    shining = !unable;
    sprite_index = unable ? sprSteamer : sprBurningSteamer;
    image_speed = stopped ? 0 : 0.5;
    if (stopped) return;
    spend_star_shard(quake_timer, 120);
  }
};

// Must be guarded: with it the level is lost.
class BrainInVat : public Weapon {
 public:
  void create() override {
    Weapon::create();
    constexpr double health[] = {300, 300, 100, 1};
    hp = max_hp = health[situation().difficulty];
  }
  void step() override {
    Weapon::step();
    shining = !unable;
    sprite_index = unable ? sprBrainInVat : sprBurningBrianInVat;
    image_speed = stopped ? 0 : 0.5;
  }
  void destroy() override {
    Weapon::destroy();
    lose_objective();
  }
};

// As long as it waves, the monsters come in a hurry. When it falls it calls one that bears another flag.
class PurpleFlag : public Weapon {
 public:
  void step() override {
    if (is_paused()) return;
    take_team();
    if (hp <= 1) remove();
  }
  void destroy() override {
    static const FirstMatch<MonsterId> bearers{
        {{.stages = {stage::village}}, MonsterId::RallySkeletonServant},
        {{.stages = {stage::castle}}, MonsterId::RallyWitherSkeleton},
        {{.stages = {stage::temple}}, MonsterId::RallyGhost},
        {{.stages = {stage::garden}}, MonsterId::FlagSkeletonServant},
    };
    const Situation now = situation();
    if (now.stage != stage::dance_hall) summon_zombie(bearers.find(now, MonsterId::RallyZombie), 0, 1);
  }
};

}  // namespace

const WeaponKind kind::Steamer{{"Steamer", &kind::Weapon, make<::Steamer>, {.sprite = sprSteamer}}};
const WeaponKind kind::BrainInVat{{"BrainInVat", &kind::Weapon, make<::BrainInVat>, {.sprite = sprBrainInVat}}};
const WeaponKind kind::PurpleFlag{{"PurpleFlag", &kind::Weapon, make<::PurpleFlag>, {.sprite = sprPurpleFlag}}};
// Money collects itself as long as one stands: cards/money.cpp.
const WeaponKind kind::GoldMagnetBlock{{"GoldMagnetBlock", &kind::Weapon, nullptr, {.sprite = sprGoldMagnetBlock}}};
