/*
 * Holds a boss's companion back while its x is under 920 and shifts it into the boss's row. The
 * bond ends once he is dead or gone.
 */
#include "escort.h"

#include "runtime/world.h"
#include "spheres.h"

void Escort::act(Humanoid& escort) {
  constexpr double post = 920, near = 10;
  standing = with_boss && escort.x < post;
  if (standing) escort.xspeed = 0;
  if (!with_boss) return;
  static const KindSet not_himself("VezidevadHead");
  const Combatant* boss = nullptr;
  world().each<Combatant>(kind::Boss, [&](const Combatant& other) {
    if (!not_himself.holds(other)) boss = &other;
  });
  const Spheres* spheres = escort.ability<Spheres>();
  if (!boss || boss->dead) {
    with_boss = 0;
  } else if (std::abs(boss->z - escort.z) > near && !(spheres && spheres->casting) && escort.mode == Enemy::Walking) {
    escort.z += std::copysign(std::abs(escort.move_speed), boss->z - escort.z);
    // Cleared so that stands() is false while it changes rows.
    standing = false;
  }
}
