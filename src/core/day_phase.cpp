/*
 * Works out sunrise and sunset from the day of the year, then sorts the clock time into four
 * phases, with half an hour of twilight after each.
 */
#include "day_phase.h"

#include "runtime/numbers.h"

DayPhase day_phase(const Moment& moment) {
  constexpr double latitude = 39.9, noon = 183.7, twilight = 0.5;  // degrees, degrees of the sun's way, hours
  const double declination = -23.4 * std::cos(2 * std::numbers::pi * (moment.day_of_year - 1 + 9) / 365);
  const double half_day = std::acos(-std::tan(declination * degrees) * std::tan(latitude * degrees)) / degrees;
  // A full turn is 24 hours: noon at 183.7 degrees is about 12.25.
  const double sunrise = 24 * (noon - half_day) / 360, sunset = 24 * (noon + half_day) / 360;
  const double now = moment.hour + moment.minute / 60.0;
  if (now < sunrise || now >= sunset + twilight) return DayPhase::Night;
  return now < sunrise + twilight ? DayPhase::Sunrise : now < sunset ? DayPhase::Day : DayPhase::Sunset;
}
