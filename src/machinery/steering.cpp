/*
 * Moves a machine by key presses and reports the loss of the level's objective.
 */
#include "steering.h"

#include "assets.h"
#include "combat/field.h"
#include "level/level_main.h"
#include "runtime/input.h"
#include "runtime/sound.h"

void steer(Machine& machine, const Steering& how) {
  if (key_pressed('W')) machine.z -= how.step;
  else if (key_pressed('S')) machine.z += how.step;
  else if (key_pressed('D')) machine.x += how.step;
  else if (key_pressed('A')) machine.x -= how.step;
  // Tested apart from the keys, so a machine beyond an edge is pushed back even when nothing is
  // pressed.
  if (machine.row < 1) machine.z += how.back;
  if (machine.row > last_row()) machine.z -= how.back;
  if (machine.x < how.left) machine.x += how.back;
  if (machine.x > 1000) machine.x -= how.back;
}

void lose_objective() {
  // Does nothing when there is no level.
  if (LevelMain* level = level_main()) level->death = LevelMain::ObjectiveFailed;
}

void steered_machine_lost() {
  lose_objective();
  sound_play(sndMiss, {.priority = 10});
}
