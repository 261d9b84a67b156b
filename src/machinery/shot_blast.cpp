/*
 * Sets off a blast of radius 120 at every bullet of the machine's party, so that a shot of 30
 * gives one of 90, or a single one of 300 at the machine when there are none.
 */
#include "shot_blast.h"

#include "combat/bullet.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/sound_sets.h"
#include "core/particle_types.h"
#include "runtime/world.h"

static void burst(const FieldObject& centre, int party, double strength) {
  constexpr double radius = 120;
  global::ps_above.burst(around(centre.x, centre.y, radius), global::partExplosion, 64);
  explode({centre.x, centre.y, centre.z, party, radius}, strength);
}

void burst_all_shots(const Machine& machine) {
  bool any = false;
  world().each<Bullet>(kind::Bullet, [&](const Bullet& shot) {
    if (shot.party != machine.party) return;
    any = true;
    burst(shot, machine.party, 3 * shot.damage);
  });
  if (!any) burst(machine, machine.party, 300);
  // Once for all, however many burst.
  play_one(sounds::explosion);
}
