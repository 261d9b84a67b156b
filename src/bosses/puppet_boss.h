#pragma once
#include "attack_clock.h"
#include "combat/boss.h"
#include "combat/puppet.h"

// A boss drawn from limbs that keyframes move. His figure in assets/figures.tsv has the name of his kind.
class PuppetBoss : public Boss {
 public:
  Puppet puppet;
  AttackClock clock;
  FIELDS(Boss, puppet, clock)

  void draw() override;

 protected:
  virtual Pose pose() const;
  virtual LimbPicture picture_of(const Limb&, LimbPicture usual) const { return usual; }
  virtual void draw_own_limb(const Limb&, const LimbPlace&) const {}  // those marked `own` in figures.tsv

  void draw_body(double at_x, double at_y) const override;
  void draw_limbs(const Pose& pose) const;
  LimbPlace place_of(Joint joint) const;                    // of the limb that it turns
  Point point_on(Joint joint, double dx, double dy) const;  // so far from there, turned with the limb
};

// How far a bent leg reaches down: `bone` is the way along each of its halves.
double leg_reach(double thigh_turn, double shin_turn, Point bone);
