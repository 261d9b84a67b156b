#pragma once
#include "humanoid.h"

// Stops as soon as somebody is ahead and shoots every so often. What it has aimed already still counts when it finds
// the next one.
struct MarksmanRow {
  const Kind* shot = nullptr;
  double damage = 0, speed = 14;  // pixels a frame
  WaitRow every{};
  int shots = 0;              // after them it goes on and bites; 0: they never run out
  double furthest = 940;      // it doesn't shoot from further out
  bool in_time_stop = false;  // aims on while time stands still
};

class Marksman : public AbilityWith<MarksmanRow> {
 public:
  double fire_timer = row.every.drawn();
  int shots_left = row.shots;

  using AbilityWith::AbilityWith;
  void each_field(const FieldCallback& visit) override { VISIT_FIELDS(visit, fire_timer, shots_left); }

  void act(Humanoid& shooter) override;
  bool shoots() const { return shots_left > 0 || !row.shots; }
};
