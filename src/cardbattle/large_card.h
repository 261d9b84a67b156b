#pragma once
#include <optional>

// A card as the player can read it, with what it does beside it: under the mouse, while the opponent's familiar lands,
// and when he plays a spell.
struct ShownCard {
  int card = 0, price = 0, attack = 0, health = 0;
  std::optional<int> load_time;  // left until it can be played; without one, what it takes
};
void draw_large_card(double left, double top, double size, const ShownCard& shown);
void draw_large_power(double left, double top, double size, int power);

void chess_preview_create(int card_or_power, int cost, bool is_power, bool to_the_right);
