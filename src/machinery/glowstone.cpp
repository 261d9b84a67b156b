#include "assets.h"
#include "combat/games.h"
#include "combat/machine.h"
#include "dazzle.h"
#include "fog.h"
#include "kinds.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Dazzles every monster as it comes, then lights its surroundings and guards the machines near it. A star shard dazzles
// them again, for longer.
class Glowstone : public Machine {
 public:
  void create() override {
    Machine::create();
    sound_play(sndGlowstone, {.priority = 10});
    flash({});
  }
  void step() override {
    Machine::step();
    if (stopped) return;
    if (star_power) flash({.frames = 45, .fading = 7.0 / 300, .stun = 220});
    star_power = 0;
    if (one_machine_steered()) hp -= 100;
    clear_fog(*this, 120, 1);
  }

 private:
  void flash(const Flash& how) const {
    dazzle(party, how);
    if (world().exists(kind::Enemy)) sound_play(sndStun, {.priority = 10});
  }
};

const MachineKind kind::Glowstone{
    {"Glowstone", &kind::Machine, make<::Glowstone>, {.sprite = sprGlowstone}},
    {.glow = {.size = 160, .colour = colour::yellow, .strength = 0.7, .while_unable = true}}};
