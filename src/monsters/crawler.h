#pragma once
#include "humanoid.h"

// Whatever walks on eight legs. A new one is a row, a picture of its death and a figure with the joints leg, short_leg,
// head and body.
class Crawler : public Humanoid {
 public:
  double head_angle = 0, head_phase = 0, body_angle = 0, body_phase = 0;
  FIELDS(Humanoid, head_angle, head_phase, body_angle, body_phase)

 protected:
  Gait gait() const override { return {11, 0.5}; }
  void swing_arms() override;  // it has none: its head bites
  Pose pose() const override;
};
