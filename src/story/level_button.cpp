/*
 * Runs a sign from its arrival on a map to the level or page behind it. room_start() settles its
 * caption, guest and width once; after that plate() decides, mostly from the player's progress,
 * whether it is open, and its picture and pointer follow from that. A press shows the loading
 * screen, holds the map and sets an alarm, and the alarm does the actual leaving. The Map writes
 * `on_hold` into the signs, while a pressed sign sets `level_chosen` on all signs and on the Map.
 */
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
#include "level/level_table.h"
#include "level/levels.h"
#include "level/levels/level_names.h"
#include "map.h"
#include "runtime/canvas.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/window.h"
#include "runtime/world.h"

const Kind kind::LevelButton{"LevelButton", nullptr, make<::LevelButton>, {.sprite = sprLevelButton, .depth = -10}};

// --- What it says

namespace {

constexpr int last_level = 11, last_extra = 15;

// Levels of the road show their number, those beside it the name by which they are known.
bool is_on_road(LevelCode level) { return level.chapter() < chapter::endless && level.level() <= last_extra; }

std::string name_of(LevelCode level) {
  const bool endless = level.chapter() == chapter::endless || level.chapter() == chapter::survival;
  return endless ? endless_place(level) : std::string(own_name(level));
}

// Whose best result lies below the sign.
const LevelSet with_medal{
    .levels = {{1.01_lv, 6.15_lv}, {7.01_lv, 9.11_lv}, {14.01_lv, 14.20_lv}, {18.01_lv, 18.03_lv}},
    .except = {special_level::random}};

// In the order of Plate, since an index here is cast to the enum and back: "purple" at 4 is
// Plate::Purple.
constexpr std::string_view colours[] = {"yellow", "green", "grey", "orange", "purple", "pink"};

}  // namespace

Value to_value(const Plate& plate) { return std::string(colours[static_cast<size_t>(plate)]); }
// Anything but a known name gives false and leaves `plate` as it was.
bool from_value(const Value& value, Plate& plate) {
  const auto* name = std::get_if<std::string>(&value);
  const auto* found = name ? std::ranges::find(colours, *name) : std::end(colours);
  if (found == std::end(colours)) return false;
  plate = static_cast<Plate>(found - colours);
  return true;
}

// Its plate is as wide as its caption, so that all of that can be clicked.
void LevelButton::room_start() {
  // The name filled in here also opens the sign: plate() gives one with a caption its own colour,
  // whatever the progress.
  if (caption.empty() && !announced && !is_on_road(level)) caption = name_of(level);
  choose_guest();
  constexpr double margin = 24;
  const double plate = sprite_width(sprite_index), wanted = text_width(caption, fntText18) + margin;
  if (wanted <= plate) return;
  // On a plate of 100 a caption of 116 wants 140: the scale becomes 1.4 and x moves 20 to the
  // left, so the middle stays in place.
  image_xscale = wanted / plate;
  x -= (wanted - plate) / 2;
}

// --- Its plate

Plate LevelButton::plate() const {
  const bool extras_open = get_next_level(5) >= 12;
  if (announced) return extras_open ? Plate::Pink : Plate::Grey;
  if (!caption.empty()) return colour;
  const int chapter = level.chapter() <= 7 ? level.chapter() : 1;  // further ones open with the first
  const int number = level.level();
  if (number <= last_level) {
    const int next = get_next_level(chapter);
    if (number > next || (number == next && global::LevelLocked)) return Plate::Grey;
    // With `next` at 7, signs 1 to 5 are green, 6 is orange, 7 yellow and 8 to 11 grey. 6 and 11
    // have their own colours as soon as they are open, won or not.
    return number == 6            ? Plate::Orange
           : number == last_level ? Plate::Purple
           : number < next        ? Plate::Green
                                  : Plate::Yellow;
  }
  // Extra levels count on from 12: a next extra level of 2 makes `next` 13, so 12 is green, 13
  // yellow and 14 grey. The last, 15, turns purple once `next` has passed it.
  const int next = last_level + get_next_extra_level(chapter);
  if (number > next || !extras_open) return Plate::Grey;
  return number == next ? Plate::Yellow : number == last_extra ? Plate::Purple : Plate::Green;
}

// The one in the almanac drifts about, and so do all of the second page on the first of April.
void LevelButton::drift() {
  // A sign without speed is thrown as well, which sets it off in the first place.
  if (x >= 0 && x <= 800 && y >= 0 && y <= 600 && speed() > 0) return;
  x = random_whole(0, 800);
  y = random_whole(0, 600);
  const int new_speed = random_whole(1, 5);
  set_motion(random_range(0, 360), new_speed);
  image_index = random_whole(0, 5);
}

void LevelButton::step() {
  if (!leads_to_wiki()) image_index = static_cast<int>(plate());
  if (leads_to_wiki() || (world().room() == roomMiniGameMap2 && global::AprilFool)) drift();
  const auto* controller = world().first<GameController>(kind::GameController);
  if (announced && controller && controller->announces != announced) remove();
}

// Only the middle stretches.
void LevelButton::draw_plate() const {
  constexpr double end = 20;
  const double plate = sprite_width(sprite_index), height = sprite_height(sprite_index), width = plate * image_xscale;
  draw_sprite_part(sprite_index, image_index, {0, 0, end, height}, x, y);
  // A plate of 100 drawn 140 wide keeps both ends of 20, and its middle of 60 is stretched to 100.
  draw_sprite_part(sprite_index, image_index, {end, 0, plate - end, height}, x + end, y,
                   {.xscale = (width - 2 * end) / (plate - 2 * end)});
  draw_sprite_part(sprite_index, image_index, {plate - end, 0, plate, height}, x + width - end, y);
}

// At most 40 rows of the picture are drawn, 34 above the sign and 6 that the plate, drawn later,
// covers.
constexpr double over_sign = 34, behind_sign = 6;  // of a guest's picture

// Who is of a man's height looks over a sign with all his face, and so do flying heads.
static bool can_look_over(const MonsterType& monster) {
  const double height = sprite_height(monster.picture);
  const bool head = height <= over_sign + behind_sign, man = height >= 96 && height <= 110;
  return monster.shape == MonsterType::Humanoid && (head || man);
}

// Over the sign of a side game looks one of those who come there, or of all where anybody may.
void LevelButton::choose_guest() {
  if (room_to_map(world().room()) < chapter::minigames || level == LevelCode()) return;
  const auto& sent = level_row(level).sends;
  // A level that leaves the default list unchanged lets anybody come.
  const bool anybody_may = sent == Level().sends;
  std::vector<Sprite> guests;
  for (const MonsterType& monster : monster_table) {
    const bool comes = anybody_may || std::ranges::find(sent, monster.id) != sent.end();
    const bool is_new = std::ranges::find(guests, monster.picture) == guests.end();
    if (comes && is_new && can_look_over(monster)) guests.push_back(monster.picture);
  }
  // Taken by the level's number and not by chance, so the guest is the same on the next visit: of
  // 5 guests, level 12 gets number 2, counted from 0.
  if (!guests.empty()) guest = guests[size_t(level.level()) % guests.size()];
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
  if (with_medal.hold({.level = level}))  // looks out below
    draw_sprite(sprLevelButtonBase, best_result(level.chapter(), level.level()),
                x + (width - sprite_width(sprLevelButtonBase)) / 2, y + 19);
  draw_plate();
  const std::string text = !caption.empty() ? caption : (announced ? "SP\n" : "") + std::to_string(level.level());
  const double middle_x = x + width / 2, middle_y = y + sprite_height(sprite_index) / 2.0;
  TextLook look{.font = fntText18, .colour = {64, 64, 64}, .align = Align::Centre, .valign = Align::Middle};
  draw_text(middle_x + 3, middle_y + 3, text, look);
  look.colour = colour::white;
  draw_text(middle_x, middle_y, text, look);
}

// --- The way

enum SignAlarm { SetOut = 0 };

Pointer LevelButton::pointer_on_it() const {
  // pressed() goes by the pointer too, so an arrow here means that a click does nothing.
  const bool locked = !leads_to_wiki() && plate() == Plate::Grey;
  return on_hold || level_chosen || locked ? Pointer::Arrow : Pointer::Hand;
}

static void open_wiki() {
  if (global::strWikiAddress.empty()) return show_message(global::strNoAddress);
  if (!window::open_web_page(global::strWikiAddress)) show_message(global::strCantOpenAddress);
  show_message("VNT百科网址：" + global::strWikiAddress);
}

// A flag of its own beside `on_hold`, because Map::step() writes that one anew each frame and
// would undo a hold set here.
static void hold_map(bool held) {
  if (Map* map = world_map()) map->level_chosen = held;
  world().each<LevelButton>(kind::LevelButton, [&](LevelButton& button) { button.level_chosen = held; });
}

void LevelButton::pressed(MouseButton button) {
  if (button != MouseButton::Left || pointer_on_it() == Pointer::Arrow) return;
  if (leads_to_wiki()) return open_wiki();
  alarm[SetOut] = 30;
  world().create(kind::Enter, 0, 0);
  hold_map(true);
  music_stop(global::music);
  sound_play(sndEnterStart);
}

// A page goes before the level. For an unfinished level, what pressed() set up is taken back: the
// loading screen, the hold and the music.
void LevelButton::alarm_event(int) {
  if (page) return world().go_to(page);
  if (!unfinished) return level_goto(level_room(level), level);
  sound_play(sndBuzzer);
  show_message("特殊关卡还没有制作！");
  world().each(kind::Enter, [](Instance& screen) { screen.remove(); });
  hold_map(false);
  if (const Map* map = world_map()) map->start_music();
}
