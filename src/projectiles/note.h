#pragma once
#include "combat/bullet.h"

// Flies to and fro between its block and the first in its row, a little weaker each time.
class Note : public Bullet {
 public:
  Ref<Combatant> last_struck;  // whom it struck last, or who sent it back: not the same one again
  FIELDS(Bullet, last_struck)

  double play();  // takes a pitch, and its colour
  void step() override;
  bool may_hit(const Combatant& target) const override { return last_struck != target; }
  void hit(Combatant& target) override;
  bool comes_home(Machine& machine) override;

 private:
  void turn_back(Combatant& from);
};
