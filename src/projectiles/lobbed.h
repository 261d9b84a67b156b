#pragma once
#include "combat/bullet.h"

// Rises to 255 pixels and comes down after 26 frames. It moves twice a frame, by its own step and by its parent's.
class Lobbed : public Bullet {
 public:
  double flytime = 0;
  FIELDS(Bullet, flytime)

  void step() override;
};
double lobbed_height(double frames);
