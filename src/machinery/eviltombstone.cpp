/*
 * Raises monsters from a tombstone on a timer, on a shard and on destruction, all through
 * raise_dead(). The first wave comes after 200 frames, later ones after 650.
 */
#include "assets.h"
#include "combat/games.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "raising.h"
#include "runtime/random.h"

// Raises a nether warrior every twenty seconds, a troop for a star shard, and two more when it breaks.
class Eviltombstone : public Machine {
 public:
  double summon_timer = 200;
  FIELDS(Machine, summon_timer)

  void step() override {
    Machine::step();
    if (stopped || !alive()) return;
    // A local copy, so the shared particle type stays as it was.
    ParticleType soul = global::partSoul;
    soul.size = 0.1;
    soul.speed = {-2, 2};
    particles().burst(x + 1.5 * facing(), y - 10, soul, 3);
    if (star_power && !tombstones_fight()) {
      raise(MonsterId::Reverser, 5000);
      raise(MonsterId::NetherArcher);
      raise(MonsterId::NetherLeader);
    }
    // Spent even if tombstones_fight() kept the troop from rising.
    star_power = 0;
    summon_timer = alarm_go(summon_timer);
    if (!alarm_triggered(summon_timer)) return;
    summon_timer = 650;
    constexpr OnLevels too_strong{15.34_lv};
    // An extra beside the warrior, not in its place; on the levels named the dice are not even
    // rolled.
    if (!too_strong() && chance(1, 10)) raise(MonsterId::Berserker);
    raise(MonsterId::NetherWarrior, 600);
  }
  void destroy() override {
    Machine::destroy();
    raise(MonsterId::SkeletonMage, 600);
    raise(MonsterId::Reverser);
  }

 private:
  void raise(MonsterId type, double health = 0) { raise_dead(*this, type, health); }
};

const MachineKind kind::Eviltombstone{
    {"Eviltombstone", &kind::Machine, make<::Eviltombstone>, {.sprite = sprEviltombstone}}};
