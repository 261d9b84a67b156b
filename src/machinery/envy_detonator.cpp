/*
 * Blows up money on the ground when driven, and shots on a shard. Both are handled in step(),
 * which clears each cause as it is used, so several drives gathered before one step count as a
 * single blast.
 */
#include "assets.h"
#include "cards/item.h"
#include "cards/kinds.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/kind_set.h"
#include "driven.h"
#include "kinds.h"
#include "runtime/sound.h"
#include "runtime/world.h"
#include "shot_blast.h"

// Driven, it blows up the money that lies about. A star shard makes the shots of its side burst where they fly.
class EnvyDetonator : public Driven {
 public:
  void step() override {
    Machine::step();
    if (stopped || !alive()) return;
    if (times_driven) blow_up_money();
    if (star_power) burst_all_shots(*this);
    star_power = 0;
    image_index = ready ? 0 : 1;
  }

 private:
  void blow_up_money() {
    // Sets times_driven to 0, without which the next step would blow up again, and starts the wait
    // shown by image_index.
    recover();
    sound_play(sndFlame, {.priority = 10});
    static const KindSet spared("Redstone Gunpowder Diamond ClearItem IronIngot CopperIngot");
    world().each<Item>(kind::Item, [&](Item& item) {
      // The side is that of global::OwnParty, not the machine's own; money still in the air is
      // left.
      if (item.height > 0 || item.party != global::OwnParty || spared.holds(item)) return;
      // Blast and worth are taken before the item is removed.
      const Blast blast{item.x, item.y, item.z, item.party, 50};
      const double strength = worth(item);
      item.remove();
      burst_explosion(blast.x, blast.y, blast.radius, 64, 64);
      if (strength) explode(blast, strength, DamageType::Electric);
    });
  }
  static double worth(const Item& item) {
    constexpr std::pair<const char*, double> strengths[] = {
        {"GoldNugget", 20}, {"GoldIngot", 100}, {"Emerald", 200}, {"Ruby", 500}};
    for (const auto& [name, strength] : strengths)
      if (item.kind().name == std::string_view(name)) return strength;
    // Kinds outside the table that are not spared still vanish with a burst, but set off no
    // damage.
    return 0;
  }
};

const MachineKind kind::EnvyDetonator{
    {"EnvyDetonator", &kind::Machine, make<::EnvyDetonator>, {.sprite = sprEnvyDetonator}}};
