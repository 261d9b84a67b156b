#pragma once
#include "humanoid.h"

// Keeps whoever can fly at its height. One that can't act falls, and rocks on the water like a cork unless it drowns.
inline constexpr double usual_hover = 64 / 15.0;  // pixels a frame, up and down
void hover(Enemy& monster, double height, double pace = usual_hover, bool sinks = true);
double height_before_house(const Enemy& monster, double height);  // whoever wants to get in has to come down

struct HoverRow {
  double height = 20;
  double pace = usual_hover;
  bool enters_house = false;  // comes down before it
  bool body_falls = false;    // once it is dead; others die in the air
  LevelSet levels{};          // elsewhere it walks like others
};
class Hovering : public AbilityWith<HoverRow> {
 public:
  using AbilityWith::AbilityWith;
  void create(Humanoid& flyer) override { flyer.weightless = row.levels.hold(situation()); }
  void act(Humanoid& flyer) override {
    if (!row.levels.hold(situation())) return;
    hover(flyer, row.enters_house ? height_before_house(flyer, row.height) : row.height, row.pace);
    if (row.body_falls && flyer.dead) flyer.weightless = false;
  }
};

struct BobRow {
  double pace = 0.5;
};
// Drawn a little higher and lower in turn; it hits and is hit where it was.
class Bobbing : public AbilityWith<BobRow> {
 public:
  double float_phase = 0;  // radians

  using AbilityWith::AbilityWith;
  void each_field(const FieldCallback& visit) override { VISIT_FIELDS(visit, float_phase); }
  void end_step(Humanoid& flyer) override {
    if (!flyer.dead) float_phase = std::fmod(float_phase + row.pace * flyer.speed_modifier, 2 * std::numbers::pi);
    flyer.position_update(2 * std::sin(float_phase));
  }
};

// Heads without bodies nod while they bite; they have nothing else that could move.
class Nodding : public AbilityWith<NoRow> {
 public:
  double head_angle = 0, head_phase = 0;  // degrees, and how far the nod has come

  using AbilityWith::AbilityWith;
  void each_field(const FieldCallback& visit) override { VISIT_FIELDS(visit, head_angle, head_phase); }

  bool swing_arms(Humanoid& head) override {
    if (head.mode == Enemy::Attacking && !head.dead) {
      head_phase += head.damage_modifier;
      head_angle = 10 * (std::sin(head_phase / 2) + 1);
    } else {
      head_phase = 0;
      head_angle *= head.settling();
    }
    return true;
  }
  void pose(const Humanoid&, Pose& pose) const override { pose[Joint::head] = head_angle; }
};
