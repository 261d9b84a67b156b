#include "aim.h"

#include "combat/field.h"
#include "level/field/position.h"
#include "runtime/world.h"

// His shot leaves at the breast and flies level. It still touches what stands a little higher, and a little more than
// that over water: the waves lift now the one, now the other.
bool level_with(const Combatant& shooter, const Combatant& target) {
  constexpr double breast = 53, thick = 4, waves = 13;
  const double higher = over_water(target.x, target.row) ? waves : thick,
               top = target.total_height + target.body_height();
  return target.total_height <= shooter.total_height + breast + higher && top >= get_land_height(shooter.x) + breast;
}

Combatant* target_towards(const Combatant& shooter, double way, const std::function<bool(const Combatant&)>& fits) {
  Combatant* target = nullptr;
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if ((other.x - shooter.x) * way > 0 && sees_foe(shooter, other) && fits(other)) target = &other;
  });
  return target;
}

Combatant* target_ahead(const Combatant& shooter, double furthest) {
  if (shooter.x > furthest) return nullptr;
  return target_towards(shooter, -shooter.facing(), [&](const Combatant& other) { return level_with(shooter, other); });
}
