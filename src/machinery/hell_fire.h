#pragma once
#include "combat/machine.h"

// Flares up for every 60 points of damage that it takes, and kindles the arrows that fly through it. Its only star
// shard calls a meteor, which curses it: then it burns twice as hot.
class HellFire : public Machine {
 public:
  int flame_frame = 0;
  bool cursed_fire = false, meteor_summoned = false;
  FIELDS(Machine, flame_frame, cursed_fire, meteor_summoned)

  void step() override;
  void meet_bullet(Bullet& shot) override;
  void pre_draw() override;
  void compose(MachinePainter& paint) const override;
  const std::vector<Colour>& crack_colours() const override;

 private:
  void flare_up();
};
