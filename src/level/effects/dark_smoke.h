#pragma once
#include "level/level_object.h"

// A puff of dark magic, which also darkens the field. Its maker sets the fields.
class DarkSmoke : public LevelObject {
 public:
  enum Type { SpiralsIntoTarget, FliesOut };
  int type = SpiralsIntoTarget;
  double center_x = 0, center_y = 0;  // of the spiral
  double radius = 0;                  // of the spiral; of one that flies out: pixels a frame
  double angle = 0, angle_speed = 0;  // on the spiral, or of the flight; degrees
  double target_x = 0, target_y = 0;  // where the spiral ends

  FIELDS(LevelObject, type, center_x, center_y, radius, angle, angle_speed, target_x, target_y)

  void create() override;
  void step() override;
  void pre_draw() override;
  void draw() override;

 private:
  void spiral();
  void fly();
};
