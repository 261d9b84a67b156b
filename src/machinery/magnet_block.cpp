#include "armour_pull.h"
#include "assets.h"
#include "combat/factories.h"
#include "combat/kind_set.h"
#include "driven.h"
#include "kinds.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Driven, it tears the armour off all near it; hermits who stand on theirs die of that. A star shard reaches the whole
// field.
class MagnetBlock : public Driven {
 public:
  void step() override {
    Machine::step();
    if (stopped || !alive()) return;
    if (times_driven) pull(false, 600);
    if (star_power) pull(true, 800);
    image_index = ready ? 0 : 1;
  }

 private:
  void pull(bool everywhere, double recharge) {
    star_power = 0;
    recover(recharge);
    sound_play(sndFlame, {.priority = 10});
    const Blast reach{x, middle(), z, party, 200};
    bool any = everywhere;
    world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
      if (monster.party != party && (everywhere || in_blast(monster, reach))) any |= pull_armour(monster);
    });
    static const KindSet hermits("WickedHermitZombie");
    if (any)
      world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
        if (monster.party != party && hermits.holds(monster)) monster.die(DeathReason::Ordinary);
      });
  }
};

const MachineKind kind::MagnetBlock{{"MagnetBlock", &kind::Machine, make<::MagnetBlock>, {.sprite = sprMagnetBlock}}};
