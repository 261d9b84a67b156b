/*
 * Creates a pair of arrows that turn the pages of their owner, follow it when it moves, and grey
 * out where there is no page to go to.
 */
#include "page_button.h"

#include "assets.h"
#include "runtime/world.h"

const Kind kind::PageButton{"PageButton", &kind::Button, make<::PageButton>, {.sprite = sprLastPageButton}};

void page_buttons_create(Instance& owner, double x, double y, double depth) {
  constexpr double apart = 20;
  for (const int turns_to : {-1, 1}) {
    auto& button = world().create<PageButton>(kind::PageButton, turns_to < 0 ? x : x + apart, y, depth);
    button.owner = owner;
    button.turns_to = turns_to;
    button.place_x = button.x - owner.x;
    button.place_y = button.y - owner.y;
    if (turns_to > 0) button.sprite_index = sprNextPageButton;
  }
}

void PageButton::act() { pages()->page += turns_to; }

void PageButton::update() {
  const Pages* turned = pages();
  // Without a Pages the -1 makes the first test below succeed, so turned isn't dereferenced. On
  // page 0 the left arrow also gets -1.
  const int next = turned ? turned->page + turns_to : -1;
  greyed = next < 0 || next > turned->last_page() || !turned->can_turn();
}

void PageButton::pre_draw() {
  if (!owner) return;
  x = owner->x + place_x;
  y = owner->y + place_y;
}
