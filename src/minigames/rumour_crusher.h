#pragma once
#include <array>
#include <string>

#include "clue_card.h"
#include "kinds.h"
#include "menus/side_game.h"
#include "runtime/particles.h"
#include "table_candle.h"

// The clue cards: two of them laid side by side lead to a talk, which gives new ones, and the right pair closes the
// case. Thinking burns the candle, and so does every wrong conclusion. The cases are tables in rumour_cases.cpp; what
// talks do to the game stands in rumour_deeds.cpp.
class RumourCrusher : public SideGame {
 public:
  static constexpr int none = -1;
  static constexpr int card_count = 11;

  bool running = false;  // the player may act, and the candle burns
  bool first_talk_over = false, strip_laid = false;
  int game_stage = 0;
  bool game_over = false;
  bool exiting = false;  // to the map, as soon as the screen is black

  TableCandle candle;
  std::array<ClueCard, card_count> cards{};
  int chosen_left = none, chosen_right = none;
  int next_talk = 0;  // begins when the timer is over
  double talk_timer = 120;

  int obtained_card = none;   // shown in the middle until the player has seen it
  bool card_changed = false;  // it was there before, and has changed
  int shown_card = none;      // the tip names it while it fades
  std::string news;
  double news_alpha = 0;

  bool told = false;          // one of the two keepers has said how she came in
  bool researchable = false;  // cards may be searched
  bool researching = false;   // one is

  int asked_question = 0;
  bool awaits_answer = false;
  double question_alpha = 0;

  int shake = 0;
  double shake_size = 5;

  FIELDS(SideGame, running, first_talk_over, strip_laid, game_stage, game_over, exiting, candle, cards, chosen_left,
         chosen_right, next_talk, talk_timer, obtained_card, card_changed, shown_card, news, news_alpha, told,
         researchable, researching, asked_question, awaits_answer, question_alpha, shake, shake_size)

  void create() override;
  void pressed_anywhere(MouseButton button) override;
  void step() override;
  void draw() override;
  void draw_gui() override;

  // The menu's questions
  bool over() const override { return game_over; }
  RoomId way_out() const override;
  int message_of_loss() const override { return 102; }
  void pause() override;
  void resume() override;
  bool menu_held() const override { return !running || pausing || researching; }
  bool menu_hidden() const override { return !first_talk_over; }

  // What talks and the other parts of the table do
  void begin_talk(int talk, double frames);  // from its first line
  void play_on();                            // all cards back on the table, the candle burns again
  void lay_cards_back();
  void raise_cards(int count);  // the first ones of those that the player has
  void choose(int card);        // for the pair, or back from it
  void burn(double amount);     // a wrong conclusion
  void obtain(int card);
  void change(int card);  // into its second state
  void ask(int question);
  bool chosen(int card) const { return card == chosen_left || card == chosen_right; }

 private:
  bool closing_ = false;  // the last pair lies there: the candle goes out by itself
  int raised_ = 0;        // cards shown in a row while a talk explains them
  double hovering_ = 0;   // phase of the raised cards, which hover
  Particles embers_;

  void light_table() const;
  void start_play();
  void link_pair();
  void close_case();
  void burn_down();
  void leave();
  void move_cards();
  void move_card(int number, int place);
  void blow_cards_off();
  void confirm_card();
  int option_under_mouse() const;
  void answer(int option);
  void draw_question() const;
};
RumourCrusher& rumour_crusher();               // only while the game is played
inline constexpr double before_people = -810;  // depth of the banners
