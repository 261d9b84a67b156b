/*
 * Gives the calendar moment from the system's local time or, once fix_clock was called, from a
 * held one that moves only through advance_clock.
 */
#include "clock.h"

#include <ctime>
#include <optional>

namespace {
std::optional<double> fixed;  // seconds since 1970, as if the player lived in Greenwich
}

Moment now() {
  std::tm parts{};
  const std::time_t seconds = fixed ? std::time_t(*fixed) : std::time(nullptr);
  if (fixed) gmtime_r(&seconds, &parts);
  else localtime_r(&seconds, &parts);
  // The C library counts years from 1900, and months and days of the year from 0.
  return {parts.tm_year + 1900, parts.tm_mon + 1, parts.tm_mday,    parts.tm_hour,
          parts.tm_min,         parts.tm_sec,     parts.tm_yday + 1};
}

void fix_clock(const Moment& moment) {
  std::tm parts{};
  parts.tm_year = moment.year - 1900;
  parts.tm_mon = moment.month - 1;
  parts.tm_mday = moment.day;
  parts.tm_hour = moment.hour;
  parts.tm_min = moment.minute;
  parts.tm_sec = moment.second;
  // Fractions of a second add up here, though now() cuts them off.
  fixed = double(timegm(&parts));
}

void advance_clock(double seconds) {
  if (fixed) *fixed += seconds;
}
