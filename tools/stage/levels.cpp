#include "levels.h"

#include <algorithm>
#include <functional>
#include <map>
#include <stdexcept>

#include "assets.h"
#include "bosses/giant_pieces.h"
#include "cards/card_chooser.h"
#include "cards/kinds.h"
#include "combat/boss.h"
#include "combat/enemy.h"
#include "combat/factories.h"
#include "combat/kinds.h"
#include "core/kinds.h"
#include "core/progress.h"
#include "core/snapshot.h"
#include "core/texts.h"
#include "level/enemy_controller.h"
#include "level/entry.h"
#include "level/level_main.h"
#include "level/pausing.h"
#include "level/saved_level.h"
#include "menus/button.h"
#include "menus/dialog.h"
#include "menus/leaving.h"
#include "mouse.h"
#include "projectiles/kinds.h"
#include "runtime/files.h"
#include "runtime/input.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "script.h"
#include "story/character.h"
#include "story/level_button.h"
#include "story/map.h"

namespace levels {

// Settings, progress and texts come with the first rooms of the game.
static void start_game(Script& script) {
  script.begin();
  if (world().exists(kind::Capiton)) return;
  script.go_to_room(roomStart);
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

// These cards of the open page, in this order, or simply the first ones.
static void choose_cards(Script& script, const CardChooser& chooser, const std::vector<double>& cards) {
  std::vector<CardChooser::Cell> chosen = CardChooser::cells(chooser.page);
  if (!cards.empty()) {
    const auto place = [&](const CardChooser::Cell& cell) { return std::ranges::find(cards, cell.card) - cards.begin(); };
    std::erase_if(chosen, [&](const CardChooser::Cell& cell) { return place(cell) == std::ssize(cards); });
    if (chosen.size() < cards.size()) throw std::runtime_error("one of these cards isn't there to be chosen");
    std::ranges::sort(chosen, {}, place);
  }
  for (const CardChooser::Cell& cell : chosen) {
    mouse::point_at(chooser.place(cell).x + 24, chooser.place(cell).y + 36);
    mouse::click();
    script.run_frame(false);
  }
  card_confirm();
}

// A player who clicks on and has seen all lessons.
static void answer_talk() {
  const Instance* no = nullptr;
  if (world().exists(kind::Dialog)) world().each(kind::Button5, [&](const Instance& button) { no = &button; });
  if (no) mouse::point_at(*no);
  else input::move_to(790, 300);  // nothing else to press there
  mouse::click();
}

void reach_battle(Script& script, const std::vector<double>& cards) {
  if (!level_main()) throw std::runtime_error("no level is being played: `level 1.03` first");
  constexpr int longest = 2000;
  for (int frame = 0; level_main()->choosing; ++frame) {
    if (frame == longest) throw std::runtime_error("the battle didn't begin");
    answer_talk();
    script.run_frame(false);
    if (const CardChooser* chooser = card_chooser(); chooser && !chooser->moving && !chooser->confirmed)
      choose_cards(script, *chooser, cards);
  }
}

void hear_talk(Script& script, const std::string& until) {
  constexpr int longest = 2000;
  for (int frame = 0, begun = 0; !begun || character().talking; ++frame) {
    if (frame == longest) throw std::runtime_error(begun ? "the talk didn't end" : "no talk began");
    begun |= character().talking;
    if (begun && !until.empty() && holds(evaluate(until, script.context))) return;
    if (begun) answer_talk();
    script.run_frame(false);
  }
}

// The hill gives in when all his lumps are in one place. A player throws gravitation bombs while they rest: each between
// the thickest heap and the lump that lies farthest from it, since a bomb doesn't reach from corner to corner.
static void gather_lumps() {
  std::vector<const GiantCarcass*> lumps;
  world().each<GiantCarcass>(kind::GiantCarcass, [&](const GiantCarcass& lump) { lumps.push_back(&lump); });
  if (lumps.empty()) return;
  constexpr double side_by_side = 200, above_ground = 32;
  const auto [left, right] = std::ranges::minmax(lumps, {}, &GiantCarcass::x);
  if (right->x - left->x > side_by_side) return;  // some are still on their way
  const GiantCarcass* heap = *std::ranges::max_element(lumps, {}, [&](const GiantCarcass* lump) {
    return std::ranges::count_if(lumps, [&](const GiantCarcass* other) { return other->same_place(*lump); });
  });
  const GiantCarcass* stray = *std::ranges::max_element(
      lumps, {}, [&](const GiantCarcass* lump) { return point_distance(heap->x, heap->z, lump->x, lump->z); });
  bullet_create((heap->x + stray->x) / 2, (heap->z + stray->z) / 2, above_ground, kind::GravitationSphere, 0, 0, 0, 0,
                global::OwnParty);
}

void play_out(Script& script, int frames, const std::string& until) {
  constexpr int life = 100;
  for (int frame = 1; frame <= frames; ++frame) {
    script.run_frame(false);
    if (until.empty() ? world().exists(kind::ClearItem) || level_main()->clear
                      : holds(evaluate(until, script.context))) return;
    if (level_main()->death) throw std::runtime_error("the level is lost");
    if (character().talking) answer_talk();
    if (level_main()->choosing) reach_battle(script);  // the next of several rounds
    if (frame % life) continue;
    world().each<Enemy>(kind::Enemy, [](Enemy& monster) { monster.HP = 0; });
    world().each<Boss>(kind::Boss, [](Boss& boss) {
      constexpr int nowhere = -1;  // out of reach, as while he gets up again
      if (boss.row != nowhere) boss.HP = 0;
    });
    gather_lumps();
  }
  throw std::runtime_error((until.empty() ? "no reward" : "not reached") + (" within " + std::to_string(frames)) + " frames");
}

static bool room_is_empty() {
  bool empty = true;
  world().each([&](const Instance& instance) { empty &= instance.persistent; });
  return empty;
}

// Through talks, letters and story rooms, until a map lies quiet, the next level waits or the menu is reached.
static void read_on(Script& script) {
  constexpr int longest = 20000;
  for (int frame = 0; frame < longest; ++frame) {
    if (room_is_empty()) throw std::runtime_error("this room is empty");
    const Map* map = world_map();
    if ((map && world().frames > 2 && !map->stop) || world().room() == roomMainMenu) return;
    if (level_main() && !level_main()->clear) return;
    const auto* letter = world().first<Button>(kind::Button3);
    if (character().talking || world().room() == roomPlotRoom) answer_talk();
    else if (letter && !letter->stop) mouse::point_at(*letter), mouse::click();
    script.run_frame(false);
  }
  throw std::runtime_error("the story doesn't go on");
}

void win(Script& script) {
  constexpr int longest = 60000;
  reach_battle(script);
  play_out(script, longest);
  while (const Instance* reward = level_main()->clear ? nullptr : world().first(kind::ClearItem)) {
    mouse::point_at(*reward);
    mouse::click();
    script.run_frame(false);
  }
  const LevelCode due = global::Plot;
  read_on(script);
  const Character& talk = character();
  if (due != LevelCode() && (talk.place != due.chapter() || talk.time != due.level()))
    throw std::runtime_error("nobody talks about this level");
}

void point_at(Script& script, const Instance& wanted) {
  const auto on_screen = [&] {
    const Box box = wanted.box();
    return world().view.to_screen((box.left + box.right) / 2, (box.top + box.bottom) / 2);
  };
  const auto beyond = [](double place, double size) { return place < 0 ? -1 : place > size ? 1 : 0; };
  constexpr double width = 800, height = 600, pull = 150;
  constexpr int longest = 200;
  for (int frame = 0; world_map() && frame < longest; ++frame) {
    const View::Point place = on_screen();
    const int right = beyond(place.x, width), down = beyond(place.y, height);
    if (!right && !down) break;
    if (frame == 0) input::move_to(width / 2, height / 2), input::button_down(MouseButton::Right);
    else input::move_to(width / 2 + pull * right, height / 2 + pull * down);
    script.run_frame(false);
  }
  if (mouse_held(MouseButton::Right)) input::button_up(MouseButton::Right), script.run_frame(false);
  if (world_map() && (beyond(on_screen().x, width) || beyond(on_screen().y, height)))
    throw std::runtime_error("nobody can find it: it lies outside the window");
  mouse::point_at(wanted);
}

void walk(Script& script, int number) {
  const LevelSign* wanted = nullptr;
  world().each<LevelSign>(kind::LevelButton, [&](const LevelSign& sign) {
    if (sign.level == number) wanted = &sign;
  });
  if (!wanted) throw std::runtime_error("no map with such a button is open");
  point_at(script, *wanted);
  mouse::click();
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
  go_to_level(script, global::level);
  resume_saved_level();
}

// What is only seen or heard. The wallet shows itself after loading; while the player thinks, spirits fly on, flashes
// fade, darkness deepens and the music before a boss dies away.
static bool may_differ(const Instance& instance) {
  static constexpr std::string_view kinds[] = {"AudioStopper",       "ColorScreen", "ColorScreen2", "DarkSmoke",
                                               "MiracleMalletFlash", "Wallet",      "Xiaoshenlin"};
  return std::ranges::find(kinds, instance.kind().name) != std::end(kinds);
}
static bool may_differ(const Field& field) {
  static constexpr std::string_view names[] = {"dark_alpha", "light_alpha", "snow_screen"};
  return std::ranges::find(names, field.name) != std::end(names);
}

// Every field of every instance. Who is meant by a reference is told by his place in the room: ids are never the same.
static std::vector<std::string> whole_room() {
  std::map<int, std::string> names;
  std::map<const Kind*, int> counts;
  world().each([&](Instance& instance) {
    if (may_differ(instance)) return;
    const int number = counts[&instance.kind()]++;
    names[instance.id().number] = std::string(instance.kind().name) + '[' + std::to_string(number) + ']';
  });
  std::vector<std::string> lines;
  const std::function<std::string(const Value&)> text = [&](const Value& value) {
    if (const auto* id = std::get_if<InstanceId>(&value))
      return names.contains(id->number) ? names[id->number] : "none";
    const auto* list = std::get_if<Values>(&value);
    if (!list) return to_text(value);
    std::string joined;
    for (const Value& element : *list) joined += text(element) + ' ';
    return joined;
  };
  world().each([&](Instance& instance) {
    if (!is_saved_with_level(instance) || may_differ(instance)) return;
    const auto write = [&](const Field& field) {
      if (may_differ(field)) return;
      lines.push_back(names[instance.id().number] + '.' + std::string(field.name) + " = " + text(field.get()));
    };
    instance.each_builtin(write);
    instance.each_field(write);
  });
  return lines;
}

// Pauses as a player does, in the middle of a frame: what was due has happened, and nobody has moved yet.
class Pause : public Instance {
 public:
  void create() override { alarm[last] = 1; }
  void alarm_event(int) override {
    level_pause();
    level_main()->pausing = 1;
    remove();
  }

 private:
  static constexpr int last = 11;
};
static const Kind pause{"Pause", nullptr, make<Pause>};

void compare_futures(Script& script, int frames) {
  if (!level_main()) throw std::runtime_error("no level is being played");
  if (level_main()->death) throw std::runtime_error("the level is lost");
  const double pointer_x = mouse_screen_x(), pointer_y = mouse_screen_y();  // some bosses pull it
  const auto run_on = [&] {
    input::move_to(pointer_x, pointer_y);
    random_source().seed(1);
    random_looks().seed(1);
    std::vector<std::string> seen;
    const int soon = std::max(frames / 10, 1);  // what only comes too late can't be told at the end any more
    for (const int part : {soon, frames - soon}) {
      script.run_frames(part);
      std::ranges::move(whole_room(), std::back_inserter(seen));
    }
    return seen;
  };
  world().create(pause, 0, 0);
  script.run_frames(1);
  if (!save_level()) throw std::runtime_error("the level couldn't be saved");
  const std::string file = get_save_path(global::level), saved = *read_file(file);
  level_resume();
  const std::vector<std::string> expected = run_on();
  write_file(file, saved);  // between two rounds the game saves by itself
  go_to_level(script, global::level);
  script.run_frames(1000);  // nor does it matter how long the player thinks
  resume_saved_level();
  const std::vector<std::string> resumed = run_on();
  const auto [a, b] = std::mismatch(expected.begin(), expected.end(), resumed.begin(), resumed.end());
  if (a != expected.end() || b != resumed.end())
    throw std::runtime_error("resumed, " + (b == resumed.end() ? "nothing" : *b) + "\n  instead of " +
                             (a == expected.end() ? "nothing" : *a));
}

}  // namespace levels
