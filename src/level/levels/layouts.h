/*
 * Builds a Layout by copying one Placed object to many positions; + joins such pieces into a
 * larger one.
 */
#pragma once
#include "level/levels.h"

// Words for what stands on a field in columns and rows.

inline Layout column(const Placed& first, const std::vector<double>& rows) {
  Layout layout;
  for (const double y : rows) {
    layout.push_back(first);
    layout.back().y = y;
  }
  return layout;
}
inline Layout grid(const Placed& first, const std::vector<double>& columns, const std::vector<double>& rows) {
  Layout layout;
  // Goes column by column: decks with five rows yields five objects at x 660 before the first at
  // 740.
  for (const double x : columns)
    for (const double y : rows) {
      layout.push_back(first);
      layout.back().x = x, layout.back().y = y;
    }
  return layout;
}
inline Layout operator+(Layout a, const Layout& b) {
  a.insert(a.end(), b.begin(), b.end());
  return a;
}

inline const std::vector<double> five_rows = {200, 280, 360, 440, 520}, six_rows = {120, 200, 280, 360, 440, 520};

inline Layout decks(const std::vector<double>& rows) {
  return grid({.kind = "Deck", .pausable = false}, {660, 740, 820, 900}, rows);
}

// 15 columns by 6 rows make 90 pieces, and the second grid lays 20 more on the same places. The
// row at 120 stays single.
inline Layout fog_field() {  // twice as thick in the middle
  const std::vector<double> columns = {300, 380, 460, 540, 620, 700, 780, 860, 940, 1020, 1100, 1180, 1260, 1340, 1400};
  return grid({"Fog"}, columns, six_rows) + grid({"Fog"}, {620, 700, 780, 860}, five_rows);
}
