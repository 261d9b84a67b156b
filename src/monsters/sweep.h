#pragma once
#include "humanoid.h"

// Swings a broadsword while somebody stands in its way, and strikes all at once who are near, before it and behind. It
// hurts nobody in between.
struct SweepRow {
  double every = 30;  // frames
  double damage = 2000;
  double swing = 1;  // how fast the sword goes up and down: only seen
};

class Sweep : public AbilityWith<SweepRow> {
 public:
  double damage_timer = row.every;

  using AbilityWith::AbilityWith;
  void each_field(const FieldCallback& visit) override { VISIT_FIELDS(visit, damage_timer); }

  void create(Humanoid& swordsman) override { swordsman.basic_damage = swordsman.damage = 0; }
  void act(Humanoid& swordsman) override;
  bool swing_arms(Humanoid& swordsman) override;

 private:
  void strike(Humanoid& swordsman) const;
};
