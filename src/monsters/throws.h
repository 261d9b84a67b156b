#pragma once
#include "humanoid.h"

// Throws something ahead for every cell that it walks, whoever is there.
struct ThrowRow {
  const Kind* missile = nullptr;
  double speed = 7;   // pixels a frame
  double behind = 0;  // where it leaves the hand: pixels behind the thrower
};

class Throws : public AbilityWith<ThrowRow> {
 public:
  double throw_timer = 0;  // frames to the next one, at its full pace

  using AbilityWith::AbilityWith;
  void each_field(const FieldCallback& visit) override { VISIT_FIELDS(visit, throw_timer); }

  void create(Humanoid& thrower) override { take_aim(thrower); }
  void act(Humanoid& thrower) override;

 private:
  void take_aim(const Humanoid& thrower);
};
