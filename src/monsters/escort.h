#pragma once
#include "humanoid.h"

// One that comes with a boss stays in the field's back and keeps to his row, until he is beaten.
class Escort : public AbilityWith<NoRow> {
 public:
  int with_boss = 0;  // 1: it came with him
  bool standing = false;

  using AbilityWith::AbilityWith;
  void each_field(const FieldCallback& visit) override { VISIT_FIELDS(visit, with_boss, standing); }

  void act(Humanoid& escort) override;
  bool stands(const Humanoid&) const override { return standing; }
};
