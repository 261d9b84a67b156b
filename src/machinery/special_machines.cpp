// Machines that matter to the level as a whole.
#include "assets.h"
#include "combat/machine.h"
#include "kinds.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "steering.h"
#include "waves/summon.h"

namespace {

// While it stands all cards are cheaper, and free for a star shard: cards/card_table.cpp.
class Steamer : public Machine {
 public:
  double quake_timer = 0;  // left of the star shard
  FIELDS(Machine, quake_timer)

  void step() override {
    Machine::step();
    shining = !unable;
    sprite_index = unable ? sprSteamer : sprBurningSteamer;
    image_speed = stopped ? 0 : 0.5;
    if (stopped) return;
    spend_star_shard(quake_timer, 120);
  }
};

// Must be guarded: with it the level is lost, broken or charmed.
class BrainInVat : public Machine {
 public:
  void create() override {
    Machine::create();
    constexpr double health[] = {300, 300, 100, 1};
    hp = max_hp = health[situation().difficulty];
  }
  void step() override {
    Machine::step();
    shining = !unable;
    sprite_index = unable ? sprBrainInVat : sprBurningBrianInVat;
    image_speed = stopped ? 0 : 0.5;
  }
  // After the monsters' steps: as long as it stands, they undo any loss.
  void end_step() override {
    Machine::end_step();
    const bool taken = charmed && !on_players_side();
    if (taken && !level_main()->victory) lose_objective();
  }
  void destroy() override {
    Machine::destroy();
    lose_objective();
  }
};

// As long as it waves, the monsters come in a hurry. When it falls it calls one that bears another flag.
class PurpleFlag : public Machine {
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
    if (now.stage != stage::dance_hall) summon_monster(bearers.find(now, MonsterId::RallyZombie), 0, 1);
  }
};

}  // namespace

const MachineKind kind::Steamer{{"Steamer", &kind::Machine, make<::Steamer>, {.sprite = sprSteamer}}};
const MachineKind kind::BrainInVat{{"BrainInVat", &kind::Machine, make<::BrainInVat>, {.sprite = sprBrainInVat}}};
const MachineKind kind::PurpleFlag{{"PurpleFlag", &kind::Machine, make<::PurpleFlag>, {.sprite = sprPurpleFlag}}};
// Money collects itself as long as one stands: cards/money.cpp.
const MachineKind kind::GoldMagnetBlock{{"GoldMagnetBlock", &kind::Machine, nullptr, {.sprite = sprGoldMagnetBlock}}};
