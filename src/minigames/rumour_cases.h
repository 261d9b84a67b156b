#pragma once
#include <array>
#include <vector>

#include "core/level_code.h"
#include "runtime/asset.h"
#include "runtime/sound.h"

// The cases of the clue cards. What is said in them stands in assets/talks/clues.txt under the same numbers.
namespace global {
inline int CrusherLevel = 1;  // the case that is played
}

struct RumourPair {
  int lower, higher;  // two cards
  int talk;           // that they lead to
  int state = 0;      // of the higher card
  int stage = 0;
};

struct RumourStage {
  const char* title;
  Stream music;
};

struct RumourCase {
  const char* question;    // that it is to answer
  std::vector<int> cards;  // on the table from the start
  int talk_of_loss;
  int last_talk;   // its pair closes the case, and the candle goes out by itself; 0: a question does
  LevelCode plot;  // the talk that waits on the map afterwards
  RoomId map;
  std::vector<RumourStage> stages;
  std::vector<RumourPair> pairs;
};
const RumourCase& rumour_case();
int rumour_pair_talk(int lower, int higher, int state_of_higher, int stage);  // 0: they tell nothing

struct RumourQuestion {
  struct Option {
    const char* text;
    int line;  // of the talk that asks: how it goes on
  };
  const char* title;
  std::array<Option, 3> options;
  int wins = 0;  // the option that closes the case, from 1
};
const RumourQuestion& rumour_question(int number);

void rumour_case_won();  // keeps it in the player's file; the next level on the map opens
