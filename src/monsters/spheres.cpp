/*
 * Stops the caster, raises its rod and sends one sphere to where a victim was. act looks for a
 * target in each frame and then lets cast drive the sequence: the timer sets casting, swing_arms
 * moves the arm, and the sphere leaves once hand_angle is down to the raised mark. casting then
 * holds until that sphere is gone.
 */
#include "spheres.h"

#include "core/countdown.h"
#include "core/layers.h"
#include "projectiles/kinds.h"
#include "projectiles/psychic_sphere.h"
#include "runtime/world.h"

static constexpr double raised = -10;  // its rod

// Gives the last match that the walk comes to, which need not be the nearest, or null when nobody
// fits or the caster is dead.
static Combatant* find_victim(const Humanoid& caster) {
  constexpr double step = 100;
  static const KindSet brain("Brain");
  Combatant* victim = nullptr;
  if (caster.dead) return victim;
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    const Kind* family = other.kind().parent;
    if (family != &kind::Boss && family != &kind::StationaryEnemy && !brain.holds(other) && !other.invisible &&
        !other.dead && other.party != caster.party && !other.charmed && std::abs(other.row - caster.row) <= 1 &&
        other.total_height <= caster.total_height + step)
      victim = &other;
  });
  return victim;
}

void Spheres::act(Humanoid& caster) {
  aim_target = find_victim(caster);
  if (caster.unable || caster.dead) caster.position_set_speed(0, 0, 0);
  else cast(caster);
  light_range = std::clamp(light_range + (casting ? 1 : -1), 0.0, 30.0);
  caster.shadow.alpha = caster.height / 64 + 1;
  caster.shadow.xscale = caster.shadow.yscale = (800 - caster.height) / 800;
}

void Spheres::cast(Humanoid& caster) {
  if (caster.mode == Enemy::Walking && row.levels.hold(situation()))
    attack_timer = alarm_go(attack_timer, caster.speed_modifier);
  if (alarm_triggered(attack_timer)) {
    constexpr double weak = 500;
    // Set again even without a target, so a missed chance costs the full pause.
    attack_timer = row.every_there.find(situation(), caster.hp <= weak ? row.every_when_weak : row.every);
    if (aim_target) {
      casting = true;
      // A copy, because act replaces aim_target in each frame while the rod is still rising.
      aim_x = aim_target->x, aim_y = aim_target->total_height, aim_z = aim_target->z;
    }
  }
  if (!casting) return;
  caster.position_set_speed(0, 0, 0);
  // The id stays when the sphere itself is gone, which tells a spent one from one not sent yet.
  // Clearing the reference below lets the next cast begin as not sent; otherwise it would end at
  // once.
  const bool sent = sphere.id().number != 0;
  if (sent && !sphere) {
    casting = false;
    sphere = nullptr;
  } else if (!sent && caster.hand_angle <= raised) {
    send_sphere(caster);
  }
}

void Spheres::send_sphere(Humanoid& caster) {
  auto& shot = static_cast<PsychicSphere&>(caster.shoot(kind::PsychicSphere, 1, 0, 75));
  shot.x = caster.x - 20 * caster.image_xscale;
  shot.depth = caster.depth - 1;
  shot.aim_x = aim_x, shot.aim_y = aim_y, shot.aim_z = aim_z;
  sphere = shot;
}

bool Spheres::swing_arms(Humanoid& caster) {
  if (!casting || caster.dead || caster.mode == Enemy::Attacking) return false;
  // One step a frame, so from an angle of 0 the sphere waits ten frames.
  if (caster.hand_angle > raised) caster.hand_angle -= 1;
  return true;
}

void Spheres::draw(const Humanoid& caster) const {
  if (caster.wears_armour() && light_range > 0)
    draw_light(caster.x + 15 * caster.image_xscale, caster.y - 96 * caster.image_yscale, light_range, light_range,
               row.gem, 1);
}
