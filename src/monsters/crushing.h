#pragma once
#include "combat/enemy.h"
#include "combat/kind_set.h"

// How somebody rolls over the others.
struct CrushRow {
  double damage = 1800;                  // a frame
  KindSet only{};                        // nobody else, and not even spikes catch it; none: everybody
  KindSet giants{};                      // stop it and are spared
  double giants_take = 0;                // a frame
  KindSet engines{};                     // stop it and are only ground down
  bool stops = false;                    // before everybody else, too
  double ahead = 0;                      // it reaches so many pixels further to the right, and less far to the left
  bool crunches = false, gulps = false;  // is heard to eat whom it has crushed
};

// All of the other side that it touches in its row. One that is `caught` hurts nobody. True: it has run onto spikes.
bool crush(Enemy& roller, const CrushRow& how, bool caught = false);
