#pragma once
#include <array>
#include <string>

#include "kinds.h"
#include "level/talk.h"
#include "talk_script.h"

// The presenter of all talks: portraits that slide in from the sides, one bubble, and the line that is told. What is said
// by whom stands in assets/talks/, the words in texts/SimplifiedChinese/. Talks are started by `character_start` of
// level/talk.h, from anywhere; `talking` tells whether one runs.
struct Portrait {
  bool exists = false, saying = false;
  int image = 0;         // the expression
  int position = -1;     // -1 left, 1 right
  int stat = 0;          // 0 enters or stands, 2 leaves, 3 falls
  double relative_x = 0, relative_y = 0;  // to the view's corner
  double alpha = 1;
  PARTS(exists, saying, image, position, stat, relative_x, relative_y, alpha)
};

class Character : public Instance {
 public:
  enum Motion { Stands = 0, Leaves = 2, Falls = 3 };
  enum Anchor { Left = -1, Bottom = 0, Right = 1, Top = 2, Lowered = 3 };

  bool talking = false;
  TalkFamily position = TalkFamily::Level;  // where the talk is held
  int place = 0, time = 0, order = 1;       // the line that is told: in a level its chapter, number and line
  std::string txt;
  bool showBubble = false;
  int bubble_position = Left;
  double bubble_xscale = 0, bubble_yscale = 0;
  int bubble_image = 0;                     // 1: a challenge
  bool click_to_continue = true;
  bool text_gradual = false;                // letter by letter
  double text_gradual_speed = 0, text_length = 0;
  Sprite background_sprite;
  bool showing_background = false;
  double background_alpha = 0;
  int waiting = 0;                          // the step between two lines that runs now, from 1
  std::array<Portrait, cast_size> portraits{};
  std::array<int, cast_size> chr_order{};   // from the front to the back

  FIELDS(Instance, talking, position, place, time, order, txt, showBubble, bubble_position, bubble_xscale, bubble_yscale,
         bubble_image, click_to_continue, text_gradual, text_gradual_speed, text_length, background_sprite,
         showing_background, background_alpha, waiting, portraits, chr_order)

  void create() override;
  void alarm_event(int number) override;
  void pressed_anywhere(MouseButton button) override;
  void step() override;
  void draw() override;
  void room_end() override;

  void start(int place, int time, int order, const Cast& cast);
  void tell(int order);                     // opens that line, spoken by whoever the talk says
  void suspend();                           // the game plays on; a later start goes on with the talk
  void over(TalkEnd end = TalkEnd::LeaveLevel);

  void enter(int slot, int image, int side);
  void leave(int slot);
  void leave_all();

 private:
  void go_on();                             // after the line that is told
  void open();
  void run(const TalkWords& words);
  void move_portraits();
  void bring_to_front(int slot);
};
Character& character();
