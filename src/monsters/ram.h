#pragma once
#include "humanoid.h"

// Hits everybody of the other side whom it touches, with a bonk. Gives how many there were.
int bump(Enemy& runner, double damage);

// Charges at four times its speed until it runs into somebody. Afloat it throws up waves before it.
struct RamRow {
  double damage = 150;
  double afloat = 0;   // where it swims; 0: the same
  double wrecked = 0;  // health that each blow costs it, and its boat; 0: nothing
};
class Ram : public AbilityWith<RamRow> {
 public:
  bool dash = true;       // still charges
  double wave_timer = 5;  // frames until the next wave

  using AbilityWith::AbilityWith;
  void each_field(const FieldCallback& visit) override { VISIT_FIELDS(visit, dash, wave_timer); }
  void act(Humanoid& runner) override;
};
