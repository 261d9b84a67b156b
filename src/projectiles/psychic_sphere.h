#pragma once
#include "combat/bullet.h"

// Hovers, then darts at a point. Whoever it strikes changes sides for as long as its firer lives.
class PsychicSphere : public Bullet {
 public:
  double rising_timer = 30, move_timer = 60;
  double aim_x = 0, aim_y = 0, aim_z = 0;  // y: the height above the flat field
  FIELDS(Bullet, rising_timer, move_timer, aim_x, aim_y, aim_z)

  void create() override;
  void step() override;
  void destroy() override;
  bool may_hit(const Combatant& target) const override { return !target.charmed; }
  void strike(Combatant& target) override;
};
