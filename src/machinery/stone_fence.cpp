#include "assets.h"
#include "combat/factories.h"
#include "combat/machine_painter.h"
#include "kinds.h"
#include "level/field/cell.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Stands round another machine and takes the blows for it. A star shard makes all its neighbours invincible for a
// while.
class StoneFence : public Machine {
 public:
  Ref<Machine> guarded;
  FIELDS(Machine, guarded)

  void placed(Cell* cell) override {
    if (cell) cell->fence = *this;
  }
  void step() override {
    Machine::step();
    depth = -z - 4;
    guarded = nullptr;
    world().each<Machine>(kind::Machine, [&](Machine& other) {
      if (other.protector == *this && !other.is(kind::LilyPad)) guarded = other;
    });
    image_index = cracked();
    if (stopped || !star_power) return;
    star_power = 0;
    sound_play(sndIronCurtain, {.priority = 10});
    const Blast reach{x, y, z, 1 - party, 120};
    world().each<Machine>(kind::Machine, [&](Machine& other) {
      if (other.party == party && in_blast(other, reach)) other.curtain_timer = 150;
    });
  }

  // The back of the ring, then whatever it guards, then its front
  void draw_behind_guarded() override { MachinePainter(*this).part(sprStoneFenceBack, image_index); }
  void compose(MachinePainter& paint) const override {
    if (!guarded) paint.part(sprStoneFenceBack, image_index);
    paint.part(sprStoneFenceCover, image_index);
  }
};

const MachineKind kind::StoneFence{{"StoneFence", &kind::Machine, make<::StoneFence>, {.sprite = sprStoneFence}},
                                   {.hp = 6000}};
