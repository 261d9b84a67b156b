/*
 * Hovers, darts once and charms. create takes the starting place as the aim, so a firer has to set
 * another before the alarm in step turns it into speed. The sphere also goes when its owner is
 * gone, dead or on another side.
 */
#include "psychic_sphere.h"

#include "assets.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "kinds.h"

void PsychicSphere::create() {
  Bullet::create();
  aim_x = x, aim_y = total_height, aim_z = z;
}

void PsychicSphere::step() {
  Bullet::step();
  if (pausing) return;
  if (rising_timer > 0) height += 0.5;
  rising_timer = timer_go(rising_timer);
  move_timer = alarm_go(move_timer);
  constexpr double flight = 15;
  // The gap at this moment is to be covered in 15 steps: 300 pixels make a speed of 20.
  if (alarm_triggered(move_timer))
    position_set_speed((aim_x - x) / flight, (aim_y - total_height) / flight, (aim_z - z) / flight);
  if (!owner || owner->hp <= 0 || owner->party != party) remove();
}

void PsychicSphere::destroy() { Particles(depth).burst(x, y, global::partPsychicSmoke, 10 * global::ParticleModifier); }

void PsychicSphere::strike(Combatant& target) {
  hit(target);
  // These take the hit but keep their side.
  if (target.role == Role::Stationary || target.role == Role::Boss) return;
  target.charm(party, owner.get());
  remove();
}

const BulletKind kind::PsychicSphere{
    {"PsychicSphere", &kind::Bullet, make<::PsychicSphere>, {.sprite = sprPsychicSphere}},
    {.directional = false, .spin = 3}};
