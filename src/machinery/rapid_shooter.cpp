/*
 * Has act() rewind both alarms while star_power is 0, so they run down only once it is set, until
 * SpecialOver stops QuickShot and clears it.
 */
#include "rapid_shooter.h"

void RapidShooter::alarm_event(int number) {
  if (number == QuickShot) {
    alarm[QuickShot] = 2;
    alarm[Reload] = 1;
  } else if (number == SpecialOver) {
    alarm[QuickShot] = -1;
    star_power = 0;
  } else {
    RowShooter::alarm_event(number);
  }
}

void RapidShooter::act() {
  if (!star_power) {
    alarm[SpecialOver] = special_frames();
    alarm[QuickShot] = 2;
    special_begun = false;
  } else if (!special_begun) {
    special_begun = true;
    special_begins();
  }
}

void RapidShooter::special_begins() { shout(sndMoltenCore); }
