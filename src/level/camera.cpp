#include "camera.h"

#include "assets.h"
#include "audio/groans.h"
#include "core/easing.h"
#include "core/progress.h"
#include "core/texts.h"
#include "course/phases.h"
#include "course/talk.h"
#include "hud/notice.h"
#include "level_table.h"
#include "levels.h"
#include "runtime/random.h"
#include "runtime/sound.h"

const Kind kind::Camera{"Camera", nullptr, make<::Camera>};

Camera* camera() { return world().first<Camera>(kind::Camera); }

Point shaken_aside(int& frames, double size) {
  if (frames <= 0) return {0, 0};
  --frames;
  return {random_looks().real(-size / 2, size / 2), random_looks().real(-size / 2, size / 2)};
}

void camera_move(double delay, int way) {
  Camera* camera = ::camera();
  if (!camera) return;
  camera->alarm[Camera::Move] = std::max(1.0, delay);
  camera->mode = way;
  camera->origin_x = camera->x;
  camera->moving_time = 0;
  camera->arrival_done = false;
}

namespace {

constexpr double house = 400, battle = 620, monsters = 1000;  // where it stands to show them
constexpr int frames_of_way = 30;

// Lessons, and what has nothing to choose or to preview.
bool starts_at_battle() {
  static const LevelSet monsters_side{.levels = {{15.301_lv, 15.308_lv}, {15.311_lv, 15.316_lv}}};
  return star_shard_unknown() || drive_unknown() || monsters_side.hold(situation()) || global::level == 2.06_lv ||
         global::level == special_level::sandbox;
}

// --- What is heard when the monsters come into sight

struct Groans {
  int voices;
  std::vector<Sound> sounds;
};

// Not all of their voices: the others are for the battle.
const Groans pirates{3, {sndSeaGroan2, sndSeaGroan3, sndSeaGroan4, sndSeaGroan7, sndSeaGroan8, sndSeaGroan10}};
const Groans temple{
    3, {sndTempleGroan2, sndTempleGroan3, sndTempleGroan5, sndTempleGroan6, sndTempleGroan8, sndTempleGroan12}};

const FirstMatch<std::vector<Groans>> groans_in_sight{
    {{.rooms = {roomPirateSea, roomPirateSeaNight}}, {pirates}},
    {{.stages = {stage::ship}}, {pirates}},
    {{.stages = {stage::temple}}, {temple}},
    {{.stages = {stage::castle}}, {{3, groans::castle}}},
    {{.rooms = {roomYoukaiMountain, roomYoukaiMountainNight}}, {{7, groans::mountain}, {7, groans::common}}},
    {{.stages = {stage::village}}, {{3, groans::graveyard}}},
    {{}, {{6, groans::elsewhere}}},
};

void let_monsters_groan() {
  for (const Groans& group : *groans_in_sight.find(situation())) groans::hear(group.sounds, group.voices);
}

// --- Between the preview and the battle

// The first line of the talk there
const FirstMatch<int> talks_after_preview{
    {{.levels = {3.02_lv, 3.04_lv, 4.04_lv, 4.07_lv}}, 1},
    {{.levels = {3.07_lv, 4.09_lv}}, 11},
};

// Not where cards are dealt, come by the belt or fall from the sky.
bool has_cards_to_choose() {
  static const LevelSet single_levels{.levels = {0_lv, 15.48_lv}},
      other_boards{.minigames = {minigame::monsters_side, minigame::paid}},
      puzzles{.except = {15.309_lv}, .puzzles = {puzzle::monsters_side}},
      without_hand{.minigames = {minigame::steered_machine, minigame::storm, minigame::hungry_devourer, minigame::belt,
                                 minigame::falling_cards}};
  const Situation now = situation();
  const Level& level = this_level();
  const bool brings_its_cards = !level.cards.empty() || !level.belt.rules.empty() || belt_takes_bar(now.level);
  const bool survival = now.level.chapter() == chapter::survival;
  const bool nothing_left_over = global::Cards <= global::CardSlots;
  return !brings_its_cards && !single_levels.hold(now) && !other_boards.hold(now) && !puzzles.hold(now) &&
         (survival || (!nothing_left_over && !without_hand.hold(now)));
}

constexpr double lower_edge = 560, frame_depth = -820;
constexpr double over_pickups = -721;  // some lie there still in the next round

void show_store_and_almanac() {
  for (const NamedKind button : {NamedKind("Button6"), NamedKind("Button7")})
    if (!button.exists()) button.create(world().view.x + 800, lower_edge, frame_depth);
}

}  // namespace

void open_card_chooser() {
  if (!camera()) return;
  const double left = world().view.x, above = -72;
  NamedKind("Energy").create(left, above, frame_depth);
  NamedKind("PickaxeSlot").create(left + 48 * (global::CardSlots + 1), above, frame_depth);
  NamedKind("Button4").create(left + 800, -40, frame_depth);
  show_store_and_almanac();
  const NamedKind music_button("Button8");
  if (!music_button.exists()) music_button.create(left + 800, lower_edge, frame_depth);
  NamedKind("CardChooser").create(left, 600, over_pickups);
}

void Camera::create() {
  if (starts_at_battle()) x = battle;
  rest_x = x, rest_y = y;
}

void Camera::alarm_event(int number) {
  switch (number) {
    case Move: return move();
    case ChooseCards: return talk_or_choose_cards();
    case StartTalk:
      return character_start(global::level.chapter(), global::level.level(), *talks_after_preview.find(situation()));
    case CardsChosen: stage = Back; return camera_move(1, ToMonsters);
  }
}

// --- Along the field

double Camera::target() const {
  switch (mode) {
    case ToMonsters: return stage == There ? monsters : battle;
    case ToHouse: return house;
    case ToField: return stage == There ? battle : monsters;
    default: return battle;
  }
}

void Camera::move() {
  alarm[Move] = 1;
  if (shake_x != 0) return;  // a shake holds it up
  const bool on_its_way = moving_time < frames_of_way;
  if (on_its_way) ++moving_time;
  if (on_its_way || mode != ToField) x = ease_in_and_out(origin_x, target(), frames_of_way, moving_time);
  if (moving_time < frames_of_way || arrival_done) return;
  arrival_done = true;
  arrive();
}

void Camera::arrive() {
  constexpr double rest = 30;
  LevelMain* level = level_main();
  switch (mode) {
    case ToMonsters:
      if (stage == There) alarm[ChooseCards] = rest;
      else if (level) level->alarm[LevelMain::LayHazards] = rest;
      break;
    case IntoBattle:
      if (level) level->alarm[LevelMain::StartBattle] = rest;
      break;
    case ToField:
      if (stage == There) {
        viewing_field = true;
      } else {
        NamedKind("CardChooser").set("viewing_field", int64_t(0));
        stage = There;
      }
      break;
  }
}

void Camera::talk_or_choose_cards() {
  if (talks_after_preview.find(situation()) && !level_cleared(global::level)) {
    show_store_and_almanac();
    alarm[StartTalk] = 30;
  } else if (has_cards_to_choose()) {
    open_card_chooser();
  } else {
    stage = Back;
    camera_move(1, ToMonsters);
  }
}

void Camera::pressed_anywhere(MouseButton button) {
  constexpr double below_cards = 100;
  if (button != MouseButton::Left || !viewing_field || mouse_screen_y() <= below_cards) return;
  viewing_field = false;
  stage = Back;
  camera_move(0, ToField);
}

// --- In every frame

void Camera::step() {
  if (shake > 0) {
    const bool last = shake == 1;
    Random jolts(static_cast<uint64_t>(shake));
    shake_x = last ? 0 : jolts.real(-shake_size, shake_size);
    shake_y = last ? 0 : jolts.real(-shake_size, shake_size);
    --shake;
    x = rest_x, y = rest_y;
  } else {
    shake_size = 3;
    shake_x = shake_y = 0;
    rest_x = x, rest_y = y;
  }
  x = std::max(x, 400.0);
  y = std::max(y, 300.0);

  constexpr double monsters_in_sight = 950;
  const LevelMain* level = level_main();
  if (groan && x >= monsters_in_sight && level && level->puzzle != puzzle::monsters_side) {
    groan = false;
    let_monsters_groan();
  }
}

void Camera::end_step() {
  const auto left = [](double x) { return std::clamp(x - 400, 0.0, world().room_width - 800); };
  const auto top = [](double y) { return std::clamp(y - 300, 0.0, world().room_height - 600); };
  View& view = world().view;
  view.x = left(x), view.y = top(y);
  world().jolt = {left(x + shake_x) - view.x, top(y + shake_y) - view.y};
}

void Camera::draw_gui() {
  if (viewing_field) draw_notice(0, 492, global::strClickToBack);
}
