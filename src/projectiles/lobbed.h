#pragma once
#include "combat/bullet.h"

// Rises to 255 pixels and comes down after 26 frames. It moves twice a frame, by its own step and by its parent's.
class Lobbed : public Bullet {
 public:
  double flight_time = 0;
  FIELDS(Bullet, flight_time)

  void step() override;
};
double lobbed_height(double frames);

// Frames until a shot comes down that is thrown from a height; `pace` 10 is that of `lobbed_height`.
double flight_frames(double pace, double from_height);
