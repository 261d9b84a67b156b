#include "audio/music.h"
#include "core/progress.h"
#include "core/snapshot.h"
#include "level/camera.h"
#include "level/enemy_controller.h"
#include "level/energy.h"
#include "level/field/battle_rooms.h"
#include "level/hooks.h"
#include "level/level_table.h"
#include "level/levels.h"
#include "level/named_kind.h"
#include "phases.h"
#include "runtime/files.h"

// The last alarm before the battle. It runs twice: first it shows the ready banner, which runs it again for the start
// itself. Every further round of an endless level begins here as well.

namespace {

bool has_no_bar(LevelCode code) { return belt_takes_bar(code) || code == 14.07_lv; }
bool has_gear(LevelCode code) { return has_no_bar(code) || code == 9.06_lv; }
bool has_belt(const LevelMain& level) {
  return belt_takes_bar(global::level) || level.minigame == minigame::belt || level.minigame == minigame::monsters_side;
}

bool is_any(int minigame, std::initializer_list<int> list) {
  return std::find(list.begin(), list.end(), minigame) != list.end();
}

void create_once(const NamedKind& kind, double x, double y, double depth) {
  if (!kind.exists()) kind.create(x, y, depth);
}

constexpr double lower_edge = 560;

void show_buttons(const LevelMain& level) {
  const double y = world().view.y + lower_edge;
  create_once("Wallet", 336, lower_edge, -760);
  create_once("MenuButton", 1120, 0, -780);
  create_once("MusicButton", 240, y, -820);
  create_once("SpeedButton", 240, y, -820);
  if (level.minigame == minigame::called_waves) NamedKind("StartButton").create(240, y, -820);
}

void show_energy(const LevelMain& level) {
  const bool counted = !has_gear(global::level) && !is_any(level.minigame, {minigame::storm, minigame::belt}) &&
                       level.puzzle != puzzle::dance;
  if (counted && !star_shard_unknown()) create_once("Energy", 220, 0, 0);
}

void show_pickaxe(const LevelMain& level) {
  const NamedKind slot("PickaxeSlot");
  if (slot.exists()) return;
  const bool gear = has_gear(global::level);
  if (gear) NamedKind("Gear").create(236, 16);
  using namespace minigame;
  if (!gear && (is_any(level.minigame, {pearl, steered_machine, storm, belt}) || level.puzzle)) return;
  if (star_shard_unknown() || drive_unknown()) return;
  slot.create(748, 0);
}

void show_star_shards(LevelMain& level) {
  if (star_shard_unknown()) level.shard_count = 1;  // to be used in the lesson
  using namespace minigame;
  const bool useful = !is_any(level.minigame, {pearl, steered_machine, storm, hungry_devourer, belt}) && !level.puzzle;
  const bool known = global::StarShardFound && !drive_unknown() && useful;
  if (global::level > 0_lv && (known || global::level == 1.02_lv)) create_once("StarShardSlot", 408, lower_edge, -760);
}

void lay_cards(int count) {
  for (int type = count; type >= 1; --type)
    set_field(NamedKind("Card").create(220 + 48 * type, 0), "type", int64_t(type));
}

// Who owns no more cards than the bar holds had nothing to choose. A level that brings its own bar keeps it, and on
// 1.06 only the hammer works.
void show_cards(const LevelMain& level) {
  if (global::level == 0_lv) return lay_cards(4);
  const bool nothing_chosen =
      global::Cards <= global::CardSlots && !NamedKind("Card").exists() && global::level != 1.06_lv;
  if (nothing_chosen && level.minigame != minigame::pearl && !has_no_bar(global::level) && !star_shard_unknown())
    lay_cards(global::Cards);
  if (has_belt(level)) create_once("Belt", 244, 0, 0);
}

void lay_lily_pads(const LevelMain& level) {
  if (level.stage != stage::mountain || is_sea(world().room())) return;
  std::vector<double> columns = {300, 380, 460};
  constexpr OnLevels more_pads{7.11_lv};
  if (more_pads()) columns.insert(columns.end(), {540, 620});
  for (const double x : columns)
    for (int row = 1; row <= 6; ++row) {
      Instance& pad = NamedKind("LilyPad").create(x, 40 + 80 * row, 11);
      set_field(pad, "row", int64_t(row));
      set_field(pad, "type", int64_t(13));
    }
}

// --- After both runs

// The music of the card choice fades while the banner counts; what the battle starts plays at full volume.
void blend_music(const LevelMain& level, bool battle_begins) {
  using namespace minigame;
  const bool goes_on =
      level.puzzle || is_any(level.minigame, {pearl, brains_in_vats, beach}) || global::level == 7.14_lv;
  if (battle_begins || global::music_fade < 1) global::music_fade_speed = 1;
  else if (!goes_on) global::music_fade_speed = -0.01;
}

struct Fog {
  double first_column;
  bool upper_row = true;
  double last_column = 1020;
};
// clang-format off
const EveryMatch<Fog> fogs{
    {{.levels = {7.14_lv}}, {700}},
    {{.stages = {stage::courtyard}}, {1020}},
    {{.levels = {9.02_lv}}, {940}},
    {{.levels = {9.02_lv}}, {940}},
    {{.levels = {9.03_lv}}, {860}},
    {{.levels = {9.04_lv, 9.05_lv}}, {780}},
    {{.levels = {9.07_lv}}, {620}},
    {{.levels = {9.07_lv}}, {540}},
    {{.levels = {9.08_lv}}, {460}},
    {{.levels = {9.09_lv}}, {380}},
    {{.levels = {9.10_lv, 9.11_lv}}, {300}},
    {{.levels = {9.10_lv, 9.11_lv}}, {620, false, 860}},
};
// clang-format on
void lay_fog() {
  fogs.each(situation(), [](const Fog& fog) {
    for (double x = fog.first_column; x <= fog.last_column; x += 80)
      for (double y = fog.upper_row ? 120 : 200; y <= 520; y += 80) NamedKind("Fog").create(x, y);
  });
}

}  // namespace

void start_battle(LevelMain& level) {
  const bool battle_begins = !level.ready_banner_due;
  if (battle_begins) {
    delete_file(get_save_path(global::level));  // if there is one
    level.delete_save = true;
    level.shows_level_name = !star_shard_unknown();
    show_buttons(level);  // before the cards: while the button that calls the waves waits, none has to recharge
    hook::card_create();
    level.choosing = false;
    show_energy(level);
    show_pickaxe(level);
    show_star_shards(level);
    show_cards(level);
    EnemyController* waves = enemy_controller();
    const bool first_round = !waves || waves->total_rounds == 0;
    if (first_round) lay_lily_pads(level);
    if (global::level == 13.12_lv) set_field(NamedKind("Furnace").create(0, 80), "type", int64_t(2));
    if (first_round) energy_set(50);
    if (const auto& energy = this_level().energy) energy_set(*energy);
    if (const double energy = hook::board_energy()) energy_set(energy);
    open_stage(level);
    if (waves) waves->clock_runs = false;
  } else {
    show_in_view(kind::ReadyImage, 0, 0, -810);
  }
  blend_music(level, battle_begins);
  if (is_any(level.minigame, {minigame::steered_machine, minigame::hungry_devourer}))
    create_once(kind::SteeringFlagMeter, 208, world().view.y + lower_edge, -749);
  lay_fog();  // twice in a row, so it is as thick as it should be
  if (global::level == 15.58_lv) create_once("Gear", 236, 16, 0);
}
