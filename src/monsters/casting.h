#pragma once
#include "humanoid.h"

// Stops now and then to cast a spell. A spell once begun is finished, whoever is bitten or dies meanwhile, and while
// time stands still.
struct CastingRow {
  WaitRow first{200, 300}, then{340, 460};  // frames between the beginnings; they don't run while it bites
  double furthest = 1020;
  std::vector<void (*)(Humanoid&)> spells{};         // this one first, then any of them
  void (*gather)(Humanoid&, double left) = nullptr;  // what is seen and heard meanwhile, `left` frames before the end
  double lift = 1, highest = 10;                     // of its hand: degrees a frame, and where it stops
  bool shielded_mind = false;                        // goes on even while it can't move
};

class Casting : public AbilityWith<CastingRow> {
 public:
  double fire_timer = row.first.drawn();  // frames to the next spell
  double spell_timer = 0;                 // left of this one
  int next_spell = 0;                     // which comes next

  using AbilityWith::AbilityWith;
  void each_field(const FieldCallback& visit) override { VISIT_FIELDS(visit, fire_timer, spell_timer, next_spell); }

  void act(Humanoid& caster) override;
  bool stands(const Humanoid&) const override { return spell_timer > 0; }
  bool swing_arms(Humanoid& caster) override;
};
