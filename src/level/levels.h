#pragma once
#include <string_view>
#include <vector>

#include "core/level_code.h"
#include "core/monster_id.h"
#include "runtime/asset.h"

// How many waves a level has, from flag to flag, and how much each is larger than the one before.
struct WaveTable {
  int waves = 30, to_flag = 10;
  double growth = 1.18;
};

enum class CardFrame { Ordinary, Prize, Command, Special };  // frames of the empty card

// A row a level, in `levels/`: what each has of its own. What several share, or what depends on the difficulty or the
// wave, stands in the tables of its rule; `rules` in the stage tells which of them name a level.
struct Level {
  LevelCode code;
  std::string_view name{};         // what the evening was about, as the guest book puts it
  RoomId field{};                  // no room: that of its chapter
  struct {
    Sprite machine{};
    CardFrame frame = CardFrame::Ordinary;
  } brings{};                      // the card of its first win
  WaveTable waves{};
  std::vector<MonsterId> sends{MonsterId::HelmetZombie};  // who comes
};
const Level& level_row(LevelCode code);  // an empty one for those that have none
