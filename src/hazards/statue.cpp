#include "combat/bursts.h"
#include "combat/factories.h"
#include "kinds.h"
#include "level/effects/field_effects.h"
#include "level/named_kind.h"
#include "runtime/random.h"
#include "runtime/world.h"

// A gargoyle that sleeps until the horde wakes it. Whoever breaks it in time is spared the monster.
class Statue : public Obstacle {
 public:
  enum StatueAlarm { Wake = 0 };  // set by flags and by the banner of the final wave

  void alarm_event(int) override {
    burst_rubble(*this, colour::dark_grey);
    release();
    strike();
    remove();
  }

 private:
  void release() {
    Enemy* woken = enemy_create(x - 16, y + 8, MonsterId::Gargoyle);
    if (!woken) return;
    woken->position_init(z, height);
    woken->row = row;
    woken->follow_master_of(*this);
    set_field(*woken, "head_kind", 1);
  }
  void strike() {
    auto& bolt = world().create<StatueBolt>(kind::StatueBolt, x, y);
    bolt.position_init(z, 0);
    bolt.yspeed = -128;
    sound_play(choose({sndThunderFlash1, sndThunderFlash2, sndThunderFlash3}), {.priority = 2});
  }
};

const ObstacleKind kind::GargoyleStatue{
    {"GargoyleStatue", &kind::StationaryEnemy, make<Statue>, {.sprite = sprGargoyleStatue}},
    {.breaks_machines = true, .two_stones = true}};
