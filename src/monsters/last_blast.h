#pragma once
#include "humanoid.h"

// Blows itself up where it is killed; one that only vanishes takes nobody with it.
struct LastBlastRow {
  double radius = 80, damage = 1000;
  int blasts = 1, on_hardest = 1;  // one upon the other
};
void blow_up(Humanoid& killed, const LastBlastRow& blast);

class LastBlast : public AbilityWith<LastBlastRow> {
 public:
  using AbilityWith::AbilityWith;
  void act(Humanoid& bearer) override {
    if (bearer.killed()) blow_up(bearer, row);
  }
};
