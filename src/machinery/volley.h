#pragma once
#include "combat/weapon.h"

// Whom a star shard throws at: everybody within reach of a throw, the highest first. Of more than ten only `most`.
std::vector<const Combatant*> volley_targets(const Weapon& machine, size_t most);
