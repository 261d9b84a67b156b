#pragma once
#include "combat/machine.h"

// Whom a star shard throws at: everybody within reach of a throw, the highest first. Of more than ten only `most`.
std::vector<const Combatant*> volley_targets(const Machine& machine, size_t most);
