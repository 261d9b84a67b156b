#pragma once

// Countdowns kept in plain fields, stepped once a frame by their owner:
//   cry_timer = alarm_go(cry_timer);
//   if (alarm_triggered(cry_timer)) ...
// Set to N they read N-1 ... 1, 0 (triggered) and then rest at -1. An alarm stands still while time is stopped, so one
// that has just triggered reads as triggered in every frame of the stop; a timer never stands still.
namespace global {
inline int TimeStopping = 0;
}

// A step of 0 counts as 1; a negative one counts up and never triggers.
inline double timer_go(double value, double step = 1) {
  if (step == 0) step = 1;
  if (value <= -1) return value;
  const double next = value - step;
  if (value > 0 && next <= 0) return 0;  // whatever the step, it stops on exactly 0
  if (value == 0 && next < 0) return -1;
  return next;
}
inline double alarm_go(double value, double step = 1) { return global::TimeStopping ? value : timer_go(value, step); }
inline bool alarm_triggered(double value) { return value == 0; }
