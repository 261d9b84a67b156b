/*
 * Finds the nearest foe that is seen and fires at the middle of a target's body, splitting the
 * speed of 7 between the two axes.
 */
#include "spit.h"

#include "aim.h"
#include "combat/bullet.h"
#include "runtime/world.h"

Combatant* nearest_foe(const Enemy& floating) {
  Combatant* nearest = nullptr;
  const double x = floating.x;
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (sees_foe(floating, other) && (!nearest || std::abs(other.x - x) < std::abs(nearest->x - x))) nearest = &other;
  });
  return nearest;
}

Bullet& spit_at(Humanoid& floating, const Combatant& target, const Kind& kind, double damage) {
  constexpr double speed = 7;
  Bullet& shot = floating.shoot(kind, damage, speed, 10);
  shot.x = floating.x - 10 * floating.image_xscale;
  const double dx = target.x - (floating.x - 10);
  const double dh = target.total_height + target.body_height() / 2 - (floating.total_height - 10);
  // At least 1, against a division by zero. With dx -300 and dh 400 it is 500, and the speeds
  // become -4.2 and 5.6.
  const double distance = std::max(std::hypot(dx, dh), 1.0);
  shot.position_set_speed(speed * dx / distance, speed * dh / distance, 0);
  return shot;
}
