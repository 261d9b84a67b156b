#pragma once
#include "combat/combatant.h"

// Flies from a monster that carries a star shard to the pot that covets it. The pot throws out two free cards then.
class DesireBolt : public FieldObject {
 public:
  Ref<Combatant> owner;
  double parabola_x = 0;  // frames flown
  double height_start = 0, zstart = 0;
  FIELDS(FieldObject, owner, parabola_x, height_start, zstart)

  void create() override;
  void step() override;
  void draw() override;
};
void throw_cards(const FieldObject& pot);  // two, of those in play
