#include "card.h"
#include "combat/cart.h"
#include "level/hooks.h"
#include "level/levels.h"
#include "runtime/world.h"

// Levels that bring their own cards, and what all cards go through when the battle begins.

namespace {

void lay(const std::vector<int>& cards, double y) {
  double x = 268;
  for (const int type : cards) {
    world().create<Card>(kind::Card, x, y, 0).type = type;
    x += card_width;
  }
}

void card_create() {
  const Level& level = this_level();
  lay(level.cards, 0);
  lay(level.second_row, 50);
  if (level.carts) summon_cart();
  world().each<Card>(kind::Card, [](Card& card) {
    card.start_first_clock();
    card.pausable = card.allowed_now = true;
  });
}

const bool answered = hook::card_create.answer(card_create);

}  // namespace
