/*
 * Nods the head between 0 and 15 degrees while biting, and otherwise sways head and body by 5
 * degrees either way.
 */
#include "crawler.h"

void Crawler::swing_arms() {
  if (mode == Attacking && !dead) {
    head_phase += damage_modifier;
    head_angle = 7.5 * (1 + std::sin(head_phase / 2));
    return;
  }
  head_angle = 5 * std::sin(++head_phase / 7);
  body_angle = 5 * std::sin(++body_phase / 7);
}

Pose Crawler::pose() const {
  Pose pose = Humanoid::pose();
  pose.legs = true;
  // At a leg angle of 11 degrees the short legs stand at 4.
  pose[Joint::short_leg] = leg_angle * 4 / 11;
  pose[Joint::head] = head_angle;
  pose[Joint::body] = body_angle;
  return pose;
}
