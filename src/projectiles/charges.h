#pragma once
#include "combat/bullet.h"

// Blazing coals that burst at the first of the other side, or on the ground.
class FireCharge : public Bullet {
 public:
  double range = 40;
  bool bursts = false;           // in this step
  bool shorts_machines = false;  // far around
  bool spins = false;
  double flame_frame = 0;
  FIELDS(Bullet, range, bursts, shorts_machines, spins, flame_frame)

  void step() override;
  void hit(Combatant& target) override {
    Bullet::hit(target);
    bursts = true;
  }
  void pre_draw() override;
  void draw() override;

 protected:
  virtual bool set_off_by(const Combatant& other) const;

 private:
  void burst();
};

// Bursts wherever it lands.
class WitherSkull : public Bullet {
 public:
  bool is_blue = false;
  double range = 40;
  bool bursts = false;
  bool withers = false;  // whom its blast hurts
  FIELDS(Bullet, is_blue, range, bursts, withers)

  void create() override;
  void step() override;
  void hit(Combatant&) override { bursts = true; }
  void reach_lane_edge() override {}

 private:
  void burst();
};
