#include "assets.h"
#include "combat/weapon.h"
#include "kinds.h"
#include "runtime/sound.h"

// Laid on a machine, these do their work at once (placing_table in combat/factories.cpp), float up and are gone: silk
// sends it to sleep, powder wakes a night machine for good.
class FloatingAway : public Weapon {
 public:
  void create() override {
    Weapon::create();
    shadow.off = true;
    sound_play(sndSparkle, {.priority = 10});
  }
  void step() override {
    Weapon::step();
    yspeed += 0.1;
    image_alpha -= 1.0 / 30;
    if (image_alpha > 1e-5) return;
    die(DeathReason::AtOnce);
    remove();
  }
};

const WeaponKind kind::DreamSilk{{"DreamSilk", &kind::Weapon, make<FloatingAway>, {.sprite = sprDreamSilk}}};
const WeaponKind kind::GlowPowder{{"GlowPowder", &kind::Weapon, make<FloatingAway>, {.sprite = sprGlowPowder}}};
