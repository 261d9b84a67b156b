#pragma once
#include "combat/combatant.h"

// Flies from a monster that carries a star shard to the pot that covets it. The pot throws out two free cards then.
class DesireBolt : public FieldObject {
 public:
  Ref<Combatant> owner;
  double frames_flown = 0;
  double height_start = 0, zstart = 0;
  FIELDS(FieldObject, owner, frames_flown, height_start, zstart)

  void create() override;
  void step() override;
  void draw() override;
};
void throw_cards(const FieldObject& pot);  // two, of those in play
