#include "card.h"
#include "combat/cart.h"
#include "level/energy.h"
#include "level/hooks.h"
#include "level/level_table.h"
#include "runtime/world.h"

// Levels that bring their own cards, and what all cards go through when the battle begins.

namespace {

struct Bar {
  std::vector<int> cards, second_row{};  // where monsters are the cards: their types
  bool carts = false;
  double energy = 0;           // 0: as it was
};

const std::vector<int> steered_machine = {-10, -11, -12, -7, -8, -13, -14};
const std::vector<int> of_all_chapters = {2, 6, 7, 22, 13, 12, 42, 117, 34, 26};

const FirstMatch<Bar> bars{
    {{.minigames = {minigame::pearl}}, {.cards = {-1, -2, -3}, .carts = true}},
    {{.levels = {6.06_lv}}, {{107, 16, 109, 14, 24, 15, 4, 117, 64}}},
    {{.levels = {15.301_lv}}, {{1, 2, 11, 14}}},
    {{.levels = {15.302_lv}}, {{16, 15, 20}}},
    {{.levels = {15.303_lv}}, {{24, 23, 117}}},
    {{.levels = {15.304_lv}}, {{1, 3, 10, 17}}},
    {{.levels = {15.305_lv}}, {{1, 3, 19}}},
    {{.levels = {15.306_lv}}, {{1, 17, 3, 63, 13}}},
    {{.levels = {15.307_lv}}, {{7, 16, 9, 63, 109, 15, 64}}},
    {{.levels = {15.308_lv}}, {{64, 107, 17, 15, 24, 109}}},
    {{.levels = {15.311_lv}}, {{64, 2, 17, 107, 15, 24, 10, 109}}},
    {{.levels = {15.312_lv}}, {{24, 13, 225, 19, 12, 63, 266, 15}}},
    {{.levels = {15.313_lv}}, {{271, 282, 105, 19, 12, 15}}},
    {{.levels = {15.314_lv}}, {{62, 296, 298, 109, 3, 275}}},
    {{.levels = {15.315_lv}}, {{105, 63, 5, 12, 120, 101}}},
    {{.levels = {15.316_lv}}, {{294}}},
    {{.levels = {5.06_lv}}, {{-4, -5, -6, -7, -8, -9}}},
    {{.levels = {7.06_lv, 6.24_lv}}, {steered_machine}},
    {{.levels = {15.43_lv}}, {.cards = {-13}, .energy = 150}},
    {{.levels = {15.34_lv}}, {.cards = {2, 6, 104, 33, 7, 12, 20}, .carts = true}},
    {{.levels = {15.19_lv}}, {of_all_chapters}},
    {{.levels = {15.16_lv}}, {{2, 6, 7, 27, 24, 12, 42, 117, 41, 28}}},
    {{.levels = {15.45_lv}}, {{2, 6, 7, 11, 10, 12, 8, 9, 5, 3}}},
    {{.levels = {15.2_lv}}, {of_all_chapters, {24, 20, 1, 55, 47, 101, 110, 115, 36, 27}}},
    {{.levels = {15.29_lv}}, {{5, 6, 10, 33, 25, 55, 45, 49, 46, 118}}},
    {{.levels = {15.41_lv}}, {{133, 2, 6, 7, 24, 119, 38, 109, 52, 12}}},
    {{.levels = {15.52_lv}}, {{22, 115, 119, 6, 56, 7, 12, 5, 2, 20}}},
    {{.levels = {2.8_lv}}, {{2, 13, 14, 15, 17, 18, 3, 12, 7, 9}}},
    {{.levels = {15.21_lv, 15.32_lv, 6.21_lv, 6.22_lv}}, {.carts = true}},
};

void lay(const std::vector<int>& cards, double y) {
  double x = 268;
  for (const int type : cards) {
    world().create<Card>(kind::Card, x, y, 0).type = type;
    x += card_width;
  }
}

void card_create() {
  if (const Bar* bar = bars.find(situation())) {
    lay(bar->cards, 0);
    lay(bar->second_row, 50);
    if (bar->carts) summon_cart();
    if (bar->energy > 0) energy_set(bar->energy);
  }
  world().each<Card>(kind::Card, [](Card& card) {
    card.start_first_clock();
    card.pausable = card.Sable = true;
  });
}

const bool answered = hook::card_create.answer(card_create);

}  // namespace
