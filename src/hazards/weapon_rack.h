#pragma once
#include "obstacle.h"

// Holds one piece of equipment. A monster of its side that walks over it takes that and becomes another, and the rack
// breaks. What hangs there is drawn by level.
class WeaponRack : public Obstacle {
 public:
  enum Equipment { Flag, Barrier, RallyFlag, Torch, BroadSword, FlintAndSteel, SmallTorch };
  Equipment holds = Flag;
  double range = 80;  // of its breaking
  FIELDS(Obstacle, holds, range)

  void create() override;
  void draw() override;
  void destroy() override;

 protected:
  double worn() const override { return cracked(); }
  void act() override;
  void break_apart() override { remove(); }

 private:
  void equip(KindName who, MonsterId becomes, int refuses, void (*company)());
};
