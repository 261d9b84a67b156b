#include "assets.h"
#include "combat/weapon.h"
#include "kinds.h"
#include "runtime/sound.h"

// Sends the machine on which it is laid to sleep, and is gone.
class DreamSilk : public Weapon {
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

const WeaponKind kind::DreamSilk{{"DreamSilk", &kind::Weapon, make<::DreamSilk>, {.sprite = sprDreamSilk}}};
