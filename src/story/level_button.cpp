#include "level_button.h"

#include <algorithm>

#include "assets.h"
#include "audio/music.h"
#include "combat/monster_table.h"
#include "core/game_controller.h"
#include "core/game_state.h"
#include "core/progress.h"
#include "core/saves.h"
#include "core/texts.h"
#include "level/course/entry.h"
#include "level/levels.h"
#include "map.h"
#include "runtime/canvas.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/window.h"
#include "runtime/world.h"

const Kind kind::LevelButton{"LevelButton", nullptr, make<::LevelButton>, {.sprite = sprLevelButton, .depth = -10}};

// Its plate is as wide as its caption, so that all of that can be clicked.
void LevelButton::room_start() {
  sign = sign_of(world().room(), level);
  choose_guest();
  constexpr double margin = 24;
  const double plate = sprite_width(sprite_index), wanted = text_width(sign.caption, fntText18) + margin;
  if (wanted <= plate) return;
  image_xscale = wanted / plate;
  x -= (wanted - plate) / 2;
}

// --- Its plate

static bool is_one_of(int64_t level, std::initializer_list<int64_t> levels) {
  return std::ranges::find(levels, level) != levels.end();
}

LevelButton::Plate LevelButton::plate() const {
  const int map = room_to_map(world().room());
  const int chapter = map >= 1 && map <= 7 ? map : 1;
  const bool extras_open = get_next_level(5) >= 12;
  switch (sign.symbol) {
    case Sign::Numbered: {
      const int next = get_next_level(chapter);
      if (level > next || (level == next && global::LevelLocked)) return Locked;
      return level == 6 ? Middle : level == 11 ? Last : level < next ? Cleared : Next;
    }
    case Sign::Extra: {
      const int next = get_next_extra_level(chapter), number = static_cast<int>(level) - 11;
      if (number > next || !extras_open) return Locked;
      return number == next ? Next : number == 4 ? Last : Cleared;
    }
    case Sign::Special: return extras_open ? Rare : Locked;
    case Sign::Captioned: break;
    case Sign::Wiki: return static_cast<Plate>(image_index);
  }
  if (sign.page || sign.code.chapter() == chapter::endless || sign.code == special_level::random) return Rare;
  if (is_one_of(level, {17, 18, 19, 20, 27, 48})) return Last;
  if (is_one_of(level, {3, 7, 9, 10, 13, 14, 63, 110, 150, 180, 1100, 1500, 1800, 11000})) return Middle;
  return Cleared;
}

// The one in the almanac drifts about, and so do all of the second page on the first of April.
void LevelButton::drift() {
  if (x >= 0 && x <= 800 && y >= 0 && y <= 600 && speed() > 0) return;
  x = random_whole(0, 800);
  y = random_whole(0, 600);
  const int new_speed = random_whole(1, 5);
  set_motion(random_range(0, 360), new_speed);
  image_index = random_whole(0, 5);
}

void LevelButton::step() {
  const bool in_almanac = world().room() == roomAlmanac;
  if (in_almanac) sign = {.symbol = Sign::Wiki, .caption = "WIKI"};
  else image_index = plate();
  if (in_almanac || (world().room() == roomMiniGameMap2 && global::AprilFool)) drift();
  const auto* controller = world().first<GameController>(kind::GameController);
  if (needs_caption && controller && controller->announces != needs_caption + 1) remove();
}

// Only the middle stretches.
void LevelButton::draw_plate() const {
  constexpr double end = 20;
  const double plate = sprite_width(sprite_index), height = sprite_height(sprite_index), width = plate * image_xscale;
  draw_sprite_part(sprite_index, image_index, {0, 0, end, height}, x, y);
  draw_sprite_part(sprite_index, image_index, {end, 0, plate - end, height}, x + end, y,
                   {.xscale = (width - 2 * end) / (plate - 2 * end)});
  draw_sprite_part(sprite_index, image_index, {plate - end, 0, plate, height}, x + width - end, y);
}

constexpr double over_sign = 34, behind_sign = 6;  // of a guest's picture

// Who is of a man's height looks over a sign with all his face, and so do flying heads.
static bool can_look_over(const MonsterType& monster) {
  const double height = sprite_height(monster.picture);
  const bool head = height <= over_sign + behind_sign, man = height >= 96 && height <= 110;
  return monster.shape == MonsterType::Humanoid && (head || man);
}

// Over the sign of a side game looks one of those who come there, or of all where anybody may.
void LevelButton::choose_guest() {
  if (room_to_map(world().room()) < chapter::minigames || sign.code == LevelCode()) return;
  const auto& sent = level_row(sign.code).sends;
  const bool anybody_may = sent == Level().sends;
  std::vector<Sprite> guests;
  for (const MonsterType& monster : monster_table) {
    const bool comes = anybody_may || std::ranges::find(sent, monster.id) != sent.end();
    const bool is_new = std::ranges::find(guests, monster.picture) == guests.end();
    if (comes && is_new && can_look_over(monster)) guests.push_back(monster.picture);
  }
  if (!guests.empty()) guest = guests[size_t(sign.code.level()) % guests.size()];
}

void LevelButton::draw_guest() const {
  if (!guest) return;
  constexpr double from_right = 10;
  const double width = sprite_width(guest), height = std::min<double>(sprite_height(guest), over_sign + behind_sign);
  draw_sprite_part(guest, 0, {0, 0, width, height}, x + sprite_width(sprite_index) * image_xscale - from_right - width,
                   y + behind_sign - height);
}

void LevelButton::draw() {
  const double width = sprite_width(sprite_index) * image_xscale;
  draw_guest();
  if (sign.medal_chapter)  // looks out below
    draw_sprite(sprLevelButtonBase, best_result(sign.medal_chapter, sign.medal_level),
                x + (width - sprite_width(sprLevelButtonBase)) / 2, y + 19);
  draw_plate();
  const std::string number = std::to_string(level);
  const std::string text = !sign.caption.empty()          ? sign.caption
                           : sign.symbol == Sign::Special ? "SP\n" + number
                                                          : number;
  const double middle_x = x + width / 2, middle_y = y + sprite_height(sprite_index) / 2.0;
  TextLook look{.font = fntText18, .colour = {64, 64, 64}, .align = Align::Centre, .valign = Align::Middle};
  draw_text(middle_x + 3, middle_y + 3, text, look);
  look.colour = colour::white;
  draw_text(middle_x, middle_y, text, look);
}

// --- The way

enum SignAlarm { SetOut = 0 };

Pointer LevelButton::pointer_on_it() const {
  const bool locked = sign.symbol != Sign::Wiki && static_cast<int>(image_index) == Locked;
  return on_hold || level_chosen || locked ? Pointer::Arrow : Pointer::Hand;
}

static void open_wiki() {
  if (global::strWikiAddress.empty()) return show_message(global::strNoAddress);
  if (!window::open_web_page(global::strWikiAddress)) show_message(global::strCantOpenAddress);
  show_message("VNT百科网址：" + global::strWikiAddress);
}

static void hold_map(bool held) {
  if (Map* map = world_map()) map->level_chosen = held;
  world().each<LevelButton>(kind::LevelButton, [&](LevelButton& button) { button.level_chosen = held; });
}

void LevelButton::pressed(MouseButton button) {
  if (button != MouseButton::Left || pointer_on_it() == Pointer::Arrow) return;
  if (sign.symbol == Sign::Wiki) return open_wiki();
  alarm[SetOut] = 30;
  world().create(kind::Enter, 0, 0);
  hold_map(true);
  music_stop(global::music);
  sound_play(sndEnterStart);
}

void LevelButton::alarm_event(int) {
  if (sign.page) return world().go_to(sign.page);
  if (sign.code != LevelCode()) return level_goto(level_room(sign.code), sign.code);
  sound_play(sndBuzzer);
  show_message("特殊关卡还没有制作！");
  world().each(kind::Enter, [](Instance& screen) { screen.remove(); });
  hold_map(false);
  if (const Map* map = world_map()) map->start_music();
}
