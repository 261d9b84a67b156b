#include "row_shooter.h"

#include "combat/factories.h"
#include "combat/machine_painter.h"
#include "core/particle_types.h"
#include "runtime/random.h"
#include "runtime/sound.h"

void RowShooter::create() {
  Weapon::create();
  alarm[Reload] = shooter().first_shot;
}

void RowShooter::step() {
  Weapon::step();
  if (stopped) return;
  attack_confirm();
  if (headx < 0) headx += 0.7;  // the head slides back
  run_special();
}

void RowShooter::alarm_event(int number) {
  if (number != Reload) return;
  if (fires_now()) fire();
  alarm[Reload] = shooter().reload;
}

void RowShooter::fire() {
  const ShooterRow& how = shooter();
  const ShotRow* shot = &how.shots.front();
  for (const ShotRow& other : how.shots)
    if (other.one_in > 1 && random_whole(0, other.one_in - 1) == 0) shot = &other;

  const double spread = how.spread ? static_cast<double>(random_whole(-4, 4)) : 0;
  Bullet& bullet = bullet_create(x + 10 * image_xscale, z, (how.muzzle + spread) * image_yscale + height,
                                 *shot->projectile, shot->damage, shot_speed() * image_xscale, 0, 0, party);
  bullet.owner = this;
  bullet.row = row;
  bullet.image_xscale = image_xscale;
  bullet.image_yscale = image_yscale;
  bullet.able = true;
  bullet.infinite_pierce |= shot->infinite_pierce;
  bullet.freezing = shot->freezing;

  sound_play(how.sound, {.priority = 10});
  if (how.flash) flash_muzzle();
  if (how.recoil) headx = -9.8;
}

void RowShooter::flash_muzzle(double dx) {
  particles().burst(x + dx * image_xscale, y - image_yscale, global::partFlash, 1);
}

void RowShooter::compose(MachinePainter& paint) const {
  if (!shooter().head) return Weapon::compose(paint);
  paint.part(shooter().post, 1);
  paint.part(shooter().head, 0, headx);
}
