#include "rapid_shooter.h"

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

void RapidShooter::special_begins() { shout(sndMoltenCore); }
