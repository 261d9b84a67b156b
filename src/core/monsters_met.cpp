/*
 * Keeps two marks of progress by monster id: a fight writes both through record, a preview writes
 * MonstersMet alone, and either ignores the first four ids.
 */
#include "monsters_met.h"

#include "progress.h"
#include "saves.h"

namespace {

constexpr int first_four = 4;  // everybody knows them

constexpr struct {
  MonsterId bringer, brought;
} together[] = {{MonsterId::MotherTerror, MonsterId::ParasiteTerror}, {MonsterId::HellChariot, MonsterId::Anubisand}};

void record(MonsterId monster) {
  save_number(global::MonstersMet, static_cast<int>(monster));
  save_number(global::RecordedMonsters, static_cast<int>(monster));
}

}  // namespace

void enemy_fought(MonsterId monster) {
  const int type = static_cast<int>(monster);
  if (type <= first_four) return;
  if (global::RecordedMonsters <= type) record(monster);
  // Fighting MotherTerror, 13, also records ParasiteTerror, 14, unless MonstersMet is that high
  // already.
  for (const auto& [bringer, brought] : together)
    if (monster == bringer && global::MonstersMet < static_cast<int>(brought)) record(brought);
}

void enemy_previewed(MonsterId monster) {
  const int type = static_cast<int>(monster);
  if (type > first_four && global::MonstersMet <= type) save_number(global::MonstersMet, type);
}
