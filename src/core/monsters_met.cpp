#include "monsters_met.h"

#include "progress.h"
#include "saves.h"

namespace {

constexpr int first_four = 4;  // everybody knows them

void record(int type) {
  save_number(global::ZombiesMet, type);
  save_number(global::RecordedZombies, type);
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
  if (type > first_four && global::ZombiesMet <= type) save_number(global::ZombiesMet, type);
}
