/*
 * Times the casting swing of mages and creates what they throw. A caster steps swing_to_cast until
 * it returns true, then calls one of the volleys, which go through throw_magic to shoot_ahead,
 * where the bullet is made and takes over its shooter's row, party, depth and size. The callers
 * may still change the bullet they get back.
 */
#include "volleys.h"

#include "assets.h"
#include "combat/bullet.h"
#include "combat/factories.h"
#include "core/easing.h"
#include "projectiles/kinds.h"
#include "runtime/random.h"
#include "runtime/sound.h"

// The arm is raised to -45 degrees at a phase of 2.5 pi, has come down to about -26 at the
// release, and rests at 0 from 5 pi until the swing wraps. A swing must therefore last longer than
// 4 pi. The release is tested with the phase before its step, so this has to come ahead of fmod.
bool swing_to_cast(double& phase, double& angle, double pace, double swing) {
  constexpr double release = 4 * std::numbers::pi;
  const bool leaves = steps_over(phase, pace, release);
  phase = std::fmod(phase + pace, swing);
  angle = std::min(0.0, -45 * std::sin(phase / 5));
  return leaves;
}

// Level, the shots of one whom a spell has made large would pass over every machine.
static void aim_down(Bullet& shot, const Combatant& target) {
  // The frames until the shot is level with its target. At 300 away and a speed of 3 that is 100,
  // so a drop of 50 needs a yspeed of -0.5. A target behind the shot gives a negative number and
  // the shot stays level.
  const double frames = (target.x - shot.x) / shot.xspeed;
  if (frames > 0) shot.yspeed = (target.total_height + target.body_height() / 2 - shot.total_height) / frames;
}

Bullet& shoot_ahead(Combatant& shooter, const Kind& projectile, double damage, double speed, double from_height) {
  const double width = shooter.image_xscale, size = shooter.image_yscale;
  // The sign of image_xscale gives the direction and its size the pace: 1 flies left at speed, -1
  // right, and 1.5 left half as fast again.
  Bullet& shot = bullet_create(shooter.x + 10 * width, shooter.z, from_height * size + shooter.height, projectile,
                               damage, -speed * width, 0, 0, shooter.party);
  shot.row = shooter.row;
  shot.owner = &shooter;
  shot.depth = shooter.depth;
  shot.basic_xscale = shot.image_xscale = width;
  shot.basic_yscale = shot.image_yscale = size;
  shot.can_strike = true;
  if (shooter.role == Role::Monster && size > 1 && shooter.attack_target) aim_down(shot, *shooter.attack_target);
  return shot;
}

// Expects a count of at least 1, as the last shot is returned by reference and with none there
// would be nothing to refer to.
Bullet& throw_magic(const Thrower& by, const Kind& magic, double damage, double speed, int count) {
  Combatant& mage = by.mage;
  Bullet* last = nullptr;
  for (; count > 0; --count) {
    const double height = by.highest > by.lowest ? random_whole(by.lowest, by.highest) : by.lowest;
    last = &shoot_ahead(mage, magic, damage, speed, height);
    last->x = mage.x;
    if (mage.on_players_side()) last->basic_xscale = last->image_xscale = -mage.image_xscale;
    sound_play(&magic == &kind::FireBolt ? sndFire : sndSnow, {.priority = 10});
  }
  return *last;
}

void throw_rocket(const Thrower& by, bool strong) {
  // In all 150 of damage from the rocket against 8 times 30, or 240, from the small bolts if each
  // one hits.
  if (strong) throw_magic(by, kind::SmallRocket, 150, 3);
  else throw_magic(by, kind::ChargedBolt, 30, 3, 8);
  throw_magic(by, kind::FireBolt, 100, 14);
}

void throw_bolts(const Thrower& by) {
  // Below 400 hp the charged bolts add up to 5 times 30, or 150, instead of 3 times 20, or 60.
  const bool angry = by.mage.hp < 400;
  throw_magic(by, kind::ChargedBolt, angry ? 30 : 20, 3, angry ? 5 : 3);
  throw_magic(by, kind::FireBolt, 70, 14);
  throw_magic(by, kind::IceBolt, 35, 14);
}

void throw_ice_spray(const Thrower& by) {
  // One bolt a call, so that each draws its own speed and its own small chance to freeze.
  for (int i = 0; i < 8; ++i)
    throw_magic(by, kind::IceBolt, 10, random_whole(9, 14)).freezing = random_whole(0, 30) == 0;
}
