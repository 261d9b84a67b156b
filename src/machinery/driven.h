#pragma once
#include "combat/weapon.h"

// Machines that do their work once for every drive, then have to recover.
class Driven : public Weapon {
 public:
  bool ready = true;
  FIELDS(Weapon, ready)

  enum DrivenAlarm { Ready = 0 };
  void alarm_event(int) override { ready = true; }

 protected:
  void recover(double frames) {
    drived = 0;
    ready = false;
    alarm[Ready] = frames;
  }
};
