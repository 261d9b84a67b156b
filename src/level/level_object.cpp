/*
 * Decides when an object stands still with its level, and keeps its motion meanwhile. The
 * controller's state is asked afresh each time. record_motion() has to come before stop_motion(),
 * or zeros would be restored.
 */
#include "level_object.h"

#include "level_main.h"
#include "runtime/world.h"

const Kind kind::LevelObject{"LevelObject", nullptr, make<::LevelObject>};

LevelMain* level_main() { return world().first<LevelMain>(kind::LevelMain); }

bool LevelObject::is_pausing() const {
  const LevelMain* level = level_main();
  return pausable && level && (level->death || level->pausing || level->choosing);
}

// The small margin catches rounding: ten steps of 0.1 from 1 leave about 1e-16, which counts as
// gone.
bool LevelObject::fade_by(double opacity) {
  image_alpha -= opacity;
  if (image_alpha > 1e-5) return true;
  remove();
  return false;
}

// The assignment is meant: it stores the answer too. Choosing alone gives false here.
bool LevelObject::is_paused_in_battle() {
  const LevelMain* level = level_main();
  return pausing = is_pausing() && (level->death || level->pausing);
}

void LevelObject::record_motion() {
  prev_speed = speed();
  prev_image_speed = image_speed;
  prev_gravity = gravity;
  prev_path_speed = path_speed;
  prev_timeline_speed = timeline_speed;
}

void LevelObject::stop_motion() {
  set_speed(0);
  image_speed = gravity = path_speed = timeline_speed = 0;
}

void LevelObject::restore_motion() {
  if (timeline_speed != 0) return;  // it came during the pause and never stood still
  set_speed(prev_speed);
  image_speed = prev_image_speed;
  gravity = prev_gravity;
  path_speed = prev_path_speed;
  timeline_speed = prev_timeline_speed;
}
