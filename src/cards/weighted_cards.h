#pragma once
#include <string_view>
#include <vector>

// Cards to be drawn from, some more often than others: "1 3*15" deals card 3 fifteen times as often as card 1.
struct CardShare {
  int card = 0, weight = 1;
};
std::vector<CardShare> card_shares(std::string_view cards);
int draw_card(std::string_view cards);
