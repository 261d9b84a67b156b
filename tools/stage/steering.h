#pragma once

class Machine;

// How a person drives the only machine of a level by the keys.
const Machine* steered_machine();
int key_to_steer(const Machine& machine);            // 0: it stands well
bool is_worth_it(int card, const Machine& machine);  // now, for its price
