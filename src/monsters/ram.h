#pragma once
#include "humanoid.h"

// Hits everybody of the other side whom it touches, with a bonk. False: there was nobody.
bool bump(Enemy& runner, double damage);

// Charges at four times its speed until it runs into somebody.
struct RamRow {
  double damage = 150;
  double afloat = 0;  // where it swims; 0: the same
};
class Ram : public AbilityWith<RamRow> {
 public:
  bool dash = true;  // still charges

  using AbilityWith::AbilityWith;
  void each_field(const FieldCallback& visit) override { VISIT_FIELDS(visit, dash); }
  void act(Humanoid& runner) override;
};
