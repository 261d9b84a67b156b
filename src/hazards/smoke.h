#pragma once
#include "level/field/position.h"

// A puff of the bank that drifts over half the field: level/atmosphere/weather.cpp lays it. It never stands still with
// the level.
class SmokeCloud : public FieldObject {
 public:
  enum Drift { Waits = 0, DriftsIn = 1, Settled = -4 };
  enum Blown { Still, BlownOut, DriftsBack, Settles };
  int moving = Waits, blown = Still;
  double moving_speed = 40;  // to the left, a frame
  double position_x = 0;     // where it settled
  double move_x = 0;         // blown out so far
  double shrunk_by = 0;      // it is drawn so much smaller
  double max_alpha = 1;
  FIELDS(FieldObject, moving, blown, moving_speed, position_x, move_x, shrunk_by, max_alpha)

  void create() override;
  void step() override;
  void blow_away() { blown = BlownOut; }

 private:
  enum Light { Dark, Dim, Bright };
  void thin_in_light();
  void drift();
  bool slow_down(double by);
  Light light_ = Dark;
};
