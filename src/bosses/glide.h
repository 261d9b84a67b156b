#pragma once
#include "core/easing.h"
#include "level/field/position.h"

// The way of a boss from one place to the next, within a second.
struct Glide {
  static constexpr int way = 30;
  int moving_time = way;  // frames of it that are over
  double previous_x = 0, previous_z = 0, target_x = 0, target_z = 0;
  PARTS(moving_time, previous_x, previous_z, target_x, target_z)

  void begin(const FieldObject& boss, double x, double z) {
    moving_time = 0;
    previous_x = boss.x, previous_z = boss.z, target_x = x, target_z = z;
  }
  void run(FieldObject& boss) {
    if (moving_time >= way) return;
    ++moving_time;
    boss.x = ease_in_and_out(previous_x, target_x, way, moving_time);
    boss.z = ease_in_and_out(previous_z, target_z, way, moving_time);
  }
};
