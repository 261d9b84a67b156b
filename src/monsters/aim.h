#pragma once
#include <functional>

#include "combat/combatant.h"

// Somebody of the other side in its row, alive and not hidden.
inline bool sees_foe(const Combatant& who, const Combatant& other) {
  return other.row == who.row && other.party != who.party && !other.invisible && !other.dead;
}

// The last one ahead of it in its row that an arrow would hit; nullptr: none, or it has only just come in.
// Brains swallow arrows and bolts: who has nothing else would stand before them for ever.
Combatant* target_ahead(const Combatant& shooter, double furthest = 940, bool brains_too = false);
// The same to the left (-1) or to the right (1), wherever it looks. `fits` says who can be hit.
Combatant* target_towards(const Combatant& shooter, double way, const std::function<bool(const Combatant&)>& fits);
bool level_with(const Combatant& shooter, const Combatant& target);  // a flat shot would hit it
