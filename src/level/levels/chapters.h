#pragma once
#include "assets.h"
#include "audio/tracks.h"
#include "core/card_numbers.h"
#include "core/wave_monsters.h"
#include "layouts.h"
#include "level/enemy_controller.h"
#include "level/levels.h"
#include "level/minigames.h"

// A file a chapter, each in the order of the road.
extern const std::vector<Level> chapter0, chapter1, chapter2, chapter3, chapter4, chapter5, chapter6, chapter7,
    chapter9, chapter10, chapter11, chapter13, chapter14, chapter15, chapter16, chapter17, chapter18;

// What the rows are written with: monsters, cards, tracks and phases.
namespace level_words {
using namespace card;
using namespace global;
using enum MonsterId;
using enum EnemyController::Phase;
using enum CellGuests::Who;
using enum Weather::Falls;

inline constexpr Weather rain{Rain}, storm{Rain, 75, 150}, blood_storm{BloodRain, 75, 150};

// The cards of a machine that the player steers
inline const std::vector<int> steered_machine = {IceShots,      ThreeShots, EndlessShots, Stun,
                                                 NuclearStrike, Healing,    Invincibility};

// Guests who can't be seen
inline constexpr Lesson shots_tell_the_row{"客人隐了身，吐匣看得见：\n它往哪排吐，哪排就有人。"};

inline std::vector<int> monsters(std::initializer_list<MonsterId> types) {
  std::vector<int> cards;
  for (const MonsterId type : types) cards.push_back(static_cast<int>(type));
  return cards;
}
}  // namespace level_words
