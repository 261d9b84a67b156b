#include "monsters_met.h"

#include "progress.h"
#include "saves.h"

namespace {

constexpr int met_key = 26, recorded_key = 27;
constexpr int first_four = 4;  // everybody knows them

void meet(int type) {
  global::ZombiesMet = type;
  save_write_user(global::userPath, met_key, type);
}
void record(int type) {
  meet(type);
  global::RecordedZombies = type;
  save_write_user(global::userPath, recorded_key, type);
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
