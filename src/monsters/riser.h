#pragma once
#include <functional>

#include "combat/combatant.h"
#include "combat/figure.h"
#include "runtime/sound.h"

// How those that come out of the ground rise: whoever makes them only puts them below it. They walk meanwhile.
class Riser {
 public:
  void run(Combatant& monster, bool buried);
  void fall_silent();

 private:
  Playing digging_ = 0;
};
void draw_above_ground(const Combatant& monster, Pose pose, const std::function<void(const Pose&)>& draw_figure);
