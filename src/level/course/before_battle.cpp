/*
 * Takes a level from the start of its room up to the alarm that starts the battle. enter_field
 * copies the level's row into LevelMain, starts weather and sound and sets the alarm for
 * prepare_field, which picks the music, lays the objects and goes on to the battle, the talk or
 * the line-up of monsters. lay_hazards ends by setting the StartBattle alarm. Tables matched
 * against situation() hold the exceptions, and the steps hand their decisions on in fields of
 * LevelMain, so the order of the assignments matters.
 */
#include "assets.h"
#include "audio/music.h"
#include "core/progress.h"
#include "core/saves.h"
#include "entry.h"
#include "level/atmosphere/atmosphere.h"
#include "level/camera.h"
#include "level/enemy_controller.h"
#include "level/energy.h"
#include "level/hooks.h"
#include "level/level_table.h"
#include "level/levels.h"
#include "level/named_kind.h"
#include "pausing.h"
#include "phases.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "talk.h"

// From the entry to the battle. Each step is an alarm of the controller, set by the one before it, by the camera when
// it has arrived, or by the end of a talk.

namespace {

// --- Room start

struct Wind {
  double from, to;   // its force; below 0 it blows towards the house
  double drift = 0;  // how fast it turns, at the most
  // Goes into wind_force_change_timer; rows that name no drift leave it at 0.
  double steady_for = 0;
};
// The order of the rows matters: 15.06 and 15.11 stand in two rows each, and the later row
// overrides the earlier one.
const LastMatch<Wind> winds{
    {{.levels = {14.07_lv, 1.11_lv, 3.15_lv, 0.01_lv, 1.10_lv, 4.11_lv, 4.15_lv, 14.18_lv, 2.13_lv, 14.20_lv, 15.06_lv,
                 15.16_lv, 15.22_lv, 15.24_lv, 15.11_lv, 16.05_lv}},
     {-4, 0, 0.01, 240}},
    {{.except = {5.11_lv, 15.49_lv}, .stages = {stage::ship}}, {-4, 0, 0.01, 240}},
    {{.levels = {14.09_lv}}, {-5, 5, 0.01, 240}},
    {{.levels = {15.11_lv}}, {-8, -8}},
    {{.levels = {14.12_lv, 5.19_lv, 15.06_lv, 6.19_lv}}, {-21, -17}},
};

const LevelSet rainy{.levels = {1.06_lv, 14.09_lv, 15.17_lv, 15.05_lv, 15.22_lv, {7.14_lv, 7.15_lv}}};
const LevelSet thunder_with_rain{.levels = {{7.14_lv, 7.15_lv}}};

bool is_storm(const LevelMain& level) {
  return level.minigame == minigame::storm || thunder_with_rain.hold(situation());
}

// Needs level.minigame to be set already, because is_storm reads it. A level without a row in
// winds keeps its wind fields as they were. The row {-4, 0, 0.01, 240} draws a force between -4
// and 0 and a change speed between -0.01 and 0.01; {-8, -8} gives a force of exactly -8 that does
// not turn.
void start_weather(LevelMain& level) {
  if (rainy.hold(situation())) level.rain_timer = 1;
  if (is_storm(level)) level.lightning = random_whole(150, 300);
  constexpr OnLevels lightning_soon{15.05_lv};
  // Replaces a longer wait that may have been drawn above, so it has to come second.
  if (lightning_soon()) level.lightning = random_whole(75, 150);
  if (const Wind* wind = winds.find(situation())) {
    level.wind_force = random_range(wind->from, wind->to);
    level.wind_force_change_speed = random_range(-wind->drift, wind->drift);
    level.wind_force_change_timer = wind->steady_for;
  }
}

// --- Music while the player gets ready

constexpr Stream as_it_was = 0;

const LastMatch<Stream> special_music{
    {{.levels = {2.16_lv}}, as_it_was},
    {{.chapters = {chapter::more_minigames}}, global::mscChoosing3},
    {{.levels = {15.20_lv}}, global::mscChoosing},
    {{.puzzles = {puzzle::monsters_side}}, global::mscVododiror1},
    {{.minigames = {minigame::brains_in_vats}}, global::mscMinigame5},
    {{.minigames = {minigame::beach}}, global::mscBeach},
    {{.rooms = {roomPirateSea}}, global::mscPirateChoosing},
    {{.stages = {stage::forecourt}}, global::mscMausoleumChoose},
};

Stream waiting_music(const LevelMain& level) {
  // A row may hold 0, so the pointer is tested and not the stream: 2.16 ends the search here with
  // as_it_was instead of falling through to the rules below.
  if (const Stream* music = special_music.find(situation())) return *music;
  const bool of_story = global::level < 13_lv;
  // Tested before level_cleared, so a story level with a plot gets the menu music even after it
  // has been won.
  if (of_story && level_has_plot(global::level)) return global::level == 3.11_lv ? as_it_was : global::mscMainMenu;
  if (world().room() == roomDancingRoom) return as_it_was;  // its song follows a silence
  if (of_story && level_cleared(global::level))
    return level.minigame == minigame::pearl ? global::mscMinigame1 : global::mscChoosing;
  return global::mscChoosing;
}

// --- Energy and the next step

// Levels in which nothing is to be seen or chosen before: they have no hazards and no carts either.
bool starts_at_once(const LevelMain& level) {
  // Any of these sends even a pearl or puzzle level through ShowMonsters first.
  const bool prepared = level_has_plot(global::level) || global::level == 6.06_lv || global::level == 15.309_lv;
  return !prepared && (level.minigame == minigame::pearl || level.puzzle);
}

// --- Talks

// After a lesson the talk goes on where it stopped.
int first_line(const LevelMain& level) {
  if (global::level == 0_lv && level.branch == 1) return 7;
  if (global::level == 1.02_lv && level.branch == 1) return 5;
  if (global::level == 1.07_lv && level.branch >= 1) return level.branch + 3;
  return 1;
}

// --- Hazards

void grow(const Growth& first) {
  constexpr double spread = 1.5;
  // A count of 0 leaves the hook uncalled, so an empty row grows nothing.
  const auto grows = [&](const Hook<void(double, double, int)>& summon, int count) {
    if (count > 0) summon(first.column, spread, count);
  };
  grows(hook::summon_gargoyle_statue, first.statues);
  grows(hook::summon_coffin, first.coffins);
  grows(hook::summon_spawner, first.spawners);
  grows(hook::summon_weapon_rack, first.racks);
}

}  // namespace

// Also when a saved level is taken up in the rain that a wave has brought.
void start_storm_sound(LevelMain& level) {
  static const LevelSet rain_all_the_time{.levels = {15.05_lv, 15.22_lv}};
  const auto brings_rain = [](const WeatherChange& change) { return change.weather.falls != Weather::Nothing; };
  const bool it_rains = level.rain_timer > 0 || level.blood_rain_timer > 0;
  // Rain that merely runs on a timer is heard if one of the level's own weather changes brings
  // something falling; a storm or a level of the set needs no timer at all.
  const bool rain_is_heard = is_storm(level) || rain_all_the_time.hold(situation()) ||
                             (it_rains && std::ranges::any_of(this_level().weather, brings_rain));
  // The handle is kept in the level so that a second call does not lay another loop over the
  // first.
  if (rain_is_heard && !sound_is_playing(level.rain_sound)) level.rain_sound = sound_play(sndRain, {.loop = true});
}

void enter_field(LevelMain& level) {
  const bool first_lesson = global::level == 0_lv && level.branch == 0,
             sandbox = global::level == special_level::sandbox;
  level.energy = first_lesson ? 150 : sandbox ? 9990 : 50;
  level.endless = global::level.chapter() == chapter::endless;
  level.survival = global::level.chapter() == chapter::survival;
  // Has to be copied before start_weather, which looks here for the storm minigame.
  level.minigame = this_level().minigame;
  level.puzzle = this_level().puzzle;
  start_weather(level);
  start_storm_sound(level);

  level.alarm[LevelMain::PrepareField] = 1;
  if (global::StageTransition) {
    // fade takes 1/60 off portal_alpha at each draw, so the portal has cleared after about 60
    // draws, when the longer alarm set below runs out. Clearing StageTransition keeps the next
    // entry from fading in again.
    level.entered_by = global::StageTransition;
    level.portal_alpha = 1;
    level.alarm[LevelMain::PrepareField] = 60;
    global::StageTransition = 0;
  }
  // The sandbox leaves Money unread here; leave_field reads the saved sum back when its room ends.
  if (!sandbox) global::Money = save_read_user(global::UserPath, money_key, 0);
  save_load_users();
}

void prepare_field(LevelMain& level) {
  music_set_fade(1, 0);
  // Returns without setting another alarm, so the sandbox gets neither talk nor line-up nor battle
  // from this chain.
  if (global::level == special_level::sandbox) {
    music_stop_all();
    lay_sandbox(level);
    level.choosing = false;
    return;
  }
  music_play(waiting_music(level));
  // Must precede lay_level_objects, since a lesson laid there takes the banner back.
  level.ready_banner_due = !level.puzzle && level.minigame != minigame::pearl;
  // Energy named in the level's row wins over the 50 of a plot level; with neither, the value from
  // enter_field stays.
  if (const auto& energy = this_level().energy) energy_set(*energy);
  else if (level_has_plot(global::level)) energy_set(50);
  if (global::level == 0_lv) level.time = daytime::day;
  if (global::level == 1.07_lv && global::DriveFound && global::CardSlots < 7 && !global::StoreFound) level.branch = 2;
  lay_level_objects(level);

  if (level.minigame == minigame::pearl) lay_paddle();
  // Set before the fog bank is laid; lay_hazards reads has_fog again later.
  if (level.rolled_fog) level.has_fog = true;
  if (level.has_fog) lay_fog_bank();
  hook::lay_puzzle_board();
  level.alarm[starts_at_once(level) ? LevelMain::StartBattle : LevelMain::ShowMonsters] = 1;
}

void show_monsters_or_talk(LevelMain& level) {
  hide_gui();
  if (level_has_plot(global::level)) {
    level.choosing = true;
    level.alarm[LevelMain::StartTalk] = 60;
  } else {
    go_to_monsters(level);
  }
}

void go_to_monsters(LevelMain& level) {
  level.choosing = true;
  camera_move(30, 1);
  if (EnemyController* waves = enemy_controller()) waves->alarm[EnemyController::ShowLineUp] = 1;
}

void start_talk(LevelMain& level) { talk_start(global::level.chapter(), global::level.level(), first_line(level)); }

void lay_hazards(LevelMain& level) {
  const EnemyController* waves = enemy_controller();
  // A level without a wave controller counts as being in its first round.
  const bool first_round = !waves || waves->total_rounds == 0;
  const bool mallet = this_level().boss.kind == "MiracleMallet";
  // In later rounds the hazards grow again just on these stages or with this boss; elsewhere the
  // first growth is all there is.
  const bool grow_again =
      level.stage == stage::village || level.stage == stage::tomb || level.stage == stage::courtyard || mallet;
  if (first_round || grow_again) {
    grow(this_level().grows);
    if (mallet) NamedKind("MiracleMallet").create(950, -410, 320);
  }
  level.alarm[LevelMain::StartBattle] = 1;
  constexpr OnLevels without_carts{0.03_lv};
  if (level.has_fog) NamedKind("SmokeCloud").set("moving", 1.0);
  // Carts come once, in the first round, and on no difficulty above normal.
  if (first_round && level.difficulty <= difficulty::normal && !without_carts() &&
      level.puzzle != puzzle::monsters_side)
    hook::summon_cart();
}
