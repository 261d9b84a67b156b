#include "assets.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "core/progress.h"
#include "kinds.h"
#include "raising.h"
#include "runtime/random.h"

// Raises a nether warrior every twenty seconds, a troop for a star shard, and two more when it breaks.
class Eviltombstone : public Weapon {
 public:
  double summon_timer = 200;
  FIELDS(Weapon, summon_timer)

  void step() override {
    Weapon::step();
    if (stopped || !alive()) return;
    ParticleType soul = global::partSoul;
    soul.size = 0.1;
    soul.speed = {-2, 2};
    particles().burst(x + 1.5 * facing(), y - 10, soul, 3);
    if (bean && !restrained()) {
      raise(MonsterId::Reverser, 5000);
      raise(MonsterId::NetherArcher);
      raise(MonsterId::NetherLeader);
    }
    bean = 0;
    summon_timer = alarm_go(summon_timer);
    if (!alarm_triggered(summon_timer)) return;
    summon_timer = 650;
    if (global::level != 15.34_lv && chance(1, 10)) raise(MonsterId::Berserker);
    raise(MonsterId::NetherWarrior, 600);
  }
  void destroy() override {
    Weapon::destroy();
    raise(MonsterId::SkeletonMage, 600);
    raise(MonsterId::Reverser);
  }

 private:
  static bool restrained() {
    return global::level == 15.21_lv || global::level == 6.21_lv || global::level == 15.34_lv;
  }
  void raise(MonsterId type, double health = 0) { raise_dead(*this, type, health); }
};

const WeaponKind kind::Eviltombstone{
    {"Eviltombstone", &kind::Weapon, make<::Eviltombstone>, {.sprite = sprEviltombstone}}};
