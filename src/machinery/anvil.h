#pragma once
#include "combat/machine.h"

// Falls from the sky, smashes all that is under it once, and stays as a block.
class Anvil : public Machine {
 public:
  bool falling = false;
  std::vector<Ref<Combatant>> already_hit;  // everyone only once
  FIELDS(Machine, falling, already_hit)

  void placed(Cell* cell) override;
  void step() override;
  bool tempts(Enemy& monster) override { return !falling && Machine::tempts(monster); }

 private:
  void smash();
};
// Over another, on its side.
Anvil& drop_anvil(const Combatant& from, double height);
