#pragma once
#include "kinds.h"

// Everything of a level that stands still with it: while it is paused, lost, or cards are being chosen.
class LevelObject : public Instance {
 public:
  bool pausable = true;
  bool pausing = false;         // as found at the top of the last step
  bool using_position = false;  // moves by the position model: see field/position.h
  // Motion as it was before a pause
  double prev_speed = 0, prev_image_speed = 0, prev_gravity = 0, prev_path_speed = 0, prev_timeline_speed = 0;

  FIELDS(Instance, pausable, pausing, using_position, prev_speed, prev_image_speed, prev_gravity, prev_path_speed,
         prev_timeline_speed)

  // A child's step begins with: if (is_paused()) return;
  bool is_paused() { return pausing = is_pausing(); }
  bool is_pausing() const;       // false where no level is played
  bool fade_by(double opacity);  // in every frame; false with the last of it, when it is removed
  bool is_paused_in_battle();    // for what is laid out while cards are chosen, and moves then
  void record_motion();
  void stop_motion();
  void restore_motion();
};
