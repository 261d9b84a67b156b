#pragma once
#include <array>
#include <string>

#include "core/snapshot.h"
#include "kinds.h"
#include "level/course/talk.h"
#include "talk_script.h"

// The presenter of all talks: portraits that slide in from the sides, one bubble, and the line that is told. Who says
// what stands in assets/talks/, the words in texts/SimplifiedChinese/. Anything may start a talk by `talk_start`
// of level/course/talk.h; `talking` tells whether one runs.

struct Portrait {
  bool exists = false, saying = false;
  int image = 0;                          // the expression
  int side = -1;                          // -1 left, 1 right
  int motion = 0;                         // see Motion
  double relative_x = 0, relative_y = 0;  // to the view's corner
  double alpha = 1;
  double seen = 1;  // less while somebody stands before him; only a look, and not saved
  PARTS(exists, saying, image, side, motion, relative_x, relative_y, alpha)
};

// A thing held up for all to see, -1 to 1 across and down the window.
struct Showcase {
  bool open = false;
  int item = 0, across = 0, down = 0;
  double scale = 0;
  PARTS(open, item, across, down, scale)
};

class Presenter : public Instance, public BelongsToLevel {
 public:
  enum Motion { Stands = 0, Leaves = 2, Falls = 3 };
  enum Anchor { Left = -1, Bottom = 0, Right = 1, Top = 2, Lowered = 3 };

  bool talking = false;
  TalkFamily family = TalkFamily::Level;
  int place = 0, time = 0, order = 1;  // the line that is told: in a level its chapter, number and line
  int next_step = 0;                   // of those between this line and the next; -1: this line is still to open
  std::string text;
  bool shows_bubble = false;
  int bubble_position = Left;
  double bubble_xscale = 0, bubble_yscale = 0;
  int bubble_image = 0;  // 1: a challenge
  bool letter_by_letter = false;
  double letters_per_frame = 0, letters_shown = 0;
  bool shows_painting = false;  // behind the people
  double painting_alpha = 0;
  Showcase showcase;
  std::array<Portrait, cast_size> portraits{};
  std::array<int, cast_size> front_to_back{};  // slots from the front to the back
  int goods = 0;                               // the thing in the store that the mouse rests on, in this frame
  int interval_timer = 300, saying_timer = 0;  // of the storekeeper's chatter

  FIELDS(Instance, talking, family, place, time, order, next_step, text, shows_bubble, bubble_position, bubble_xscale,
         bubble_yscale, bubble_image, letter_by_letter, letters_per_frame, letters_shown, shows_painting,
         painting_alpha, showcase, portraits, front_to_back, goods, interval_timer, saying_timer)

  void create() override;
  void begin_step() override { goods = 0; }
  void alarm_event(int number) override;
  void pressed_anywhere(MouseButton button) override;
  void step() override;
  void draw() override;
  void draw_gui() override;
  void room_end() override;

  void start(TalkAddress line);
  void tell(int line, Sound voice = {});     // opens that line of the talk that runs
  void open_later(int line, double frames);  // the same after a while without a bubble
  void finish();                             // the talk is over
  void enter(int slot, int image, int side);
  void leave(int slot);
  void leave_all();
  void say(const std::string& text, int speaker, Sound voice);  // outside a talk

  bool typing() const;
  bool open() const;  // the bubble has its full size

 private:
  void go_on();
  void turn_to(int speaker);
  void move_portrait(Portrait& portrait, const CastMember& member);
  void hide_covered_portraits();
  void chat();
  bool tells_story() const;  // and doesn't just keep the store
};
Presenter& presenter();
