/*
 * Plays levels for a script much as a player would, by pointing, clicking and pressing keys, with
 * frames run in between so that the game can answer. enter() opens a level, reach_battle() gets
 * through talk and the choice of cards, play_out() fights, and win() joins these two, collects the
 * reward and follows the story. walk() does the same from a button on the map. The loops look at
 * the state of the game again after a frame instead of trusting that a click worked.
 * reach_battle(), hear_talk(), play_out() and read_on() count their frames and throw when the game
 * doesn't get on.
 */
#include "levels.h"

#include <algorithm>
#include <stdexcept>

#include "assets.h"
#include "bosses/giant_pieces.h"
#include "cards/card_chooser.h"
#include "cards/kinds.h"
#include "combat/boss.h"
#include "combat/enemy.h"
#include "combat/factories.h"
#include "combat/kinds.h"
#include "combat/machine.h"
#include "core/kinds.h"
#include "core/progress.h"
#include "core/texts.h"
#include "first_room.h"
#include "level/course/entry.h"
#include "level/level_main.h"
#include "menus/button.h"
#include "menus/leaving.h"
#include "menus/page_button.h"
#include "mouse.h"
#include "projectiles/kinds.h"
#include "runtime/input.h"
#include "runtime/numbers.h"
#include "runtime/world.h"
#include "script.h"
#include "steering.h"
#include "story/level_button.h"
#include "story/map.h"
#include "story/presenter.h"

namespace levels {

// Settings, progress and texts come with the first rooms of the game.
void start_game(Script& script) {
  script.begin();
  // With a GameController there the first rooms have been passed, so enter() can be called again
  // and again without going back to them.
  if (world().exists(kind::GameController)) return;
  script.go_to_room(first_room);
  script.run_frames(text_tables + 1);
}

static void go_to_level(Script& script, LevelCode code) {
  const RoomId room = level_room(code);
  if (!room) throw std::runtime_error("no button leads to level " + to_text(to_value(code)));
  level_goto(room, code);
  script.run_frames(1);
}

void enter(Script& script, double code) {
  start_game(script);
  go_to_level(script, LevelCode(code));
}

static void turn_to(Script& script, const CardChooser& chooser, int page) {
  // One click turns one page, so from page 0 to 2 this goes round twice. The button is looked up
  // anew each time, as a frame has run since and the old pointer may no longer be good.
  while (chooser.page != page) {
    const int turns_to = chooser.page < page ? 1 : -1;
    const PageButton* found = nullptr;
    world().each<PageButton>(kind::PageButton, [&](const PageButton& button) {
      if (button.turns_to == turns_to) found = &button;
    });
    if (!found) throw std::runtime_error("the cards have no other page");
    mouse::point_at(*found);
    mouse::click();
    script.run_frame(false);
  }
}

// These cards, in this order and from whatever page, or simply the first ones.
static void choose_cards(Script& script, const CardChooser& chooser, const std::vector<int>& cards) {
  const auto take = [&](const CardChooser::Cell& cell) {
    mouse::point_at(chooser.place(cell).x + 24, chooser.place(cell).y + 36);
    mouse::click();
    script.run_frame(false);
  };
  // Without a list, the cells of the page now shown are clicked one after the other.
  if (cards.empty()) std::ranges::for_each(CardChooser::cells(chooser.page), take);
  for (const int card : cards)
    for (int page = 0;; ++page) {
      // The search starts at page 0 for each card, so the list needn't follow the order of the
      // pages. Pages are looked through without being shown; turn_to() moves the chooser once the
      // card is found.
      if (page > chooser.last_page())
        throw std::runtime_error("card " + std::to_string(card) + " isn't there to be chosen");
      const std::vector<CardChooser::Cell> cells = CardChooser::cells(page);
      const auto cell = std::ranges::find(cells, card, &CardChooser::Cell::card);
      if (cell == cells.end()) continue;
      turn_to(script, chooser, page);
      take(*cell);
      break;
    }
  card_confirm();
}

// A player who clicks on and has seen all lessons.
void answer_talk() {
  const Instance* no = nullptr;
  // When several small buttons are there, the last one visited is kept. Without a Dialog they are
  // ignored.
  if (world().exists(kind::Dialog)) world().each(kind::SmallButton, [&](const Instance& button) { no = &button; });
  if (no) mouse::point_at(*no);
  else input::move_to(790, 300);  // nothing else to press there
  // This runs no frame itself: the callers do so before they look at the game again.
  mouse::click();
}

void reach_battle(Script& script, const std::vector<int>& cards) {
  if (!level_main()) throw std::runtime_error("no level is being played: `level 1.03` first");
  constexpr int longest = 2000;
  for (int frame = 0; level_main()->choosing; ++frame) {
    if (frame == longest) throw std::runtime_error("the battle didn't begin");
    answer_talk();
    script.run_frame(false);
    // Cards are chosen when the chooser stands still, as their places are computed once for each
    // click. The test of confirmed keeps a second choice from starting while the level still
    // counts as choosing.
    if (const CardChooser* chooser = card_chooser(); chooser && !chooser->moving && !chooser->confirmed)
      choose_cards(script, *chooser, cards);
  }
}

void hear_talk(Script& script, const std::string& until) {
  constexpr int longest = 2000;
  // begun stays set once a talk was heard, which tells a talk that is over from one that hasn't
  // started. The limit covers the waiting and the talk together.
  for (int frame = 0, begun = 0; !begun || presenter().talking; ++frame) {
    if (frame == longest) throw std::runtime_error(begun ? "the talk didn't end" : "no talk began");
    begun |= presenter().talking;
    // Tested before the click, so the talk stays at the point the script asked for.
    if (begun && !until.empty() && holds(evaluate(until, script.context))) return;
    if (begun) answer_talk();
    script.run_frame(false);
  }
}

// The hill gives in when all his lumps are in one place. A player throws gravitation bombs while they rest: each
// between the thickest heap and the lump that lies farthest from it, since a bomb doesn't reach from corner to corner.
static void gather_lumps() {
  std::vector<const GiantCarcass*> lumps;
  world().each<GiantCarcass>(kind::GiantCarcass, [&](const GiantCarcass& lump) { lumps.push_back(&lump); });
  if (lumps.empty()) return;
  constexpr double side_by_side = 200, above_ground = 32;
  const auto [left, right] = std::ranges::minmax(lumps, {}, &GiantCarcass::x);
  if (right->x - left->x > side_by_side) return;  // some are still on their way
  // The heap is the lump that shares its place with the largest number of lumps.
  const GiantCarcass* heap = *std::ranges::max_element(lumps, {}, [&](const GiantCarcass* lump) {
    return std::ranges::count_if(lumps, [&](const GiantCarcass* other) { return other->same_place(*lump); });
  });
  const GiantCarcass* stray = *std::ranges::max_element(
      lumps, {}, [&](const GiantCarcass* lump) { return point_distance(heap->x, heap->z, lump->x, lump->z); });
  // Halfway between the two: with the heap at x = 300 and the stray at 400, the bomb goes to 350.
  // If all lie in one place, it falls right there.
  bullet_create((heap->x + stray->x) / 2, (heap->z + stray->z) / 2, above_ground, kind::GravitationSphere, 0, 0, 0, 0,
                global::OwnParty);
}

void play_out(Script& script, int frames, const std::string& until) {
  constexpr int life = 100;
  for (int frame = 1; frame <= frames; ++frame) {
    script.run_frame(false);
    // A given condition replaces the usual end, so a reward or victory alone doesn't stop the loop
    // then. It is tested before the defeat below: reached in the same frame, it still counts.
    if (until.empty() ? world().exists(kind::ClearItem) || level_main()->victory
                      : holds(evaluate(until, script.context)))
      return;
    if (level_main()->death) throw std::runtime_error("the level is lost");
    if (presenter().talking) answer_talk();
    if (level_main()->choosing) reach_battle(script);  // the next of several rounds
    if (const Machine* machine = steered_machine())
      if (const int key = key_to_steer(*machine)) input::key_down(key), input::key_up(key);  // or it is soon shot
    // What follows happens at frames 100, 200 and so on, which leaves the monsters time to act in
    // between.
    if (frame % life) continue;
    world().each<Enemy>(kind::Enemy, [](Enemy& monster) { monster.hp = 0; });
    world().each<Boss>(kind::Boss, [](Boss& boss) {
      constexpr int nowhere = -1;  // out of reach, as while he gets up again
      if (boss.row != nowhere) boss.hp = 0;
    });
    gather_lumps();
  }
  throw std::runtime_error((until.empty() ? "no reward" : "not reached") + (" within " + std::to_string(frames)) +
                           " frames");
}

static bool room_is_empty() {
  bool empty = true;
  // Persistent instances go along from room to room, so they don't show that this room has
  // anything in it.
  world().each([&](const Instance& instance) { empty &= instance.persistent; });
  return empty;
}

// Through talks, letters and story rooms, until a map lies quiet, the next level waits or the menu is reached.
static void read_on(Script& script) {
  constexpr int longest = 20000;
  for (int frame = 0; frame < longest; ++frame) {
    if (room_is_empty()) throw std::runtime_error("this room is empty");
    const Map* map = world_map();
    // A map counts as quiet after its first frames and when nothing holds it up.
    if ((map && world().frames > 2 && !map->on_hold) || world().room() == roomMainMenu) return;
    if (level_main() && !level_main()->victory) return;
    const auto* letter = world().first<Button>(kind::MediumButton);
    // A talk goes before a letter, and a letter on hold isn't clicked but waited for.
    if (presenter().talking || world().room() == roomPlotRoom) answer_talk();
    else if (letter && !letter->on_hold) mouse::point_at(*letter), mouse::click();
    script.run_frame(false);
  }
  throw std::runtime_error("the story doesn't go on");
}

void win(Script& script) {
  constexpr int longest = 60000;
  reach_battle(script);
  play_out(script, longest);
  // The reward is looked up again after each frame, since the click may have removed it. Victory
  // or the lack of a reward ends the loop.
  while (const Instance* reward = level_main()->victory ? nullptr : world().first(kind::ClearItem)) {
    mouse::point_at(*reward);
    mouse::click();
    script.run_frame(false);
  }
  // Copied before the story goes on, which may change the global.
  const LevelCode due = global::WaitingTalk;
  read_on(script);
  const Presenter& talk = presenter();
  // The presenter still holds the place and time of the last talk; they must be those of the talk
  // that was due. An empty code means that none was waiting.
  if (due != LevelCode() && (talk.place != due.chapter() || talk.time != due.level()))
    throw std::runtime_error("nobody talks about this level");
}

void point_at(Script& script, Ref<Instance> wanted) {
  const auto on_screen = [&] {
    const Box box = wanted->box();
    return world().view.to_screen((box.left + box.right) / 2, (box.top + box.bottom) / 2);
  };
  // Tells on which side a place lies outside: 850 of 800 gives 1, -20 gives -1, and the edges
  // themselves still count as inside.
  const auto beyond = [](double place, double size) { return place < 0 ? -1 : place > size ? 1 : 0; };
  constexpr double width = 800, height = 600, pull = 150;
  constexpr int longest = 200;
  for (int frame = 0; world_map() && wanted && frame < longest; ++frame) {
    const View::Point place = on_screen();
    const int right = beyond(place.x, width), down = beyond(place.y, height);
    if (!right && !down) break;
    // The first frame presses the right button in the middle, at 400, 300. Later ones hold the
    // pointer 150 off it towards the target, so 550, 300 for one beyond the right edge.
    if (frame == 0) input::move_to(width / 2, height / 2), input::button_down(MouseButton::Right);
    else input::move_to(width / 2 + pull * right, height / 2 + pull * down);
    script.run_frame(false);
  }
  // The button must be let go before the pointer moves on to the target, or the map would still be
  // held.
  if (mouse_held(MouseButton::Right)) input::button_up(MouseButton::Right), script.run_frame(false);
  // Frames have run since the call, so the reference may have become empty; this has to be known
  // before on_screen() uses it.
  if (!wanted) throw std::runtime_error("it was gone before the pointer was there");
  if (world_map() && (beyond(on_screen().x, width) || beyond(on_screen().y, height)))
    throw std::runtime_error("nobody can find it: it lies outside the window");
  mouse::point_at(*wanted);
}

void walk(Script& script, int number) {
  // The number alone isn't enough: the open room says which map's levels are meant.
  const LevelCode level = LevelCode::of(room_to_map(world().room()), number);
  const LevelButton* wanted = nullptr;
  world().each<LevelButton>(kind::LevelButton, [&](const LevelButton& button) {
    if (button.level == level) wanted = &button;
  });
  if (!wanted) throw std::runtime_error("no map with such a button is open");
  point_at(script, *wanted);
  mouse::click();
  // The level may take some frames to open after the click, so up to 40 are allowed.
  for (int frame = 0; frame < 40 && !level_main(); ++frame) script.run_frame(false);
  if (!level_main()) throw std::runtime_error("the button doesn't answer");
  win(script);
}

void save(Script& script) {
  if (!level_main()) throw std::runtime_error("no level is being played");
  leave_level();
  script.run_frames(1);
}

void load(Script& script) {
  // The level has to be entered anew before its saved state can be put into it.
  go_to_level(script, global::level);
  resume_saved_level();
}

}  // namespace levels
