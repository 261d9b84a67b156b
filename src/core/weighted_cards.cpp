/*
 * Deals one card by weight: with weights 1 and 15, place 1 gives the first card, 2 to 16 the
 * second.
 */
#include "weighted_cards.h"

#include "runtime/random.h"

int draw_card(const Deck& deck) {
  int64_t whole = 0;
  for (const CardShare& share : deck) whole += share.weight;
  int64_t place = random_whole(1, whole);
  for (const CardShare& share : deck)
    if ((place -= share.weight) <= 0) return share.card;
  return 0;
}
