#pragma once

// A white flash: the monsters of the other side are stunned and can be seen, and spheres of theirs burst.
struct Flash {
  double frames = 30, fading = 1.0 / 30, stun = 100;
};
void dazzle(int party, const Flash& flash);
