/*
 * Runs a timer that throws out powder, beside the blast that Touchy's hook answer() sets off. The
 * shard isn't used up here, so each powder thrown after it is dangerous.
 */
#include "assets.h"
#include "cards/energy_items.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/energy.h"
#include "producer.h"
#include "runtime/sound.h"
#include "touchy.h"

// Throws out gunpowder and blows up whoever touches it, again and again, without harm to itself. After a star shard its
// powder is the dangerous kind.
class GunpowderBarrel : public Touchy {
 public:
  static constexpr double range = 105;
  double produce_timer = 150;
  FIELDS(Touchy, produce_timer)

  void step() override {
    Touchy::step();
    image_index = star_power ? 1 : 0;
    if (stopped) return;
    produce_timer = alarm_go(produce_timer);
    if (alarm_triggered(produce_timer)) produce();
    glow_before(*this, produce_timer);
  }

 protected:
  void answer() override {
    // The two bursts are only for show; explode() does the 800 damage over the same range.
    burst_explosion(x, middle(), range);
    global::ps_above.burst(around(x, middle(), range), global::partStatic, 64);
    explode({x, middle(), z, party, range}, 800);
  }

 private:
  void produce() {
    // Wound up before the side is asked, so the other side's barrel goes on taking 50 energy every
    // round.
    produce_timer = 680;
    if (!on_players_side()) return energy_add(-50);
    // The cast relies on this name making a Gunpowder.
    auto& powder = static_cast<Gunpowder&>(item_create(x, z, 1, "Gunpowder"));
    powder.party = party;
    powder.dangerous = star_power;
    sound_play(sndThrow, {.priority = 10});
  }
};

const MachineKind kind::GunpowderBarrel{
    {"GunpowderBarrel", &kind::Machine, make<::GunpowderBarrel>, {.sprite = sprGunpowderBarrel}},
    {.blast_resistance = true}};
