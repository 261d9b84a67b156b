#pragma once

class Weapon;

// How a person drives the only machine of a level by the keys.
const Weapon* steered_machine();
int key_to_steer(const Weapon& machine);            // 0: it stands well
bool is_worth_it(int card, const Weapon& machine);  // now, for its price
