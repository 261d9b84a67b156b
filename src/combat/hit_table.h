#pragma once
#include "combatant.h"

// What a projectile does to a fighter besides its damage, and by how much that damage counts: by kind of both.
void apply_hit_effects(Combatant& target, const Bullet& bullet);
double hit_factor(const Combatant& target, const Bullet& bullet);
void chill_machine(Machine& machine, const Bullet& bullet);  // a mere touch is enough
void burst_chips(Combatant& target, const Bullet& bullet);
