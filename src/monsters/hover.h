#pragma once
#include "combat/enemy.h"

// Keeps whoever can fly at its height. One that can't act falls, and rocks on the water like a cork unless it drowns.
inline constexpr double usual_hover = 64 / 15.0;  // pixels a frame, up and down
void hover(Enemy& monster, double height, double pace = usual_hover, bool sinks = true);
