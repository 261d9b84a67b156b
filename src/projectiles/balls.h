#pragma once
#include "combat/bullet.h"

// What rolls. It falls, spins, gathers speed downhill and sinks in water.
class Ball : public Bullet {
 public:
  void step() override;
  void draw() override;
  void reach_lane_edge() override { zspeed = -zspeed; }

 protected:
  virtual void spin() { image_angle -= 4 * xspeed; }
  virtual void meet_water();  // in every frame above it
  double drawn_size() const;

 private:
  void meet_slope();
};
void shatter(Bullet& ball);  // into three cobbles
