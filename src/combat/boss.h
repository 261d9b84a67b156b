#pragma once
#include "combatant.h"

// The parent of the bosses. Never frozen or stunned. At 0 health it is `dead`, gets mode -1 and touches nothing any
// more; one with several lives answers `dies_now` itself.
class Boss : public Combatant {
 public:
  void create() override;
  void step() override;
  void touch(Instance& other) override;
  void end_step() override;
  void pre_draw() override;
  bool at_height_of(const Bullet& bullet) const override;
};
