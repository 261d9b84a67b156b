/*
 * Fires a machine's shots on one of three countdowns. A plain gun uses the bearer's Reload alarm,
 * set in create() and renewed in alarm_event(); one that waits for him counts fire_timer in act(),
 * and one with bursts goes through fire_burst(). They meet in fire(), which decides whether the
 * shot takes place and sends a bullet out of each muzzle; the countdown starts again even if it
 * doesn't.
 */
#include "gun.h"

#include "combat/factories.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "runtime/numbers.h"

void Gun::create(Humanoid& bearer) {
  if (!row.burst && !row.waits_for_him) bearer.alarm[Reload] = row.first;
}

void Gun::alarm_event(Humanoid& bearer, int number) {
  if (number != Reload || row.burst || row.waits_for_him) return;
  fire(bearer);
  bearer.alarm[Reload] = row.every;
}

void Gun::act(Humanoid& bearer) {
  if (row.burst) return fire_burst(bearer);
  if (!row.waits_for_him || bearer.mode == Enemy::OnShow || bearer.unable || bearer.dead) return;
  fire_timer = alarm_go(fire_timer);
  if (alarm_triggered(fire_timer)) fire(bearer);
  if (fire_timer <= 0) fire_timer = row.every;
}

void Gun::fire_burst(Humanoid& bearer) {
  constexpr int apart = 3;
  fire_timer = alarm_go(fire_timer);
  burst_timer = timer_go(burst_timer);
  // If he is unable when a shot of the burst is due, the rest waits for fire_timer.
  if (!alarm_triggered(fire_timer) && !(alarm_triggered(burst_timer) && !bearer.unable)) return;
  fire(bearer);
  fire_timer = row.every;
  // With burst 2 and first_burst 0, the first shot comes alone; then come three, 3 frames apart.
  // Each shot sets fire_timer again, so the long pause counts from the last of them.
  if (burst_left > 0) {
    burst_timer = apart;
    --burst_left;
  } else {
    burst_left = row.burst;
  }
}

void Gun::fire(Humanoid& bearer) {
  if (bearer.entered_house) return;  // the battle is over, and his shots would hang in the doorway
  const bool ready = row.when_touched ? touched : bearer.x < row.furthest && !bearer.dead && !bearer.unable;
  if (!ready) return;
  touched = false;
  const std::vector<ShotRow>* shots = &row.shots;
  // If several rows hold, the last one wins.
  for (const auto& [levels, others] : row.elsewhere)
    if (levels.hold(situation())) shots = &others;
  const double xscale = bearer.image_xscale, yscale = bearer.image_yscale;
  for (const MuzzleRow& muzzle : row.muzzles) {
    const ShotRow& shot = drawn_of(*shots);
    // A spread of 5 gives whole steps from -5 to 5.
    const double spread = row.spread ? random_whole(0, 2 * static_cast<int>(row.spread)) - row.spread : 0;
    const double height = row.from_body ? (row.height + spread) * yscale + bearer.height : row.height + spread;
    // Straight ahead is set to 0 outright, since the sine of 180 degrees doesn't come out as
    // exactly 0 in floating point.
    const double across = muzzle.direction == 180 ? 0 : along_y(row.speed, muzzle.direction);
    Bullet& bullet = bullet_create(bearer.x + muzzle.up_to + muzzle.x * xscale, bearer.z, height, *shot.projectile,
                                   muzzle.damage ? muzzle.damage : shot.damage,
                                   along_x(row.speed, muzzle.direction) * xscale, 0, across * yscale, bearer.party);
    bullet.row = bearer.row;
    bullet.owner = bearer;
    bullet.depth = bearer.depth;
    bullet.basic_xscale = bullet.image_xscale = xscale;
    bullet.basic_yscale = bullet.image_yscale = yscale;
    bullet.can_strike = true;
    // The row may add piercing but not take it from a bullet that has it.
    bullet.infinite_pierce |= shot.infinite_pierce;
    if (muzzle.lane) bullet.turn_into_row(muzzle.lane);
    if (!row.one_sound) sound_play(row.sound, {.priority = 10});
    if (muzzle.flash.x || muzzle.flash.y)
      bearer.particles().burst(bearer.x + muzzle.flash.x * xscale, bearer.y + muzzle.flash.y * yscale,
                               global::partFlash, 1);
  }
  if (row.one_sound) sound_play(row.sound, {.priority = 10});
}
