#pragma once

class Weapon;

// What the drive hand can do with a machine.
bool can_be_driven(const Weapon& machine);
bool drive(Weapon& machine);  // false: refused, for want of energy or as it stands; the hand keeps the drive
