#pragma once
#include <span>
#include <vector>

#include "core/easing.h"
#include "figure.h"
#include "runtime/fields.h"

// Plays the keyframes of giants and bosses: each value of the pose eases from where it was when its span began.
//   const Puppet::Action actions[] = {{stand spans, Puppet::Loop},
//                                     {{{0, 27, Easing::Out, {{Joint::tilt, -30}, {Joint::body, 0}}}, {27, 40, ...}},
//                                      Puppet::Return}};
//   if (!puppet.playing(Hammer)) puppet.play(Hammer);   // eases on from any pose
//   puppet.run(actions, speed_modifier);
//   if (puppet.passes(Hammer, 40)) strike();            // once, whatever the speed
class Puppet {
 public:
  static constexpr int none = -4, idle = 0;
  struct Target {
    Joint value;
    double to;
    int easing = -1;  // an Easing; -1: the span's
  };
  struct Span {
    double from, to;  // frames, both included
    Easing easing;
    std::vector<Target> targets;
    bool saves_all = true;  // at its end; spans that run side by side save only their own values
    bool saves = true;      // not at all: the next one starts from where this one did
  };
  // What comes after the last frame
  enum End : char {
    Hold,   // the pose stays, while frames go on
    Clamp,  // the pose stays, and the frame too
    Loop,
    Return,      // the idle action, from its beginning
    ReturnLate,  // the same, once that has found its own frames run out: one step later
    Chain,       // `next`
    Stop,        // no action, until another one is played
  };
  struct Action {
    std::vector<Span> spans;
    End end = Hold;
    double last = 0;  // its last frame; 0: that of its last span
    int next = idle;
  };

  int action = none;
  double frame = 0;   // goes on by the speed, so it may be fractional
  bool held = false;  // plays nothing and refuses new actions

  double& operator[](Joint value) { return pose_[static_cast<size_t>(value)]; }
  double operator[](Joint value) const { return pose_[static_cast<size_t>(value)]; }
  void take(Pose& pose) const;  // its joints and its tilt

  void play(int new_action);
  bool playing(int which) const { return action == which; }
  void save() { start_ = pose_; }
  void run(std::span<const Action> actions, double speed);

  // Of the step just run, whatever followed it
  bool ran(int which) const { return ran_ == which; }
  double ran_frame() const { return ran_frame_; }
  bool passes(int which, double key) const { return ran(which) && steps_over(ran_frame_, speed_, key); }

 private:
  void move(const Span& span, double speed);
  void finish(const Action& done);

  JointValues pose_ = joints_at_rest(), start_ = pose_;
  int ran_ = none;
  double ran_frame_ = 0, speed_ = 0;

 public:
  PARTS(action, frame, held, pose_, start_)
};
