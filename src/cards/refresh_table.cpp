#include "refresh_table.h"

#include "level/level_table.h"
#include "weighted_cards.h"

static const FirstMatch<const char*> refresh_table{
    {{.levels = {2.11_lv}}, "7 9*2 13*10 14*10 15*5 16*10 17*5 18*10 19*9 20*5"},
    {{.levels = {2.15_lv}}, "7 8 9 12 13*5 15*2 16*2 17*6 19*4 20 22*2 26*5 27*4 29*4 30 32*9 36 40*3 41*2 42*3"},
    {{.levels = {3.18_lv}}, "36"},
    {{.levels = {6.11_lv}}, "7*2 9 10*3 12 14 26*4 27*3 34*2 39 44 46*2 51*2"},
    {{.levels = {6.15_lv}}, "7*2 9 10 12 18 26*2 27 29 34 39 40 44 46"},
    {{.levels = {6.18_lv}}, "1 7*2 9 12 18 23 24 26*2 27*2 33 34 36 39 40 42*2 44 46"},
};

double refreshed_card(double card) {
  const char* const* cards = refresh_table.find(situation());
  return cards ? draw_card(*cards) : card;
}
