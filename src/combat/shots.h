#pragma once
#include <vector>

#include "runtime/random.h"

struct Kind;

// What comes out of a muzzle. One of several is drawn for each shot.
struct ShotRow {
  const Kind* projectile = nullptr;
  double damage = 0;
  bool infinite_pierce = false, freezing = false;
  int one_in = 1;  // drawn instead of the first one so often
};

inline const ShotRow& drawn_of(const std::vector<ShotRow>& shots) {
  const ShotRow* shot = &shots.front();
  for (const ShotRow& other : shots)
    if (other.one_in > 1 && random_whole(0, other.one_in - 1) == 0) shot = &other;
  return *shot;
}
