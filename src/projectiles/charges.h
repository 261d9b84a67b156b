#pragma once
#include "combat/bullet.h"

// Blazing coals that burst at the first of the other side, or on the ground.
class FireCharge : public Bullet {
 public:
  double range = 40;
  bool expld = false;    // it bursts in this step
  bool special = false;  // shorts machines, far around
  bool spins = false;
  double firesi = 0;  // frame of its flame
  FIELDS(Bullet, range, expld, special, spins, firesi)

  void step() override;
  void hit(Combatant& target) override {
    Bullet::hit(target);
    expld = true;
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
  bool effect = false;  // its blast withers
  FIELDS(Bullet, is_blue, range, explodable, effect)

  void create() override;
  void step() override;
  void hit(Combatant&) override { explodable = true; }
  void reach_lane_edge() override {}

 private:
  void burst();
};
