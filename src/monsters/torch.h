#pragma once
#include "humanoid.h"

// Carries a burning torch: machines near it burn down at once, and everybody else is scorched. Cold and death put it
// out for good.
struct TorchRow {
  double left = 80, right = 0;    // how far machines burn, whichever way its bearer walks
  double ahead = 80, behind = 0;  // how far the flame scorches
  double damage = 5;              // of the flame, a frame
  bool whirled = false;  // round his head, as long as he walks: it reaches any height, but doesn't turn with him
};

void burst_flames(Combatant& burnt);  // from one who burns to death
void throw_embers(Humanoid& bearer);

class Torch : public AbilityWith<TorchRow> {
 public:
  bool burning = true;
  double torch_angle = 0;       // degrees that it has turned
  double right_hand_angle = 0;  // of the arm that holds it still

  using AbilityWith::AbilityWith;
  void each_field(const FieldCallback& visit) override { VISIT_FIELDS(visit, burning, torch_angle, right_hand_angle); }

  void begin_step(Humanoid& bearer) override;
  void act(Humanoid& bearer) override;
  void destroy(Humanoid&) override;
  void pose(const Humanoid&, Pose& pose) const override;
  bool draw_limb(const Humanoid& bearer, const Limb& limb, const LimbPlace& place) const override;

 private:
  Playing whirring_ = 0;

  void whirr(const Humanoid& bearer);
  void burn(Humanoid& bearer) const;
};
