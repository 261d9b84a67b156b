#pragma once
#include <array>
#include <string>

#include "core/difficulty.h"
#include "core/level_code.h"
#include "kinds.h"
#include "minigames.h"
#include "random_level.h"
#include "runtime/sound.h"
#include "stages.h"

// The level controller: one in every battle room, made before everything else there. Objects of a level read its mode,
// states and counters directly.
class LevelMain : public Instance, public RandomLevel {
 public:
  // What is played
  RoomId room;                 // the battlefield
  double stage = stage::home;  // its kind: stages.h
  int time = daytime::day;
  int branch = 0;  // of the level's story
  int row_count = 5;
  int difficulty = difficulty::normal;
  bool nightmare = false;
  int minigame = 0, puzzle = 0;  // minigames.h
  bool endless = false, survival = false, has_fog = false, bad_dream = false;

  // How far it is
  enum Death { MonsterInHouse = 1, LostAtOnce = 2, ObjectiveFailed = 3 };
  bool choosing = true;  // from the start until the battle begins
  enum Pause { Running, Paused, InMenu };
  int pausing = Running;
  int death = 0;            // how it was lost: a Death; 0 not yet
  bool loss_begun = false;  // it is being shown
  enum Victory { Won = 1, WonWithLetter = 2 };
  int victory = 0;  // a Victory; 0 not yet
  enum Passage { FromTheDark = 1, ThroughPortal = 2 };
  int entered_by = 0, left_by = 0;  // how it is entered and left: a Passage, as long as that shows
  double portal_alpha = -1;
  bool ready_banner_due = false;
  bool awaits_resuming = false;  // resumed, waiting for the player's answer
  bool shows_level_name = false;
  bool delete_save = true;
  int groans_left = 3;  // after a loss
  bool travel_sound_played = false, snow_screen = false;
  double death_alpha = 0;

  // Energy and cards
  double energy = 50, display_energy = 50;
  int shard_count = 0;
  std::array<double, 301> card_reload_time{}, card_reload_progress{};  // by card, from 1
  double card_command_reload_time = 1, card_command_reload_progress = 0;

  // Weather, light and view; countdowns rest at -1 or below
  double dark_alpha = 0;
  double lightning = -4, rain_timer = -1, blood_rain_timer = -1, spirits_timer = -1, thunder_timer = 200,
         bolt_timer = -4;
  double wind_force = 0, wind_force_change_speed = 0, wind_force_change_timer = 0;
  double card_timer = 320;  // until the next card falls from the sky
  double view_reverse_time = 0, view_reset_time = 0;

  // When it was saved
  double saved_music = 0, saved_music_position = 0;  // what played, and its place
  int time_stopped = 0;

  // The rhythm levels: dance.h
  double dancing_music_timer = -1;
  bool dancing_started = false;
  double dancing_score = 0, dancing_target_score = 0;

  // Advice that was given once
  bool told_recharging = false, told_price = false, told_lily_pad = false, told_mine_on_water = false,
       told_gravity_block_on_water = false, told_spikes_on_water = false, told_tombstone_on_water = false,
       told_lily_pad_on_land = false, told_hopper_on_land = false, told_only_devourer = false,
       told_only_spawner = false, told_snipenser_base = false, told_anti_gravity_base = false, told_golden_base = false,
       told_other_base = false, told_dream_silk = false, told_glow_powder = false;
  bool has_glow_powder = false;  // the card is in the bar: night machines work by day

  double console_anger = 0;
  std::string typed_letters;  // while the level is paused
  bool told_unsaved = false;  // leaving again gives the battle up; not saved itself

  FIELDS(Instance, room, stage, time, branch, row_count, difficulty, nightmare, minigame, puzzle, endless, survival,
         has_fog, bad_dream, rolled_waves, rolled_waves_to_flag, rolled_growth, rolled_saucers, rolled_slime_saucers,
         rolled_blindness, rolled_coffins, rolled_fog, rolled_spawners, rolled_satellites, rolled_thunder, rolled_rain,
         rolled_darkness, rolled_racks, rolled_chaos, rolled_yard, rolled_lava_hall, rolled_inner_hall, rolled_pirates,
         rolled_gargoyles, chaos, choosing, pausing, death, loss_begun, victory, left_by, entered_by, portal_alpha,
         ready_banner_due, awaits_resuming, shows_level_name, delete_save, groans_left, travel_sound_played,
         snow_screen, death_alpha, energy, display_energy, shard_count, card_reload_time, card_reload_progress,
         card_command_reload_time, card_command_reload_progress, card_timer, dark_alpha, lightning, rain_timer,
         blood_rain_timer, spirits_timer, thunder_timer, bolt_timer, wind_force, wind_force_change_speed,
         wind_force_change_timer, view_reverse_time, view_reset_time, saved_music, saved_music_position,
         dancing_music_timer, dancing_started, dancing_score, dancing_target_score, told_recharging, told_price,
         told_lily_pad, told_mine_on_water, told_gravity_block_on_water, told_spikes_on_water, told_tombstone_on_water,
         told_lily_pad_on_land, told_hopper_on_land, told_only_devourer, told_only_spawner, told_snipenser_base,
         told_anti_gravity_base, told_golden_base, told_other_base, told_dream_silk, told_glow_powder, has_glow_powder,
         console_anger, time_stopped, typed_letters)

  // Its alarms, in the order in which a level runs through them
  enum LevelAlarm { PrepareField = 6, ShowMonsters = 0, StartTalk = 1, LayHazards = 3, StartBattle = 2, Groan = 4 };

  // course/level_main.cpp: what it does, in order
  void create() override;
  void room_start() override;
  void alarm_event(int number) override;
  void key_pressed(int key) override;
  void step() override;
  void draw() override;
  void room_end() override;
  void game_end() override;

  Playing rain_sound = 0;
};

LevelMain* level_main();  // nullptr where no level is played
