#pragma once
#include "combat/machine.h"

// Answers whoever leans on it, again and again.
class Touchy : public Machine {
 public:
  bool touched = false;  // since the last answer
  FIELDS(Machine, touched)

  enum TouchyAlarm { Answer = 0 };

  void create() override {
    Machine::create();
    alarm[Answer] = 1;
  }
  void alarm_event(int) override {
    alarm[Answer] = pause_between_answers();
    if (touched) answer();
    touched = false;
  }
  void touched_by(Combatant&) override { touched = true; }

 protected:
  virtual double pause_between_answers() const { return 26; }
  virtual void answer() = 0;
};
