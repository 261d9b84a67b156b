#pragma once
#include <vector>

#include "monster_id.h"

// Cards to be drawn from, some more often than others: {Dispenser, {Obsidian, 15}} deals obsidian fifteen times as
// often.
struct CardShare {
  int card, weight;
  constexpr CardShare(int card, int weight = 1) : card(card), weight(weight) {}
  constexpr CardShare(MonsterId card, int weight = 1) : CardShare(static_cast<int>(card), weight) {}
};
using Deck = std::vector<CardShare>;
int draw_card(const Deck& deck);
