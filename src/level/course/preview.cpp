#include "assets.h"
#include "audio/groans.h"
#include "audio/music.h"
#include "core/progress.h"
#include "core/texts.h"
#include "level/camera.h"
#include "level/enemy_controller.h"
#include "level/hud/notice.h"
#include "level/hud/text_box.h"
#include "level/level_table.h"
#include "level/levels.h"
#include "level/named_kind.h"
#include "pausing.h"
#include "phases.h"
#include "saved_level.h"
#include "talk.h"

// Between entry and battle the camera shows who will come. There somebody talks, or the player chooses his cards.

// Lessons, and what has nothing to choose or to preview.
bool Camera::starts_at_battle() {
  static const LevelSet monsters_side{.levels = {{15.301_lv, 15.308_lv}, {15.311_lv, 15.316_lv}}};
  return star_shard_unknown() || drive_unknown() || monsters_side.hold(situation()) || global::level == 2.06_lv ||
         global::level == special_level::sandbox;
}

// --- What is heard when the monsters come into sight

namespace {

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

}  // namespace

void Camera::let_monsters_groan() {
  for (const Groans& group : *groans_in_sight.find(situation())) groans::hear(group.sounds, group.voices);
}

// --- Talk and cards

namespace {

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
  for (const NamedKind button : {NamedKind("ChooserStoreButton"), NamedKind("ChooserAlmanacButton")})
    if (!button.exists()) button.create(world().view.x + 800, lower_edge, frame_depth);
}

}  // namespace

void open_card_chooser() {
  if (!camera()) return;
  const double left = world().view.x, above = -72;
  NamedKind("Energy").create(left, above, frame_depth);
  NamedKind("PickaxeSlot").create(left + 48 * (global::CardSlots + 1), above, frame_depth);
  NamedKind("MenuButton").create(left + 800, -40, frame_depth);
  show_store_and_almanac();
  const NamedKind music_button("MusicButton");
  if (!music_button.exists()) music_button.create(left + 800, lower_edge, frame_depth);
  NamedKind("CardChooser").create(left, 600, over_pickups);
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

void Camera::talk() {
  talk_start(global::level.chapter(), global::level.level(), *talks_after_preview.find(situation()));
}

// --- A look at the field while cards are chosen

void Camera::pressed_anywhere(MouseButton button) {
  constexpr double below_cards = 100;
  if (button != MouseButton::Left || !viewing_field || mouse_screen_y() <= below_cards) return;
  viewing_field = false;
  stage = Back;
  camera_move(0, ToField);
}

void Camera::draw_gui() {
  if (viewing_field) draw_notice(0, 492, global::strClickToBack);
}

// --- A second half

// The saved level goes on from here as well: with the second half.
void TextBox::save_and_choose_cards() {
  LevelMain& level = *level_main();
  if (!saved) {
    saved = true;
    alarm[Close] = 2;
    level.delete_save = false;
    pause_object_all();
    level.pausing = LevelMain::Paused;
    save_level();
    level_resume_without_music();
    return;
  }
  camera_move(1, Camera::ToMonsters);
  if (Camera* camera = ::camera()) camera->stage = Camera::There;
  level.choosing = true;
  level.ready_banner_due = true;
  if (EnemyController* waves = enemy_controller()) waves->alarm[EnemyController::ShowLineUp] = 1;
  music_play(global::mscChoosing);
  hide_gui();  // this box too
}
