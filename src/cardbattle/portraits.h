#pragma once
#include "runtime/canvas.h"

// How cards, familiars and heroes look wherever the battle shows them. A picture is 144 wide at size 1.

inline constexpr double on_board = 5.0 / 9, in_hand = 1.0 / 3;

// Round for a familiar, square for a spell; `size` below 0 in width shows it facing left.
void draw_card_portrait(int card, double x, double y, double size, double face = 1, double alpha = 1);
void draw_hero_portrait(int hero, double x, double y, double size, double alpha = 1);

// The gleam of a mirror shield, over a familiar on the board.
void draw_mirror(double x, double y, double size, double phase);

// A number in the middle of its mark.
struct ChessNumber {
  double value = 0;
  Colour colour = colour::white;
  Font font = fntText12;
  double size = 1, alpha = 1;
};
void draw_chess_number(double x, double y, const ChessNumber& number);

// Of a number that usually is another one: dearer or weaker is red, cheaper or stronger green.
Colour price_colour(double now, double usual);
Colour strength_colour(double now, double usual);
