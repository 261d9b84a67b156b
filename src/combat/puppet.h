#pragma once
#include <array>
#include <vector>

#include "core/easing.h"
#include "figure.h"
#include "runtime/fields.h"

// Plays the keyframes of giants and bosses: each value of the pose eases from where it was when its span began.
//   const Puppet::Action blow{{{0, 27, Easing::Out, {{Joint::tilt, -30}, {Joint::body, 0}}}, {27, 40, ...}}};
//   if (!puppet.playing(Hammer)) puppet.play(Hammer);   // eases on from any pose
//   puppet.run(blow, speedModifier);
//   if (puppet.passes(40)) strike();                    // once, whatever the speed
//   if (puppet.frame > 60) puppet.end();
class Puppet {
 public:
  static constexpr int none = -4;
  struct Target {
    Joint value;
    double to;
    int easing = -1;            // an Easing; -1: the span's
  };
  struct Span {
    double from, to;            // frames, both included
    Easing easing;
    std::vector<Target> targets;
    bool saves_all = true;      // at its end; spans that run side by side save only their own values
  };
  struct Action {
    std::vector<Span> spans;
  };

  int action = none;
  double frame = 0;             // goes on by the speed, so it may be fractional
  bool held = false;            // plays nothing and refuses new actions

  double& operator[](Joint value) { return pose_[static_cast<size_t>(value)]; }
  double operator[](Joint value) const { return pose_[static_cast<size_t>(value)]; }
  void take(Pose& pose) const;  // its joints and its tilt

  void play(int new_action);
  bool playing(int which) const { return action == which; }
  void end() { action = 0; }
  void save() { start_ = pose_; }
  void run(const Action& what, double speed);
  bool passes(double key) const { return is_skip_over(frame - speed_, speed_, key); }  // in the last `run`

 private:
  using Values = std::array<double, static_cast<size_t>(Joint::count)>;
  Values pose_{}, start_{};
  double speed_ = 0;

 public:
  PARTS(action, frame, held, pose_, start_, speed_)
};
