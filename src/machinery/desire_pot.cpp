/*
 * Looks for carriers of star shards on each frame it can act, notes them in coveted and sends out
 * a bolt where a newly noted one stands, with the pot as its owner. A star shard of its own is
 * spent on thrown cards. Its destruction calls grant_desire, which draws what was in it.
 */
#include <array>

#include "assets.h"
#include "combat/enemy.h"
#include "combat/field.h"
#include "combat/machine.h"
#include "combat/sound_sets.h"
#include "desires.h"
#include "kinds.h"
#include "projectiles/desire_bolt.h"
#include "projectiles/kinds.h"
#include "runtime/world.h"

// Turns the star shards that monsters carry into free cards. Nobody knows what it holds until it breaks.
class DesirePot : public Machine {
 public:
  std::array<Ref<Enemy>, 16> coveted;
  FIELDS(Machine, coveted)

  void step() override {
    Machine::step();
    if (stopped || !alive()) return;
    world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
      if (!monster.on_players_side() && !monster.dead && monster.carries_star_shard && monster.x < field_right)
        covet(monster);
    });
    if (!star_power) return;
    star_power = 0;
    sound_play(sndArcaneIntellect, {.priority = 10});
    throw_cards(*this);
  }
  void destroy() override {
    Machine::destroy();
    play_one(sounds::pot_breaks);
    grant_desire(*this);
  }

 private:
  void covet(Enemy& monster) {
    for (Ref<Enemy>& slot : coveted) {
      if (slot == monster) return;
      // A slot is free once its monster is gone or dead. While sixteen living monsters are noted,
      // a further one gets no bolt.
      if (slot && !slot->dead) continue;
      slot = monster;
      sound_play(sndShadowCast, {.priority = 10});
      auto& bolt = world().create<DesireBolt>(kind::DesireBolt, monster.x, monster.middle(), monster.depth - 1);
      // The bolt sets out from the monster, so its starting values come from there and not from
      // the pot.
      bolt.position_init(monster.z, monster.height);
      bolt.height_start = monster.height;
      bolt.zstart = monster.z;
      bolt.owner = this;
      return;
    }
  }
};

const MachineKind kind::DesirePot{{"DesirePot", &kind::Machine, make<::DesirePot>, {.sprite = sprDesirePot}}};
