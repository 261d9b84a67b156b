/*
 * Runs the talks and moves and paints the people in them. start() finds the first line and brings
 * on its cast; alarm 0 then lets tell() open the bubble, and clicks or further alarms lead through
 * go_on() to the next line, a wait or finish(). Family, place, time and order together are the
 * address by which the current line is looked up, and a negative next_step means that it has yet
 * to be told. step() advances portraits and bubble every frame. The object outlives rooms, so
 * room_end() clears the talk.
 */
#include "presenter.h"

#include <algorithm>
#include <numeric>

#include "assets.h"
#include "audio/music.h"
#include "core/progress.h"
#include "core/saves.h"
#include "level/level_main.h"
#include "map.h"
#include "menus/button.h"
#include "menus/store.h"
#include "menus/windows.h"
#include "runtime/canvas.h"
#include "runtime/sound.h"
#include "runtime/utf.h"
#include "runtime/world.h"

const Kind kind::Presenter{"Presenter", nullptr, make<::Presenter>, {.depth = -750, .persistent = true}};

Presenter& presenter() {
  if (auto* made = world().first<Presenter>(kind::Presenter)) return *made;
  return world().create<Presenter>(kind::Presenter, 0, 0);
}

void Presenter::create() {
  // Holds each slot once, the foremost first. Later changes only rotate it, so no slot is lost or
  // doubled.
  std::iota(front_to_back.begin(), front_to_back.end(), 0);
  world().create(kind::SpeechBubble, 0, 0);
}

void Presenter::room_end() {
  for (Portrait& portrait : portraits) portrait = {};
  talking = shows_bubble = shows_painting = letter_by_letter = false;
  showcase = {};
  bubble_image = 0;
  painting_alpha = 0;
  alarm[0] = 0;
}

// --- The course of a talk

static TalkFamily family_of_room() {
  // The special rooms are asked first; any other room is a map if one is open, and a level if not.
  const RoomId room = world().room();
  if (room == roomPlotRoom) return TalkFamily::StoryRoom;
  if (room == roomRumourCrusher) return TalkFamily::Clues;
  if (room == roomStore) return TalkFamily::Store;
  if (room == roomPaper) return TalkFamily::Letter;
  return world_map() ? TalkFamily::Map : TalkFamily::Level;
}

constexpr int frames_to_enter = 15;

void Presenter::start(TalkAddress line) {
  // A talk under way is not interrupted: the new request is dropped.
  if (talking) return;
  family = family_of_room();
  place = line.place, time = line.time, order = std::max(line.order, 1);
  // The crank has been found already: only the card slot is still to be talked about.
  const bool after_lesson = family == TalkFamily::Level && place == 1 && time == 7 && order < 50;
  if (after_lesson && global::DriveFound && global::CardSlots < 7) order = 4;

  const TalkLine* first = talk_line(family, place, time, order);
  if (!first) {
    // A closing talk may have no lines. The level must still be left, so its end is reported at
    // once, without holding anything.
    if (family == TalkFamily::Level && order > 50) talk_over(TalkEnd::LeaveLevel);
    return;
  }
  for (const Appearance& who : first->cast) enter(who.slot, who.image, who.side);
  talking = true;
  // Makes the alarm tell the line instead of going on with its steps, once people have had 15
  // frames to come in.
  next_step = -1;
  alarm[0] = frames_to_enter;
  if (Map* map = world_map()) map->on_hold = true;
}

const bool answers_talks =
    hook::show_talk.answer([](int place, int time, int order) { presenter().start({place, time, order}); });

void Presenter::alarm_event(int number) {
  if (number != 0 || !talking) return;
  if (next_step < 0) tell(order);
  else go_on();
}

void Presenter::tell(int line, Sound voice) {
  const TalkLine* told = talk_line(family, place, time, line);
  // This is also the ordinary end: after the last line go_on() asks for order + 1, which isn't
  // there.
  if (!told) return finish();
  order = line;
  next_step = 0;
  text = talk_text(family, {place, time, order});
  turn_to(told->speaker);
  // A voice handed in by a step goes before the line's own.
  if (!voice) voice = told->voice;
  if (voice) sound_play(voice);
  for (const TalkWord& word : told->words) word.run(*this, word);
  if (told->speaker < 0) return;
  Portrait& speaker = portraits[told->speaker];
  // turn_to() ran before the words and found no portrait if one of them brings the speaker on, so
  // this is set again here.
  speaker.saying = speaker.exists;  // also who enters with his line
}

void Presenter::open_later(int line, double frames) {
  shows_bubble = false;
  order = line;
  next_step = -1;
  alarm[0] = frames;
}

void Presenter::turn_to(int speaker) {
  shows_bubble = true;
  // The bubble opens anew for each speaker, and the text starts from its first letter.
  bubble_xscale = bubble_yscale = letters_shown = 0;
  for (Portrait& portrait : portraits) portrait.saying = false;
  if (speaker < 0) {
    bubble_position = speaker == the_book ? Bottom : speaker == a_voice ? Top : Lowered;
    return;
  }
  Portrait& portrait = portraits[speaker];
  portrait.saying = portrait.exists;
  bubble_position = portrait.side;
  const auto place = std::ranges::find(front_to_back, speaker);
  // Brings the speaker to the front and keeps the order of the rest: {2, 0, 1} with speaker 1
  // becomes {1, 2, 0}.
  std::rotate(front_to_back.begin(), place, place + 1);
}

// Replaces what the bubble says without touching order or next_step, so the talk goes on from the
// same line.
void Presenter::say(const std::string& text, int speaker, Sound voice) {
  this->text = text;
  turn_to(speaker);
  sound_play(voice);
}

void Presenter::pressed_anywhere(MouseButton button) {
  const LevelMain* level = level_main();
  const bool held = window_open() || (level && level->pausing);
  // A click counts only when the bubble is fully open and the text is complete.
  if (button != MouseButton::Left || held || !talking || !open() || typing()) return;
  // A click begins with the line's first step; the steps after a Wait are reached by the alarm.
  next_step = 0;
  go_on();
}

// One step after the other, until one of them takes time.
void Presenter::go_on() {
  // Each call carries out one step. The line surely exists, since tell() looked it up before it
  // set next_step to 0. A line without steps leads straight to the next one.
  const TalkLine& line = *talk_line(family, place, time, order);
  if (next_step == static_cast<int>(line.then.size())) return tell(order + 1);
  const TalkStep& step = line.then[next_step++];
  switch (step.verb) {
    case TalkStep::Stay: break;
    case TalkStep::Go: tell(step.number, step.voice); break;
    case TalkStep::Wait:
      shows_bubble = false;
      alarm[0] = step.number;
      break;
    // Unlike finish(), this leaves the people standing and releases neither map nor button.
    case TalkStep::Halt: shows_bubble = talking = false; break;
    case TalkStep::End: finish(); break;
  }
  // These run after the verb, so with Go they follow the words of the line just opened.
  for (const TalkWord& word : step.words) word.run(*this, word);
}

// Whoever held still for the talk goes on. A level is told how by the talk's last words.
void Presenter::finish() {
  shows_bubble = talking = shows_painting = letter_by_letter = false;
  alarm[0] = 0;
  leave_all();
  music_set_fade(-1, 1.0 / 60);
  switch (family) {
    case TalkFamily::Map:
      if (Map* map = world_map()) map->on_hold = false;
      global::WaitingTalk = {};
      break;
    case TalkFamily::Letter:
      save_write_user(global::UserPath, letter_key, 0);
      // Paper shows its button again as soon as it is no longer held.
      world().each<Button>(kind::MediumButton, [](Button& button) { button.on_hold = false; });
      break;
    case TalkFamily::Store: global::WaitingTalk = {}; break;
    default: break;
  }
}

// --- People come and go

constexpr double window_width = 800;

void Presenter::enter(int slot, int image, int side) {
  constexpr double beyond_the_edge = 168;
  // Whoever was in the slot is replaced and starts from outside the window: at x -168 on the left,
  // 968 on the right.
  portraits[slot] = {.exists = true,
                     .image = image,
                     .side = side,
                     .relative_x = side < 0 ? -beyond_the_edge : window_width + beyond_the_edge,
                     .relative_y = 337,
                     .alpha = 0};
  const auto place = std::ranges::find(front_to_back, slot);
  std::rotate(front_to_back.begin(), place, place + 1);
}

// A boss that wakes up brings people on by himself; the talk has waited for them.
const bool answers_entries = hook::enter_talk.answer([](std::string_view name, int image, int side) {
  Presenter& talk = presenter();
  talk.enter(cast_find(name), image, side);
  // A talk waiting with its bubble shut gets its alarm set to 15 frames, so the line opens when
  // the newcomer is in place.
  if (talk.talking && !talk.shows_bubble) talk.alarm[0] = frames_to_enter;
});

// Only marks the portrait; move_portrait() takes it out and clears the slot.
void Presenter::leave(int slot) { portraits[slot].motion = Leaves; }
void Presenter::leave_all() {
  for (Portrait& portrait : portraits) portrait.motion = Leaves;
}

void Presenter::move_portrait(Portrait& portrait, const CastMember& member) {
  if (portrait.motion == Falls) {
    portrait.alpha -= 0.1;
    if (portrait.alpha > 0) return;
    sound_play(sndStageFall);
    portrait = {};
    return;
  }
  const double inwards = std::min(sprite_width(member.portrait), 300);
  const double steps_forward = portrait.saying && tells_story() ? 1 : 0;
  const double edge = portrait.side < 0 ? 0 : window_width, floor = 337;
  // A speaker stands 30 further in and 15 higher. With a width of 250 that is x 280, y 199 on the
  // left, and x 520 on the right.
  const double there_x = edge - portrait.side * (inwards + 30 * steps_forward), there_y = 214 - 15 * steps_forward;
  const bool leaves = portrait.motion == Leaves;
  // A third of the remaining way each frame: from 300 away to 200, then 133, fast at first and
  // soft at the end.
  const double dx = ((leaves ? edge : there_x) - portrait.relative_x) / 3;
  const double dy = ((leaves ? floor : there_y) - portrait.relative_y) / 3;
  portrait.relative_x += dx;
  portrait.relative_y += dy;
  // Measured from the lower corner at the window's edge: 0 there, 1 at the standing place, so a
  // leaving portrait fades as it goes.
  portrait.alpha =
      std::hypot(portrait.relative_x - edge, portrait.relative_y - floor) / std::hypot(there_x - edge, there_y - floor);
  // The steps shrink without ever quite arriving, so a tiny one counts as gone.
  if (leaves && std::hypot(dx, dy) < 0.001) portrait = {};
}

// --- Every frame

bool Presenter::tells_story() const { return family != TalkFamily::Store || store_story_is_due(); }
bool Presenter::typing() const { return letter_by_letter && letters_shown < character_count(text); }
// The absolute value is needed because xscale is negative for a speaker on the right.
bool Presenter::open() const { return shows_bubble && std::abs(bubble_xscale) >= 1 && bubble_yscale >= 1; }

static double toward(double value, bool up, double steps) {
  return std::clamp(value + (up ? 1 : -1) / steps, 0.0, 1.0);
}

void Presenter::step() {
  family = family_of_room();
  // Held again every frame of the pause, so a waiting line doesn't open behind it. Portraits and
  // bubble stand still too.
  if (talking && level_main() && level_main()->pausing) return alarm[0].hold();
  if (typing()) letters_shown += letters_per_frame;
  painting_alpha = toward(painting_alpha, shows_painting, 30);
  if (!tells_story()) chat();
  for (int slot = 0; slot < cast_size; ++slot) {
    Portrait& portrait = portraits[slot];
    if (!shows_bubble) portrait.saying = false;
    if (portrait.exists) move_portrait(portrait, cast_members()[slot]);
    else portrait = {};
  }
  hide_covered_portraits();
  // Opens in three frames but shuts at once.
  bubble_yscale = shows_bubble ? toward(bubble_yscale, true, 3) : 0;
  bubble_xscale = bubble_position == Right ? -bubble_yscale : bubble_yscale;  // the tail points at whoever speaks
}

// Whoever spoke last stands in front. Those behind would look out of the same face, so they fade.
void Presenter::hide_covered_portraits() {
  bool left_taken = false, right_taken = false;
  for (const int slot : front_to_back) {
    Portrait& portrait = portraits[slot];
    if (!portrait.exists) continue;
    bool& taken = portrait.side < 0 ? left_taken : right_taken;
    portrait.seen = toward(portrait.seen, !taken, 5);
    // Set after seen is worked out, so a portrait never hides itself. One that leaves or falls
    // doesn't take the side, and whoever is behind fades back in within five frames.
    taken |= portrait.motion == Stands;
  }
}

// --- Pictures

constexpr Colour in_shade{146, 148, 184};  // cool, so that nobody takes it for another skin

void Presenter::draw() {
  const View& view = world().view;
  // With a view 1600 wide the zoom is 2, and offsets within the window are doubled along with the
  // sprites.
  const double zoom = view.width / window_width;  // people keep their size on a map seen from afar
  if (painting_alpha > 0)
    draw_sprite(sprStoryBackdrop, 0, view.x, view.y, {.xscale = zoom, .yscale = zoom, .alpha = painting_alpha});
  // Drawn from back to front, so the last speaker covers the others.
  for (auto slot = front_to_back.rbegin(); slot != front_to_back.rend(); ++slot) {
    const Portrait& portrait = portraits[*slot];
    if (!portrait.exists) continue;
    const Look look{.xscale = portrait.side < 0 ? -zoom : zoom,
                    .yscale = zoom,
                    .blend = portrait.saying || !tells_story() ? colour::white : in_shade,
                    .alpha = portrait.alpha * portrait.seen};
    const double x = view.x + portrait.relative_x * zoom, y = view.y + portrait.relative_y * zoom;
    const Sprite sprite = cast_members()[*slot].portrait;
    draw_sprite(sprite, portrait.image, x, y, look);
    const bool cursed = sprite == sprDoremy && portrait.image >= 4;
    if (cursed) draw_sprite(sprBlindnessCurse, 0, x + 186 * zoom, y - 73 * zoom, look);
  }
  showcase.scale = toward(showcase.scale, showcase.open, 3);
}

void Presenter::draw_gui() {
  if (showcase.scale < 1) return;
  constexpr Sprite items[] = {sprHouseDoorHalloween, sprShowcaseItem1, sprShowcaseItem2, sprShowcaseItem3};
  // An item outside 1 to 3 shows the first picture. across and down shift it from the middle:
  // across 1 puts it at x 600.
  draw_sprite(items[showcase.item >= 1 && showcase.item <= 3 ? showcase.item : 0], 0, 400 + showcase.across * 200,
              300 + showcase.down * 150);
}
