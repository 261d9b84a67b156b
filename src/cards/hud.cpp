/*
 * Sets up the pieces of the battle frame, which slide down into place while cards are chosen.
 */
#include "hud.h"

#include "level/level_main.h"
#include "level/level_table.h"

const Kind kind::GUI{"GUI", &kind::LevelObject, nullptr};

void HudPiece::create() {
  pausable = false;
  image_speed = 0;
}

Pointer HudPiece::hand_in_battle() {
  const LevelMain* level = level_main();
  return level && !level->victory && !level->choosing && !level->pausing ? Pointer::Hand : Pointer::Arrow;
}

void HudPiece::come_down(double depth_while_choosing) {
  const LevelMain* level = level_main();
  const bool choosing = level && level->choosing;
  depth = choosing ? depth_while_choosing : frame_depth;
  // Moves 9.6 pixels a step and stops at 0: from -5 it lands on 0, while a piece already at 20
  // stays there.
  if (choosing) y = std::min(y + 9.6, std::max(y, 0.0));
}

bool frames_are_hidden() {
  constexpr OnLevels only_the_field{15.08_lv};
  return only_the_field();
}
