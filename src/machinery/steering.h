#pragma once
#include "combat/machine.h"

// Machines that the player moves over the field with W, A, S and D, one press a step.
struct Steering {
  double step = 40;   // pixels
  double left = 260;  // the field's edge
  double back = 40;   // how far it is set back beyond an edge
};
void steer(Machine& machine, const Steering& how);
void lose_objective();        // and the level with it
void steered_machine_lost();  // the same, heard
