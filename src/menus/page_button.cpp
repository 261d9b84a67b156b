#include "page_button.h"

#include "assets.h"
#include "runtime/world.h"

const Kind kind::PageButton{"PageButton", &kind::Button, make<::PageButton>, {.sprite = sprLastPageButton}};

void page_buttons_create(Instance& owner, double x, double y, double depth) {
  constexpr double apart = 20;
  for (const int turnto : {-1, 1}) {
    auto& button = world().create<PageButton>(kind::PageButton, turnto < 0 ? x : x + apart, y, depth);
    button.obj = owner;
    button.turnto = turnto;
    button.place_x = button.x - owner.x;
    button.place_y = button.y - owner.y;
    if (turnto > 0) button.sprite_index = sprNextPageButton;
  }
}

void PageButton::act() { pages()->page += turnto; }

void PageButton::update() {
  const Pages* turned = pages();
  const int next = turned ? turned->page + turnto : -1;
  greyed = next < 0 || next > turned->last_page() || !turned->can_turn();
}

void PageButton::pre_draw() {
  if (!obj) return;
  x = obj->x + place_x;
  y = obj->y + place_y;
}
