#pragma once
#include "combatant.h"

// What fights for the monsters without walking: coffins, statues, racks, shields that are carried. It is never slowed,
// frozen, stunned or poisoned. At 0 health it is `dead`; how it breaks is the child's business.
class SoildEnemy : public Combatant {
 public:
  double armor_max = 0, xscaleModifier = 1;
  FIELDS(Combatant, armor_max, xscaleModifier)

  void create() override;
  void step() override;
  void touch(Instance& other) override;
  void pre_draw() override;
};
