/*
 * Reads a text of card numbers with optional weights and draws one card by chance, in proportion
 * to those weights.
 */
#include "weighted_cards.h"

#include <sstream>

#include "runtime/random.h"

std::vector<CardShare> card_shares(std::string_view cards) {
  std::vector<CardShare> shares;
  std::istringstream words{std::string(cards)};
  // The weight goes back to 1 after each card, so that a "*15" doesn't carry over to the next.
  for (CardShare share; words >> share.card; share.weight = 1) {
    if (words.peek() == '*') words.ignore() >> share.weight;
    shares.push_back(share);
  }
  return shares;
}

int draw_card(std::string_view cards) {
  const std::vector<CardShare> shares = card_shares(cards);
  int64_t whole = 0;
  for (const CardShare& share : shares) whole += share.weight;
  // For "1 3*15" the whole is 16: place 1 falls to card 1, places 2 to 16 to card 3.
  int64_t place = random_whole(1, whole);
  for (const CardShare& share : shares)
    if ((place -= share.weight) <= 0) return share.card;
  return 0;
}
