/*
 * Plays scripted actions on a set of joints. Each `run` moves the joints of the spans that cover
 * the current frame, lets the action end if it is over, and only then advances the frame. Spans
 * ease from a stored starting pose towards their targets, and that start is renewed when an action
 * begins or a saving span ends.
 */
#include "puppet.h"

void Puppet::play(int new_action) {
  if (held) return;
  action = new_action;
  frame = 0;
  save();
}

void Puppet::run(std::span<const Action> actions, double speed) {
  ran_ = none;
  const bool has_script = action >= 0 && action < std::ssize(actions);
  if (held || !has_script) return;
  const Action& now = actions[static_cast<size_t>(action)];
  ran_ = action, ran_frame_ = frame, speed_ = speed;
  // Both ends count: at frame 10, spans 0 to 10 and 10 to 20 both move, and the later one wins a
  // shared joint.
  for (const Span& span : now.spans)
    if (frame >= span.from && frame <= span.to) move(span, speed);
  finish(now);
  frame += speed;
}

void Puppet::move(const Span& span, double speed) {
  for (const Target& target : span.targets) {
    const auto value = static_cast<size_t>(target.value);
    const Easing easing = target.easing < 0 ? span.easing : static_cast<Easing>(target.easing);
    pose_[value] = eased(span.from, span.to, easing, start_[value], target.to, frame);
  }
  // The next span starts from the pose just reached, so nothing ever jumps.
  if (!span.saves || !steps_over(frame, speed, span.to)) return;
  if (span.saves_all) return save();
  for (const Target& target : span.targets)
    start_[static_cast<size_t>(target.value)] = pose_[static_cast<size_t>(target.value)];
}

void Puppet::finish(const Action& done) {
  // 0 means that the action ends with its longest span.
  double last = done.last;
  if (!last)
    for (const Span& span : done.spans) last = std::max(last, span.to);
  if (frame <= last) return;
  switch (done.end) {
    case Hold: break;
    case Clamp: frame = last; break;
    case Loop: frame = 0; break;
    case Return: action = idle, frame = 0; break;
    // Unlike Return, this keeps the frame count running into the idle action.
    case ReturnLate: action = idle; break;
    case Chain: play(done.next); break;
    case Stop: action = none; break;
  }
}

void Puppet::take(Pose& pose) const {
  for (size_t joint = 0; joint < pose_.size(); ++joint) pose[static_cast<Joint>(joint)] = pose_[joint];
  // The tilt is added to the angle already there, so taking twice into one pose tilts it twice.
  pose.angle += (*this)[Joint::tilt];
}
