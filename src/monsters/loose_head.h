#pragma once
#include "hover.h"
#include "humanoid.h"

// Heads without bodies: they bite what is low, and some of them hover.
struct HeadKind : MonsterKind {
  double hover = 0;  // pixels a frame, up or down to its height; 0: on the ground
};

class LooseHead : public Humanoid {
 public:
  double head_angle = 0, head_a = 0;  // its nod, in degrees, and how far that has come
  FIELDS(Humanoid, head_angle, head_a)

 protected:
  virtual double hover_pace() const { return static_cast<const HeadKind&>(kind()).hover; }
  virtual bool sinks() const { return true; }

  void act() override {
    constexpr double hovering = 20;
    if (hover_pace()) hover(*this, hovering, hover_pace(), sinks());
  }
  void swing_arms() override {
    if (mode == 2 && !dead) {
      head_a += damageModifier;
      head_angle = 10 * (std::sin(head_a / 2) + 1);
    } else {
      head_a = 0;
      head_angle *= settling();
    }
  }
  Pose pose() const override {
    Pose pose = Humanoid::pose();
    pose[Joint::head] = head_angle;
    return pose;
  }
};
