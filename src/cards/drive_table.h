#pragma once

class Machine;

// What the drive hand can do with a machine.
bool can_be_driven(const Machine& machine);
bool drive(Machine& machine);  // false: refused, for want of energy or as it stands; the hand keeps the drive
