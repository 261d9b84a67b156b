#pragma once
#include "combat/machine.h"
#include "level/level_table.h"

// Machines that do their work once for every drive, then have to recover.
class Driven : public Machine {
 public:
  bool ready = true;
  FIELDS(Machine, ready)

  enum DrivenAlarm { Ready = 0 };
  void alarm_event(int) override { ready = true; }

 protected:
  void recover() {
    constexpr double by_difficulty[] = {400, 400, 600, 800};
    recover(by_difficulty[situation().difficulty]);
  }
  void recover(double frames) {
    times_driven = 0;
    ready = false;
    alarm[Ready] = frames;
  }
};
