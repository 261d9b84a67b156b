#pragma once
#include "combat/bullet.h"

// A little bot that clamps onto a monster, rides on it, then hops to the next; after six hops it blows up.
class Parabots : public Bullet {
 public:
  bool sticking = false;
  Ref<Combatant> stuck_in, last_holder;  // the holder, and the one before
  double stick_timer = 50;
  int hops = 0;
  double warn_timer = 1;
  bool mega = false;  // about to blow up, whatever it does
  double bomb_timer = 40;
  FIELDS(Bullet, sticking, stuck_in, last_holder, stick_timer, hops, warn_timer, mega, bomb_timer)

  void step() override;
  bool may_hit(const Combatant& target) const override;
  void use_up(Combatant& target) override;

 private:
  void hop();
  void blink();
  void burst(double radius, double strength);
};
