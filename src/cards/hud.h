#pragma once
#include "kinds.h"
#include "level/level_object.h"

// A piece of the frame round the battlefield. It works on while the level is paused.
class HudPiece : public LevelObject {
 public:
  void create() override;

 protected:
  static Pointer hand_in_battle();              // for those that hand something out
  void come_down(double depth_while_choosing);  // into its place, while cards are being chosen
};

bool frames_are_hidden();                    // one level shows only what is on the cards
inline constexpr double frame_depth = -711;  // just before the darkness: cards are read on dark levels too
