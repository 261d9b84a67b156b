#include "monsters_met.h"

#include "progress.h"
#include "saves.h"

namespace {

constexpr int first_four = 4;  // everybody knows them

void meet(int type) {
  global::ZombiesMet = type;
  save_progress(global::ZombiesMet);
}
void record(int type) {
  meet(type);
  global::RecordedZombies = type;
  save_progress(global::RecordedZombies);
}

}  // namespace

void enemy_record(int type) {
  if (type <= first_four) return;
  if (global::RecordedZombies <= type) record(type);
  // Two bring another one along.
  for (const int bringer : {13, 18})
    if (type == bringer && global::ZombiesMet < bringer + 1) record(bringer + 1);
}

void enemy_previewed(int type) {
  if (type > first_four && global::ZombiesMet <= type) meet(type);
}
