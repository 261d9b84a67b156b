#include "puppet.h"

void Puppet::play(int new_action) {
  if (held) return;
  action = new_action;
  frame = 0;
  save();
}

void Puppet::run(const Action& what, double speed) {
  if (held) return;
  for (const Span& span : what.spans) {
    if (frame < span.from || frame > span.to) continue;
    for (const Target& target : span.targets) {
      const auto value = static_cast<size_t>(target.value);
      const Easing easing = target.easing < 0 ? span.easing : static_cast<Easing>(target.easing);
      pose_[value] = action_run(span.from, span.to, easing, start_[value], target.to, frame);
    }
    // The next span starts from the pose just reached, so nothing ever jumps.
    if (!is_skip_over(frame, speed, span.to)) continue;
    if (span.saves_all) save();
    else
      for (const Target& target : span.targets)
        start_[static_cast<size_t>(target.value)] = pose_[static_cast<size_t>(target.value)];
  }
  frame += speed;
  speed_ = speed;
}

void Puppet::take(Pose& pose) const {
  for (size_t joint = 0; joint < pose_.size(); ++joint) pose[static_cast<Joint>(joint)] = pose_[joint];
  pose.angle += (*this)[Joint::tilt];
}
