#pragma once
#include "humanoid.h"

// For those who float and shoot at whoever is nearest in their row, before them or behind. They look for him
// as soon as they come, so that their first shot doesn't wait until they are well on the field.
Combatant* nearest_foe(const Enemy& floating);
Bullet& spit_at(Humanoid& floating, const Combatant& target, const Kind& shot, double damage);
