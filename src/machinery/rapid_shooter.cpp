#include "rapid_shooter.h"

#include "runtime/numbers.h"
#include "runtime/sound.h"

void RapidShooter::alarm_event(int number) {
  if (number == QuickShot) {
    alarm[QuickShot] = 2;
    alarm[Reload] = 1;
  } else if (number == SpecialOver) {
    alarm[QuickShot] = -1;
    bean = 0;
  } else {
    RowShooter::alarm_event(number);
  }
}

void RapidShooter::act() {
  if (!bean) {
    alarm[SpecialOver] = special_frames();
    alarm[QuickShot] = 2;
    ultimated = false;
  } else if (!ultimated) {
    ultimated = true;
    special_begins();
  }
}

void RapidShooter::special_begins() {
  shout(sndMoltenCore);
}

double Fan::swing() {
  bullet_dir += change_dir == 1 ? 1.5 : -2;
  if (bullet_dir > 80) change_dir = -1;
  if (bullet_dir < 0) change_dir = 1;
  return bullet_dir;
}

void RowShooter::fire_three(Fan& fan) {
  for (const int side : {0, 1, -1}) {
    if (!bean) fan = {};
    const double angle = bean ? fan.swing() : 0;
    Bullet& shot = launch(drawn_shot(), bean ? 16 : 10);
    launched(shot);
    flash_muzzle(16 + 4 * side);
    if (!side) continue;
    if (bean) {
      constexpr double speed = 12;
      shot.xspeed = along_x(speed, angle) * image_xscale;
      shot.zspeed = -along_y(speed, angle) * side * image_yscale;
    } else {
      shot.turn_into_row(side);
    }
  }
  sound_play(shooter().sound, {.priority = 10});
  headx = -9.8;
}
