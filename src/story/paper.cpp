/*
 * Shows one letter, picked from a table by global::NextLetter, and leads on from it. create() sets
 * up sound, desk and a single button from the letter's row; a button that waits for a talk stays
 * held and hidden until the talk ends. Letters that lead back use the button's return room, while
 * the others go through put_away to go_on(), whose alarm opens a level or a talk. The row is
 * looked up anew at each use, so NextLetter must not change while the letter is open.
 */
#include "assets.h"
#include "audio/music.h"
#include "core/texts.h"
#include "kinds.h"
#include "level/course/entry.h"
#include "level/course/talk.h"
#include "level/effects/screen_colours.h"
#include "level/level_main.h"
#include "menus/button.h"
#include "runtime/canvas.h"
#include "runtime/sound.h"
#include "runtime/world.h"

namespace {

enum class LeadsTo { Menu, LastMap, FirstLevel, Store };

struct Letter {
  int type;
  Sprite picture;
  int backdrop;  // frame of bgPaperBackdrop
  LeadsTo next;
  bool has_talk = true;
  bool whole_screen = false;
};
// type is matched against global::NextLetter and is also the place number of the letter's talk.
// The numbers have gaps, so a type is no index into this table.
constexpr Letter letters[] = {
    {-1, sprPaperDonate, 0, LeadsTo::Menu, false},
    {0, sprPaper1, 0, LeadsTo::Menu, false},
    {1, sprPaper2, 0, LeadsTo::FirstLevel},
    {2, sprPaper3, 1, LeadsTo::LastMap},
    {3, sprPaper4, 2, LeadsTo::LastMap},
    {4, sprPaper5, 3, LeadsTo::LastMap, true, true},
    {5, sprPaper6, 4, LeadsTo::LastMap, true, true},
    {14, sprPaper15, 5, LeadsTo::Store},
};

const Letter& letter() {
  for (const Letter& letter : letters)
    if (letter.type == global::NextLetter) return letter;
  // An unknown number shows the letter of type 0. This counts on that row staying second in the
  // table.
  return letters[1];
}

constexpr double sheet_x = 160, sheet_y = 30;

// A letter on its desk. Its talk comes first, then the button leads on.
class Paper : public Instance {
 public:
  enum PaperAlarm { StartTalk = 0, Leave = 1 };

  double darkness = 1;  // that it comes out of
  double portal_alpha = 0;
  bool going_on = false;  // the player wants to go on
  int page = 0;           // of the help letter

  FIELDS(Instance, darkness, portal_alpha, going_on, page)

  void create() override;
  void alarm_event(int number) override;
  void pressed(MouseButton button) override;
  void step() override;
  void draw() override;
  void draw_gui() override;
  Pointer pointer_on_it() const override { return Pointer::Hand; }

  void go_on();

 private:
  bool is_cover() const { return letter().type == 0 && page == 0; }
};

void Paper::create() {
  sound_stop_all();
  sound_play(sndPaper);
  const Letter& letter = ::letter();
  const bool goes_on = letter.next == LeadsTo::FirstLevel || letter.next == LeadsTo::Store;
  const std::string& caption = goes_on                           ? global::strContinue
                               : letter.next == LeadsTo::LastMap ? global::strBackToTheMap
                                                                 : global::strBackToTheMainmenu;
  Button& button =
      button_create(300, 540, kind::MediumButton, nullptr, 0, goes_on ? ButtonType::PutLetterAway : ButtonType::Back,
                    caption, {.return_room = letter.next == LeadsTo::LastMap ? get_last_map() : roomMainMenu});
  // The store's letter has a talk as well, but there it follows the button, so the button answers
  // at once. Otherwise the talk starts after 90 frames, and its end releases the button.
  button.on_hold = letter.has_talk && letter.next != LeadsTo::Store;
  if (button.on_hold) alarm[StartTalk] = 90;
  if (letter.next == LeadsTo::Store) {
    music_play(global::mscTrapofAppointment);
    music_set_fade(1, 0);
  }
  if (Background* desk = world().background("Background")) desk->frame = letter.backdrop;
  x = sheet_x, y = sheet_y;
  // The cover alone has a shape to click; for other letters the button is what answers.
  mask_index = is_cover() ? sprPaper1 : empty_shape;
}

void Paper::alarm_event(int number) {
  if (number == StartTalk) return talk_start(letter().type, 0, 1);
  // Set before the level is opened, so that the choice is in place when its room starts.
  global::StageTransition = LevelMain::ThroughPortal;
  level_goto(roomHalloween, 1.01_lv);
}

void Paper::go_on() {
  // A second call changes nothing; otherwise it would set the alarm anew and put off the
  // departure.
  if (std::exchange(going_on, true)) return;
  world().each<Button>(kind::MediumButton, [](Button& button) { button.on_hold = true; });
  if (letter().next == LeadsTo::Store) {
    alarm[StartTalk] = 2;
  } else {
    // portal_alpha grows by 0.02 a frame and is full after 50 frames, so the portal is complete
    // well before the room changes.
    alarm[Leave] = 90;
    sound_play(sndTravel);
  }
}

const ButtonAction put_away{ButtonType::PutLetterAway,
                            [](Button&) { world().each<Paper>(kind::Paper, [](Paper& paper) { paper.go_on(); }); }};

void Paper::pressed(MouseButton button) {
  if (button != MouseButton::Left || !is_cover()) return;
  // The page turns one way. Emptying the shape keeps the opened letter from taking further clicks.
  page = 1;
  mask_index = empty_shape;
  sound_play(sndPaper);
}

// Nobody is shown a button that doesn't answer yet.
void Paper::step() {
  world().each<Button>(kind::MediumButton, [](Button& button) { button.visible = !button.on_hold; });
  if (going_on && letter().next == LeadsTo::FirstLevel) portal_alpha = std::min(portal_alpha + 0.02, 1.0);
}

void Paper::draw() {
  const Letter& letter = ::letter();
  const double left = letter.whole_screen ? 0 : sheet_x, top = letter.whole_screen ? 0 : sheet_y;
  const bool help = letter.type == 0 && page == 1;
  draw_sprite(help ? sprPaper0 : letter.picture, 0, left, top);
  if (help) draw_text(196, 62, global::strTrueHelp, {.colour = colour::black});
}

void Paper::draw_gui() {
  if (darkness > 0) draw_rectangle({0, 0, 800, 600}, {.colour = colour::black, .alpha = darkness});
  // Lowered after drawing, so the first frame is fully black; the light is complete after 60 drawn
  // frames.
  darkness = std::max(darkness - 1.0 / 60, 0.0);
  if (portal_alpha > 0) draw_portal(image_index, portal_alpha);
}

}  // namespace

// The sprite is the portal's, so image_index counts its frames for draw_gui(); draw() picks the
// picture of the letter itself.
const Kind kind::Paper{"Paper", nullptr, make<::Paper>, {.sprite = sprPortal, .shape = empty_shape, .depth = 10}};
