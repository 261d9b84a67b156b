#pragma once
#include "combat/machine.h"

// Producers brighten in the second before they give something.
inline void glow_before(Machine& machine, double frames_left) {
  double& glow = machine.own_white_alpha;
  glow = std::clamp(frames_left <= 30 ? 0.5 - frames_left / 60 : glow - 1.0 / 60, 0.0, 1.0);
}
