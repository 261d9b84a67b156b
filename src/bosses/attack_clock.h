#pragma once
#include <initializer_list>

#include "core/countdown.h"
#include "runtime/fields.h"

// A boss rests, then makes the next attack of his cycle that has any sense just now:
//   if (clock.due(puppet.playing(Stand), 50, speed_modifier))
//     puppet.play(attacks[clock.next({sees_machine_ahead(), true, true})]);
class AttackClock {
 public:
  double rest_left = 0;
  int order = 0;  // the attack of the cycle that he tries next

  // Runs only while he rests. True in the frame in which the rest is over.
  bool due(bool resting, double rest, double speed = 1) {
    rest_left = alarm_go(rest_left, speed);
    if (!resting) rest_left = rest;
    return alarm_triggered(rest_left);
  }

  // Tells for each attack whether it makes sense. At least the last one that is tried must.
  int next(std::initializer_list<bool> sensible) {
    const int cycle = static_cast<int>(sensible.size());
    int attack = order;
    for (int tried = 1; tried < cycle && !sensible.begin()[attack]; ++tried) attack = (attack + 1) % cycle;
    order = (attack + 1) % cycle;
    return attack;
  }

  PARTS(rest_left, order)
};
