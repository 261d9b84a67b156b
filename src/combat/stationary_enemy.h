#pragma once
#include "enemy.h"

// What fights for the monsters without walking: coffins, statues, racks, shields that are carried. It is never slowed,
// frozen, stunned or poisoned. At 0 health it is `dead`; how it breaks is the child's business.
class StationaryEnemy : public Combatant {
 public:
  void create() override;
  void step() override;
  void touch(Instance& other) override;
  void pre_draw() override;
};

// Shields and barriers that a monster carries before it.
class Carried : public StationaryEnemy {
 public:
  Ref<Enemy> owner;
  FIELDS(StationaryEnemy, owner)
};
