#include "aim.h"

#include "level/position.h"
#include "runtime/world.h"

bool level_with(const Combatant& shooter, const Combatant& target) {
  constexpr double breast = 53;  // his arrow leaves there and flies level
  const double top = target.Theight + target.body_height();
  return target.Theight <= shooter.Theight + breast && top >= get_eheight_ground(shooter.x) + breast;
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
