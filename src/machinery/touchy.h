#pragma once
#include "combat/weapon.h"

// Answers whoever leans on it, again and again.
class Touchy : public Weapon {
 public:
  bool attack = false;  // touched since the last answer
  FIELDS(Weapon, attack)

  enum TouchyAlarm { Answer = 0 };

  void create() override {
    Weapon::create();
    alarm[Answer] = 1;
  }
  void alarm_event(int) override {
    alarm[Answer] = pause_between_answers();
    if (attack) answer();
    attack = false;
  }
  void touched_by(Combatant&) override { attack = true; }

 protected:
  virtual double pause_between_answers() const { return 26; }
  virtual void answer() = 0;
};
