#pragma once
#include "runtime/fields.h"
#include "runtime/random.h"

// The clock of those that call up others: they wait, stand still to cast, and wait again.
//   constexpr SummonRow walls{.first = 200, .from = 350, .to = 500, .cast = 30, .rest = 12};
//   if (summoning.run(walls, mode == 1 && !unable)) call_up();
//   if (summoning.casts(walls)) xspeed = 0;
struct SummonRow {
  double first = 200;          // frames to the first time; 0: drawn as the others
  int from = 350, to = 500;    // then, drawn anew
  double cast = 30, rest = 0;  // frames of standing before and after
};

struct SummonTimer {
  double left = -1e9;  // frames to the next time; not started yet
  PARTS(left)

  // Counts only where the caster can; true in the frame in which the others appear.
  bool run(const SummonRow& row, bool counts) {
    if (left < -1e8) left = row.first ? row.first : static_cast<double>(random_whole(row.from, row.to));
    if (counts) --left;
    const bool now = counts && left == 0;
    if (left <= -row.rest) left = static_cast<double>(random_whole(row.from, row.to));
    return now;
  }
  bool casts(const SummonRow& row) const { return left <= row.cast && left > -1e8; }
};
