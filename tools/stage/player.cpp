#include "player.h"

#include <stdexcept>

#include "cards/card.h"
#include "cards/item.h"
#include "cards/star_shard.h"
#include "core/progress.h"
#include "level/cell.h"
#include "level/level_main.h"
#include "mouse.h"
#include "runtime/world.h"
#include "script.h"

namespace {

void click(Script& script) {
  mouse::click();
  script.run_frame(false);
}
void click_in(Script& script, const Cell& cell) {
  mouse::point_at(cell.x + Cell::width / 2, cell.y + Cell::width / 2);
  click(script);
}
void click_on(Script& script, const Instance& instance) {
  mouse::point_at(instance);
  click(script);
}

Card* card_in_bar(int number) {
  Card* found = nullptr;
  world().each<Card>(kind::Card, [&](Card& card) {
    if (card.type == number) found = &card;
  });
  return found;
}

Cell& cell_at(int row, int column) {
  Cell* found = nullptr;
  const double middle = 220 + Cell::width * column;
  world().each<Cell>(kind::Room, [&](Cell& cell) {
    if (cell.holds(middle, row)) found = &cell;
  });
  if (!found) throw std::runtime_error("there is no cell in row " + std::to_string(row));
  return *found;
}

// The reward stays where it is: a click on it ends the level.
bool pick_something_up(Script& script) {
  const Instance* found = nullptr;
  world().each<Item>(kind::Item, [&](const Item& item) {
    if (!item.is(kind::ClearItem) && !item.moving) found = &item;
  });
  const bool room_for_shards = level_main()->shard_count < global::StarShardSlots && world().exists(kind::StarShardSlot);
  world().each<StarShard>(kind::StarShard, [&](const StarShard& shard) {
    if (!shard.moving && room_for_shards) found = &shard;
  });
  if (found) click_on(script, *found);
  return found;
}

}  // namespace

void Player::place(Script& script, int card, int row, int column) {
  const Card* found = card_in_bar(card);
  if (!found) throw std::runtime_error("card " + std::to_string(card) + " isn't in the bar");
  const bool in_hand = picking() && picking()->type == card;
  if (!in_hand) click_on(script, *found);
  click_in(script, cell_at(row, column));
}

void Player::dig(Script& script, int row, int column) {
  const Instance* pickaxe = world().first(kind::PickaxeSlot);
  if (!pickaxe) throw std::runtime_error("there is no pickaxe");
  click_on(script, *pickaxe);
  click_in(script, cell_at(row, column));
}

bool Player::place_next(Script& script) const {
  for (const Wish& wish : wishes_) {
    if (cell_at(wish.row, wish.column).weaponType != 0) continue;
    const Card* card = card_in_bar(wish.card);
    if (!card || !card->tmable) continue;  // another one meanwhile
    if (card->usable()) place(script, wish.card, wish.row, wish.column);
    return card->usable();
  }
  return false;
}

void Player::defend(Script& script, const std::string& expression, int frames) const {
  const int64_t end = script.context.frame + frames;
  while (!holds(evaluate(expression, script.context))) {
    if (script.context.frame >= end) throw std::runtime_error("not reached within " + std::to_string(frames) + " frames");
    if (!pick_something_up(script) && !place_next(script)) script.run_frame(false);
  }
}
