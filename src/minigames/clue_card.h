#pragma once
#include <string>
#include <string_view>

#include "runtime/asset.h"
#include "runtime/fields.h"

// A clue card as it lies on the table or stands before the player. Who moves it, and where to, is the controller's
// business.
struct CardPose {
  double x = 0, y = 0;  // the left end of its top edge
  double flatness = 1;  // 0 upright, 1 lying on the table
  double turn = 180;    // about its upright axis, in degrees: 180 shows the back
  PARTS(x, y, flatness, turn)
};

struct ClueCard {
  enum Motion { Rests, Rises, LiesDown, Burns, FliesOff, Changes };

  bool owned = false;
  int state = 0;  // 1: seen more closely
  int motion = Rests, frame = 0;
  CardPose pose, from;  // now, and when the motion began
  double blown_to = 0;  // direction in which it flies off
  double white = 0;     // flash of a change
  PARTS(owned, state, motion, frame, pose, from, blown_to, white)

  void start(Motion motion) { this->motion = motion, frame = 0, from = pose; }
};

inline constexpr double card_upright_width = 144, card_upright_height = 216;
double card_flat_width(double y);  // the table runs away from the player: further up it is narrower

void draw_clue_card(const ClueCard& card, int number);

void draw_task(std::string_view question, std::string_view help);  // on a board before the table

// Large letters over the table, plain enough for names with many strokes.
void draw_headline(double y, std::string_view text, double alpha);
void draw_card_news(const std::string& what, int card, int state, double alpha);  // the same, over a card that came

// What is known of a card, by its number and state
Sprite rumour_card_face(int card);
int rumour_card_get_image(int card, int state);
std::string rumour_card_get_name(int card, int state);
std::string rumour_card_get_tooltip(int card, int state);
int rumour_card_get_details(int card, int state);  // the picture that it can be searched on; 0: none
