#pragma once
#include "puppet_boss.h"

// The four who hold the castle. They drop in from above, and end alike: on their own levels they stay lying while the
// music of the castle comes back; in the rush the next one is called.
class CastleBoss : public PuppetBoss {
 public:
  void step() override;
  void clean_up() override;

  bool next_called = false;
  double death_timer = 70;  // until the body fades, where it does
  FIELDS(PuppetBoss, next_called, death_timer)

 protected:
  void end_fight();  // in every step
  bool fall();       // the same. True: he has just landed, and hard
  void cast_shadow(double shadow_x, double vanishes_at, double widening = 0);
};
