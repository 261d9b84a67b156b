#pragma once
#include "humanoid.h"

// Keeps whoever can fly at its height. One that can't act falls, and rocks on the water like a cork unless it drowns.
inline constexpr double usual_hover = 64 / 15.0;  // pixels a frame, up and down
void hover(Enemy& monster, double height, double pace = usual_hover, bool sinks = true);

struct HoverRow {
  double height = 20;
  double pace = usual_hover;
};
class Hovering : public AbilityWith<HoverRow> {
 public:
  using AbilityWith::AbilityWith;
  void act(Humanoid& flyer) override { hover(flyer, row.height, row.pace); }
};

struct NodRow {};
// Heads without bodies nod while they bite; they have nothing else that could move.
class Nodding : public AbilityWith<NodRow> {
 public:
  double head_angle = 0, head_a = 0;  // degrees, and how far the nod has come

  using AbilityWith::AbilityWith;
  void each_field(const FieldCallback& visit) override { VISIT_FIELDS(visit, head_angle, head_a); }

  bool swing_arms(Humanoid& head) override {
    if (head.mode == 2 && !head.dead) {
      head_a += head.damageModifier;
      head_angle = 10 * (std::sin(head_a / 2) + 1);
    } else {
      head_a = 0;
      head_angle *= head.settling();
    }
    return true;
  }
  void pose(const Humanoid&, Pose& pose) const override { pose[Joint::head] = head_angle; }
};
