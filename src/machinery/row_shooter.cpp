/*
 * Runs the firing cycle that the row machines share. step() refreshes the targets, eases the
 * recoil and calls act() for star shards, while the Reload alarm asks fires_now(), fires and winds
 * itself up again. Each shot goes through launch(), which gives it owner, row, party and
 * direction, and then through launched(), where a derived class can change it. Volleys of three
 * and closing rings are built here too.
 */
#include "row_shooter.h"

#include "combat/factories.h"
#include "combat/machine_painter.h"
#include "core/particle_types.h"
#include "level/camera.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

void RowShooter::create() {
  Machine::create();
  alarm[Reload] = shooter().first_shot;
}

void RowShooter::step() {
  Machine::step();
  if (stopped) return;
  update_targets();
  // A recoil of -9.8 is gone after about 14 frames.
  if (recoil_x < 0) recoil_x += 0.7;  // the head slides back
  act();
}

void RowShooter::alarm_event(int number) {
  if (number != Reload) return;
  if (fires_now()) fire();
  alarm[Reload] = reload();
}

void RowShooter::fire() {
  const ShooterRow& how = shooter();
  launched(launch(drawn_shot(), shot_speed()));
  sound_play(how.sound, {.priority = 10});
  if (how.flash) flash_muzzle();
  if (how.recoil) recoil_x = -9.8;
}

Bullet& RowShooter::launch(const ShotRow& shot, double speed, double dx) {
  const ShooterRow& how = shooter();
  const double spread = how.spread ? random_whole(-4, 4) : 0;
  Bullet& bullet = bullet_create(x + dx * image_xscale, z, (how.muzzle + raised() + spread) * image_yscale + height,
                                 *shot.projectile, shot.damage, speed * image_xscale, 0, 0, party);
  bullet.owner = this;
  bullet.row = row;
  // A speed below 0 turns both flight and picture: -10 from a machine of scale 1 flies left and is
  // drawn mirrored.
  bullet.image_xscale = speed < 0 ? -image_xscale : image_xscale;
  bullet.image_yscale = image_yscale;
  bullet.can_strike = true;
  // Joined with what the bullet already has, so a piercing kind stays piercing; freezing is simply
  // replaced.
  bullet.infinite_pierce |= shot.infinite_pierce;
  bullet.freezing = shot.freezing;
  return bullet;
}

double Fan::swing() {
  // From 1 it climbs by 1.5 to 80.5, turns, and falls by 2 to -1.5 before it turns again, so both
  // limits are passed by a little.
  angle += way == 1 ? 1.5 : -2;
  if (angle > 80) way = -1;
  if (angle < 0) way = 1;
  return angle;
}

void RowShooter::fire_three(Fan& fan) {
  for (const int side : {0, 1, -1}) {
    // Reset by ordinary volleys, so a star shard begins at the start of the swing. The middle shot
    // moves the fan on as well, though it ignores the angle: the first volley draws 2.5, 4 and 5.5
    // degrees.
    if (!star_power) fan = {};
    const double angle = star_power ? fan.swing() : 0;
    Bullet& shot = launch(drawn_shot(), star_power ? 16 : 10);
    launched(shot);
    flash_muzzle(16 + 4 * side);
    if (!side) continue;
    if (star_power) {
      constexpr double speed = 12;
      shot.xspeed = along_x(speed, angle) * image_xscale;
      shot.zspeed = -along_y(speed, angle) * side * image_yscale;
    } else {
      shot.turn_into_row(side);
    }
  }
  sound_play(shooter().sound, {.priority = 10});
  recoil_x = -9.8;
}

void RowShooter::flash_muzzle(double dx) {
  particles().burst(x + dx * image_xscale, y - (1 + raised()) * image_yscale, global::partFlash, 1);
}

void RowShooter::act() {
  const ShooterRow& how = shooter();
  // Without rings star_power stays set.
  if (!star_power || !how.rings) return;
  star_power = 0;
  ring_volley(how.ring_shot, how.rings, height + 32);
  sound_play(sndSpellCard, {.priority = 10});
}

void ring_volley(const ShotRow& shot, int rings, double height) {
  const Camera* view = camera();
  // Without a camera the middle of the room stands in.
  const double middle_x = view ? view->x : world().room_width / 2, middle_z = view ? view->y : 300;
  constexpr double smallest = 500, apart = 100, speed = 28, frames = 55;
  for (int ring = 0; ring < rings; ++ring)
    for (int angle = 0; angle < 360; angle += 3) {
      const double radius = smallest + apart * ring;
      Bullet& bullet = bullet_create(middle_x - along_x(radius, angle), middle_z - along_y(radius, angle), height,
                                     *shot.projectile, shot.damage, 0);
      bullet.move_towards(middle_x, 300, speed);
      bullet.can_strike = bullet.passes_edges = true;
      bullet.infinite_pierce |= shot.infinite_pierce;
      bullet.freezing = shot.freezing;
      // At 28 pixels a frame this is a path of 1540: a shot from radius 700 goes through the
      // middle and about 840 beyond.
      bullet.alarm[Bullet::End] = frames;
      bullet.shadow.alpha = 0;  // so many would darken the field
    }
}

void RowShooter::compose(MachinePainter& paint) const {
  if (!shooter().head) return Machine::compose(paint);
  paint.part(shooter().post, 1);
  paint.part(shooter().head, image_index, recoil_x, -shooter().head_up);
}
