#pragma once
#include <vector>

#include "core/level_code.h"
#include "core/weighted_cards.h"

// What the belt of a level brings: whenever a card is due, the last rule that holds says from which cards it is drawn.
// A rule holds while everything holds that it names:
//   5  6-30  31-                 the wave, or the first and last of several
//   Ghast  Ghast|ZombieUFO       one of them is on the field
//   Pistenser<7  Snipenser>5     so many of them are
//   strong_Wither ...            states of bosses
struct BeltRule {
  const char* when;
  Deck cards;
};
struct BeltRow {
  LevelCode level;
  struct Pace {
    int from_wave, frames;     // from one card to the next
  };
  std::vector<Pace> paces;
  std::vector<BeltRule> rules;
};
extern const std::vector<BeltRow> belt_table;

const BeltRow& belt_row(LevelCode level);  // those without one bring what the chapter's eleventh level does
int belt_pace(const BeltRow& row, int wave);
bool belt_rule_holds(const char* when, int wave);
int belt_card(const BeltRow& row, int wave);
