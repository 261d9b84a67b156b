#pragma once
#include "humanoid.h"

// Is the stronger as long as any of its crew is on the field, on whichever side, alive or not yet gone.
struct CrewRow {
  KindSet mates{};                      // its own kind never counts
  double protection = 0;                // the share of every blow that is ignored
  double damage = 0, damage_alone = 0;  // of its bite, each frame; 0: as its kind
  double haste = 0;                     // how much faster it is
  Colour tint = colour::white;
  bool shield = false;  // a red one is seen round it
};

class Crew : public AbilityWith<CrewRow> {
 public:
  bool together = false;

  using AbilityWith::AbilityWith;
  void each_field(const FieldCallback& visit) override { VISIT_FIELDS(visit, together); }

  void act(Humanoid& pirate) override;
  void pose(const Humanoid&, Pose& pose) const override {
    if (together) pose.blend = row.tint;
  }
  void draw(const Humanoid& pirate) const override;
};
