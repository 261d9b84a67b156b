#include "wave_table.h"

// What a level sends, as its row says. changes.cpp alters who comes as the waves go on; endless levels and the random
// one draw theirs (drawn_rosters.cpp).

namespace {

using enum MonsterId;

// Where the player is the guest, everybody whom he sends is a card; nobody else is due.
const Level& waves_of(LevelCode code) {
  static const Level puzzle{.waves = {1, 1, 1.122}, .sends = {Zombie, CappedZombie, HelmetZombie}};
  const Level& level = level_row(code);
  return level.puzzle == puzzle::monsters_side ? puzzle : level;
}

}  // namespace

WaveTable wave_table(const Situation& now) {
  const Level& level = waves_of(now.level);
  const bool harder = level.harder.table.waves && now.difficulty >= level.harder.from_difficulty;
  return harder ? level.harder.table : level.waves;
}

const MonsterIds& level_roster(LevelCode level) { return waves_of(level).sends; }
