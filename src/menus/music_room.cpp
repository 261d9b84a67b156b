/*
 * Runs a player with a list in pages, a play button and a bar for moving within a track. Clicking
 * a row changes type alone, and selected_track follows from it. playing_music sounds on until the
 * play button or the bar calls take_over for another track. step handles the mouse in a fixed
 * order, and draw shows the state that it leaves.
 */
#include "assets.h"
#include "audio/music.h"
#include "core/progress.h"
#include "core/texts.h"
#include "page_button.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"

// The music room: every track that the player has heard, to be heard again.

namespace {

constexpr int rows = 29;  // on a page
constexpr Box bar{320, 315, 696, 325};

// Rows are 17 high at steps of 18, which leaves a gap of 1: row 0 runs from 24 to 41, and row 1
// starts at 42.
Box row_box(int row) { return {15, 24.0 + 18 * row, 225, 41.0 + 18 * row}; }
bool mouse_in(const Box& box) {
  return mouse_x() > box.left && mouse_x() < box.right && mouse_y() > box.top && mouse_y() < box.bottom;
}
bool mouse_near(double x, double y, double radius) { return point_distance(x, y, mouse_x(), mouse_y()) < radius; }

// The count is tested first, so UnlockedMusic isn't read beyond MusicCount.
bool is_heard(int number) { return number <= global::MusicCount && global::UnlockedMusic[number]; }

// Fractions are cut off and a rest below 10 gets a zero: 65.9 gives 1:05.
std::string minutes(double seconds) {
  const int whole = static_cast<int>(seconds), rest = whole % 60;
  return std::to_string(whole / 60) + (rest < 10 ? ":0" : ":") + std::to_string(rest);
}

class MusicRoom : public Instance, public Pages {
 public:
  int type = 1;  // the number of the selected track
  Stream selected_track = 0;
  Stream playing_music = 0;  // the one last played or moved within; it plays on when another one is selected
  bool music_playing = false;
  int highlight = 0;            // the number under the mouse
  bool can_click = false;       // something to click is under the mouse
  double bar_length = 0;        // from the left end of the bar to its knob
  bool point_dragging = false;  // the knob follows the mouse
  int max_page = 0;

  FIELDS(Instance, type, selected_track, playing_music, music_playing, highlight, can_click, bar_length, point_dragging,
         page, max_page)

  void create() override;
  void room_start() override;
  void step() override;
  void draw() override;
  void room_end() override { stream_stop(playing_music); }
  Pointer pointer_on_it() const override { return can_click ? Pointer::Hand : Pointer::Arrow; }
  int last_page() const override { return max_page; }

 private:
  template <typename Use>
  void each_row(Use use) const;  // with the track's number and its place in the list
  void choose_track();
  void use_play_button();
  void use_bar();
  void take_over();
  void draw_list() const;
  void draw_player() const;
};

void MusicRoom::create() {
  // The highest number heard decides: 29 still lies on page 0, while 30 gives (30 - 1) / 29 = 1.
  for (int number = 1; number <= global::MusicCount; ++number)
    if (is_heard(number)) max_page = (number - 1) / rows;
  if (max_page > 0) page_buttons_create(*this, 190, 566, depth);
}

void MusicRoom::room_start() {
  button_create(8, 576, kind::SmallButton, this, 0, ButtonType::Back, global::strBack, {.return_room = roomMainMenu});
}

// A track not yet heard leaves its row empty, and the others don't move up. Row 0 of page 1 is
// number 30.
template <typename Use>
void MusicRoom::each_row(Use use) const {
  for (int row = 0; row < rows; ++row)
    if (const int number = page * rows + row + 1; is_heard(number)) use(number, row_box(row));
}

void MusicRoom::step() {
  // This comes first because it resets can_click, which the two calls below can then only set to
  // true. The stream is looked up after it, so that a new choice counts in the same step.
  choose_track();
  selected_track = track_of_number(type);
  use_play_button();
  use_bar();
  stream_set_volume(playing_music, 1);
  stream_set_pitch(playing_music, 0);  // a dream may have left it out of tune
}

void MusicRoom::choose_track() {
  highlight = 0;
  can_click = false;
  const Box first = row_box(0);
  each_row([&](int number, const Box& box) {
    if (mouse_in(box)) highlight = number;
    // Each row overwrites the answer with a taller box, so the lowest heard row decides for the
    // whole list.
    can_click = mouse_in({first.left, first.top, first.right, box.bottom});  // in the gaps as well: it would flicker
  });
  if (highlight && mouse_pressed(MouseButton::Left)) type = highlight;
}

// Whatever is done with the selected track silences the one before.
void MusicRoom::take_over() {
  // The same track keeps its state. Another one begins as not playing, so that the play button's
  // toggle resumes it.
  if (playing_music == selected_track) return;
  stream_stop(playing_music);
  playing_music = selected_track;
  music_playing = false;
}

void MusicRoom::use_play_button() {
  // use_bar ends a drag only after this has run, so letting go of the knob over the play button
  // doesn't press it.
  if (point_dragging || !mouse_near(266, 316, 16)) return;
  can_click = true;
  if (!mouse_released(MouseButton::Left)) return;
  take_over();
  music_playing = !music_playing;
  if (music_playing) stream_resume(selected_track);
  else stream_pause(selected_track);
}

void MusicRoom::use_bar() {
  const double length = stream_length(selected_track);
  // Outside a drag the knob follows the stream: 30 seconds of 120 on a bar 376 wide give 94. A
  // length of 0 must not be divided by.
  if (!point_dragging) bar_length = length > 0 ? stream_position(selected_track) / length * bar.width() : 0;
  const bool over_knob = mouse_near(bar.left + bar_length, 320, 8), over_bar = mouse_in(bar);
  if (over_knob || over_bar) can_click = true;

  const bool pressed = mouse_pressed(MouseButton::Left);
  if (pressed && over_knob) point_dragging = true;
  if (point_dragging || (pressed && over_bar)) bar_length = std::clamp(mouse_x() - bar.left, 0.0, bar.width());
  const bool let_go = point_dragging && mouse_released(MouseButton::Left);
  if (let_go) point_dragging = false;
  // A dragged knob moves the stream when it is let go, a press on the bar beside it at once. The
  // knob lies over the bar, so a press on it has to be kept out of the second case.
  if (let_go || (pressed && over_bar && !over_knob)) {
    take_over();
    // 188 of 376 is half the length. A track that was just taken over gets its position here but
    // isn't resumed.
    stream_set_position(selected_track, bar_length / bar.width() * length);
  }
}

void MusicRoom::draw() {
  draw_sprite(sprMusicFrame, 0, 10, 20);
  draw_list();
  draw_player();
}

void MusicRoom::draw_list() const {
  each_row([this](int number, const Box& box) {
    const bool lit = number == highlight;
    if (lit) draw_rectangle(box, {.colour = colour::lettering, .alpha = 0.8});
    if (number == type) draw_rectangle(box, {.colour = colour::lettering, .outline = 1});
    const std::string& title = global::strMusicTitle[number];
    // Just the first line of the title; without a line break find gives npos and substr takes it
    // whole.
    draw_text(box.left + 4, (box.top + box.bottom) / 2, title.substr(0, title.find('\n')),
              {.colour = lit ? colour::black : colour::white, .valign = Align::Middle});
  });
}

void MusicRoom::draw_player() const {
  draw_text(250, 25, global::strMusicTitle[type], {.colour = colour::lettering_on_paper});
  draw_text(250, 350, global::strMusicDescription[type], {.font = fntText16, .colour = colour::lettering_on_paper});
  draw_sprite(sprPlayButton, music_playing && playing_music == selected_track, 250, 300);
  // Frame 1 is cut off at the knob, then frame 0 and the knob go over it.
  draw_sprite_part(sprMusicBar, 1, {0, 0, bar_length, bar.height()}, bar.left, bar.top);
  draw_sprite(sprMusicBar, 0, bar.left, bar.top);
  draw_sprite(sprMusicBarPoint, 0, bar.left + bar_length, 320);
  const double length = stream_length(selected_track);
  draw_text(705, 312, minutes(bar_length / bar.width() * length) + "/" + minutes(length),
            {.colour = colour::lettering_on_paper});
}

}  // namespace

const Kind kind::MusicRoom{"MusicRoom", nullptr, make<::MusicRoom>, {.shape = bgMusicRoom}};
