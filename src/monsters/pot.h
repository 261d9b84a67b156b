#pragma once
#include "combat/enemy.h"

// The burial pot on a carrier's back. As long as it is whole, a carrier that dies climbs out of it again.
class Pot : public Enemy {
 public:
  bool hold = true;  // the carrier has it, places it and draws it
  Ref<Enemy> owner;
  FIELDS(Enemy, hold, owner)

  void create() override;
  void step() override;
  void draw() override;
  void draw_held() { Enemy::draw(); }
  void revive_owner();  // asked for by a dying one
};
