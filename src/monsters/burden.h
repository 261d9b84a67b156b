#pragma once
#include "combat/enemy.h"

// What a monster carries or pushes: a fighter of its own. Its bearer places and draws it until he lets it go for good.
class Burden : public Enemy {
 public:
  bool held = true;
  Ref<Enemy> owner;
  FIELDS(Enemy, held, owner)

  void create() override;
  void step() override;
  void draw() override;
  void draw_held(double ahead, double up);  // beside its owner, turned with him

 protected:
  virtual void act() {}        // alive, in the battle
  virtual void shatter() = 0;  // how it breaks
  virtual void let_out() {}    // whoever was inside
};
