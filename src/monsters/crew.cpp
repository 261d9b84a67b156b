/*
 * Looks for a mate anew each frame and sets protection, haste and bite to match, so they end with
 * the last mate.
 */
#include "crew.h"

#include "assets.h"
#include "runtime/world.h"

void Crew::act(Humanoid& pirate) {
  together = false;
  if (pirate.mode == Enemy::OnShow) return;
  // Stops at the first mate; the next stranger would set `together` back to false.
  world().each<Enemy>(kind::Enemy, [this](const Enemy& other) { return !(together = row.mates.holds(other)); });
  pirate.damage_resistance = together ? row.protection : 0;
  pirate.own_speed_boost = together ? row.haste : 0;
  if (row.damage) pirate.basic_damage = together ? row.damage : row.damage_alone;
}

void Crew::draw(const Humanoid& pirate) const {
  if (together && row.shield)
    draw_sprite(sprEmperorZombieShield, 0, pirate.x, pirate.middle(), {.blend = colour::red, .alpha = 0.5});
}
