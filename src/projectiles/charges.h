#pragma once
#include "combat/bullet.h"

// Blazing coals that burst at the first of the other side, or on the ground.
class FireCharge : public Bullet {
 public:
  double range = 40;
  bool bursts = false;   // it bursts in this step
  bool special = false;  // shorts machines, far around
  bool spins = false;
  double flame_frame = 0;
  FIELDS(Bullet, range, bursts, special, spins, flame_frame)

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
  bool explodable = false;
  bool withers = false;  // its blast withers
  FIELDS(Bullet, is_blue, range, explodable, withers)

  void create() override;
  void step() override;
  void hit(Combatant&) override { explodable = true; }
  void reach_lane_edge() override {}

 private:
  void burst();
};
