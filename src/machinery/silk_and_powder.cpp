#include "assets.h"
#include "combat/machine.h"
#include "kinds.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Laid on a machine, these do their work at once, float up and are gone: silk sends it to sleep, powder wakes a night
// machine for good.
class FloatingAway : public Machine {
 public:
  void create() override {
    Machine::create();
    shadow.off = true;
    sound_play(sndSparkle, {.priority = 10});
  }
  void step() override {
    Machine::step();
    yspeed += 0.1;
    image_alpha -= 1.0 / 30;
    if (image_alpha > 1e-5) return;
    die(DeathReason::AtOnce);
    remove();
  }

 protected:
  // On all in its cell
  void each_under_it(void (*change)(Machine&)) {
    world().each<Machine>(kind::Machine, [&](Machine& other) {
      if (other.row == row && std::abs(other.x - x) <= 32) change(other);
    });
  }
};

class DreamSilk : public FloatingAway {
 public:
  void placed(Cell*) override {
    each_under_it([](Machine& other) {
      other.sleeping = true;
      other.sleeping_timer = 700;
    });
  }
};
class GlowPowder : public FloatingAway {
 public:
  void placed(Cell*) override {
    each_under_it([](Machine& other) { other.nocturnal = other.charmed = false; });
  }
};

const MachineKind kind::DreamSilk{{"DreamSilk", &kind::Machine, make<::DreamSilk>, {.sprite = sprDreamSilk}}};
const MachineKind kind::GlowPowder{{"GlowPowder", &kind::Machine, make<::GlowPowder>, {.sprite = sprGlowPowder}}};
