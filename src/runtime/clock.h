#pragma once
#include <cstdint>

// The calendar as the rules see it. The stage can hold it at a fixed moment.
struct Moment {
  int year = 2026, month = 1, day = 1, hour = 0, minute = 0, second = 0;
  int day_of_year = 1;
  auto operator<=>(const Moment&) const = default;
};
Moment now();
void fix_clock(const Moment& moment);  // the day of the year follows from the date
void advance_clock(double seconds);    // by frames of the game; a clock that isn't fixed goes by itself
