#pragma once
#include "hud.h"

// Hands out the pickaxe, at the right end of the bar.
class PickaxeSlot : public HudPiece {
 public:
  double disabled = 0;  // frames left, by monsters that know what it is for

  FIELDS(HudPiece, disabled)

  void pressed(MouseButton button) override;
  void step() override;
  void draw() override;
  Pointer pointer_on_it() const override { return hand_in_battle(); }
};

// Hands out the star shards that the player has collected.
class StarShardSlot : public HudPiece {
 public:
  double disabled = 0;

  FIELDS(HudPiece, disabled)

  static int capacity();  // the sandbox has its own

  void pressed(MouseButton button) override;
  void step() override;
  void draw() override;
  Pointer pointer_on_it() const override;
};

void seal_tools(double frames);  // neither slot gives anything out meanwhile
