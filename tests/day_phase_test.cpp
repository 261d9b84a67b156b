/*
 * Sets the clock to chosen minutes in June and December and compares the phase that day_phase
 * finds for now().
 */
#include "core/day_phase.h"

#include <gtest/gtest.h>

TEST(DayPhase, FollowsTheSunThroughTheYear) {
  struct Case {
    int month, day, hour, minute;
    DayPhase phase;
  };
  // Several times lie close around a change: on 20 June it is night at 4:49 and sunrise at 4:51,
  // then day by 5:21.
  constexpr Case cases[] = {
      {6, 20, 4, 49, DayPhase::Night},  {6, 20, 4, 51, DayPhase::Sunrise}, {6, 20, 5, 19, DayPhase::Sunrise},
      {6, 20, 5, 21, DayPhase::Day},    {6, 20, 19, 38, DayPhase::Day},    {6, 20, 19, 41, DayPhase::Sunset},
      {6, 20, 20, 11, DayPhase::Night}, {12, 21, 7, 30, DayPhase::Night},  {12, 21, 8, 0, DayPhase::Sunrise},
      {12, 21, 16, 40, DayPhase::Day},  {12, 21, 17, 0, DayPhase::Sunset}, {12, 21, 17, 30, DayPhase::Night},
  };
  for (const Case& c : cases) {
    fix_clock({.year = 2026, .month = c.month, .day = c.day, .hour = c.hour, .minute = c.minute});
    EXPECT_EQ(day_phase(now()), c.phase) << c.month << "-" << c.day << " " << c.hour << ":" << c.minute;
  }
}
