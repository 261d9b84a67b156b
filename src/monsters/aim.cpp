#include "aim.h"

#include "combat/field.h"
#include "combat/kind_set.h"
#include "combat/machine.h"
#include "level/field/position.h"
#include "runtime/world.h"

// Without the waves, which lift now the one, now the other.
static double still_height(const Combatant& fighter) { return fighter.height + get_land_height(fighter.x); }

// Would his shot touch it? It leaves at the breast, flies level and passes over what is set into the ground. Only mages
// wade so deep that their shots fly low over water, and bolts are thicker than arrows. Who shoots down a slope stands a
// little lower than where his shot starts, and only the middle of it counts against what walks.
bool level_with(const Combatant& shooter, const Combatant& target) {
  if (target.role == Role::Machine && static_cast<const Machine&>(target).embedded) return false;
  const double size = std::min(std::abs(shooter.image_yscale), 1.0);  // who has been made larger aims down: volleys.cpp
  const double breast = 53 * size, arrow = 4 * size, bolt = 7 * size;
  const double start = get_land_height(shooter.x + 10 * shooter.image_xscale) + breast;
  const double foot = still_height(target), top = foot + target.body_height();
  return foot <= still_height(shooter) + breast + (over_water(target.x, target.row) ? bolt : arrow) &&
         top > start - (target.role == Role::Monster ? arrow / 2 : arrow);
}

Combatant* target_towards(const Combatant& shooter, double way, const std::function<bool(const Combatant&)>& fits) {
  Combatant* target = nullptr;
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if ((other.x - shooter.x) * way > 0 && sees_foe(shooter, other) && fits(other)) target = &other;
  });
  return target;
}

Combatant* target_ahead(const Combatant& shooter, double furthest, bool brains_too) {
  static const KindSet brains("Brain");
  if (shooter.x > furthest) return nullptr;
  return target_towards(shooter, -shooter.facing(), [&](const Combatant& other) {
    return level_with(shooter, other) && (brains_too || !brains.holds(other));
  });
}
