#pragma once
#include <limits>
#include <string>

#include "level/levels.h"
#include "runtime/canvas.h"

// What a card shows, read from the tables by its number.
struct CardData {
  Sprite picture;
  int original_price = 0;
  int drive_price = 0;
  int sound = 0;
  void take_card_type(double type);
};

CardFrame card_frame(double card, bool command = false);
inline constexpr double card_width = 48, card_height = 72;
inline constexpr double card_window = 31;  // middle of the picture, above the prices

// The picture, round the middle of a card. Nothing is shown right of `cut`.
struct OnCard {
  double size = 1;  // of the card, 1 as in the bar
  double alpha = 1;
  double guest = 0;  // type of a monster: some wear what tells them apart
  bool command = false;
  double cut = std::numeric_limits<double>::infinity();
};
void draw_card_picture(Sprite picture, double middle_x, double middle_y, const OnCard& look = {});
// What a guest wears besides his picture, from his feet.
struct Worn {
  Sprite sprite;
  double x = 0, y = 0;
};
Worn worn_by(double guest);
void draw_card_prices(double x, double y, const std::string& price, int drive_price);
void draw_card_shade(double x, double y, int layers);
