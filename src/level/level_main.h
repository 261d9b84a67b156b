#pragma once
#include <array>
#include <string>

#include "core/difficulty.h"
#include "core/level_code.h"
#include "kinds.h"
#include "minigames.h"
#include "runtime/sound.h"
#include "stages.h"

// What the random level rolls for itself. All 0 on every other level.
struct RandomLevel {
  double WV = 0, WI = 0, WP = 0;  // waves, waves from flag to flag, growth of the wave budget
  double UF = 0, UF2 = 0, BL = 0, CF = 0, FOG = 0, SPA = 0, SAT = 0, TD = 0, RA = 0, DK = 0, AP = 0, WF = 0, RO = 0,
         R2 = 0, R3 = 0, PS = 0, GAR = 0;  // hazards
  double WT = 0;                           // how chaotic it is, shown on the field
};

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
  bool endless = false, survival = false, has_fog = false, GD = false;

  // How far it is
  enum Death { MonsterInHouse = 1, LostAtOnce = 2, ObjectiveFailed = 3 };
  bool choosing = true;  // from the start until the battle begins
  enum Pause { Running, Paused, InMenu };
  int pausing = Running;
  int death = 0;      // how it was lost: a Death; 0 not yet
  bool died = false;  // the loss has begun to be shown
  enum Victory { Won = 1, WonWithLetter = 2 };
  int clear = 0;  // a Victory; 0 not yet
  enum Passage { FromTheDark = 1, ThroughPortal = 2 };
  int transition = 0, portal = 0;  // how it is entered and left: a Passage, as long as that shows
  double warp_alpha = -1;
  bool ReadySetWeapon = false;  // the ready banner is still to come
  bool Loading = false;         // resumed, waiting for the player's answer
  bool showLevelName = false;
  bool delete_save = true;
  int times = 3;  // groans left to come after a loss
  bool travel_sound_played = false, snow_screen = false;
  double death_alpha = 0;

  // Energy and cards
  double energy = 50, display_energy = 50;
  int shard_count = 0;
  std::array<double, 301> card_reload_time{}, card_reload_progress{};  // by card, from 1
  double card_command_reload_time = 1, card_command_reload_progress = 0;
  double card_timer = 320;

  // Weather, light and view; countdowns rest at -1 or below
  double dark_alpha = 0;
  double lightning = -4, rain_timer = -1, blood_rain_timer = -1, fly_timer = -1, thunder_timer = 200, Bolt_timer = -4;
  double wind_force = 0, wind_force_change_speed = 0, wind_force_change_timer = 0;
  double view_reverse_time = 0, view_reset_time = 0;

  // Music
  double LoadMusic = 0, MusicPositon = 0;  // as it stood when the level was saved
  double dancing_music_timer = -1;
  bool dancing_started = false;
  double dancing_score = 0, dancing_target_score = 0;

  // Advice that was given once
  bool NOTIME = false, NOME = false, PUTLILYPAD = false, NOPUTONWATER_MTNT = false, NOPUTONWATER_GB = false,
       NOPUTONWATER_SB = false, NOPUTONWATER_NTS = false, NOPUTONLAND_LP = false, NOPUTONLAND_VH = false,
       NOPUTONSPAWNER = false, ONLYONSPAWNER = false, UPGRADE_SD = false, UPGRADE_AGB = false, UPGRADE_GD = false,
       UPGRADE_DS = false, DREAMSILK = false, GLOWPOWDER = false;
  bool ISGLOWPOWDER = false;  // the card is in the bar: night machines work by day

  double KORVANGER = 0;
  int time_stopped = 0;         // when it was saved
  std::string inputing_string;  // letters typed while the level is paused
  bool told_unsaved = false;    // leaving again gives the battle up; not saved itself

  FIELDS(Instance, room, stage, time, branch, row_count, difficulty, nightmare, minigame, puzzle, endless, survival,
         has_fog, GD, WV, WI, WP, UF, UF2, BL, CF, FOG, SPA, SAT, TD, RA, DK, AP, WF, RO, R2, R3, PS, GAR, WT, choosing,
         pausing, death, died, clear, portal, transition, warp_alpha, ReadySetWeapon, Loading, showLevelName,
         delete_save, times, travel_sound_played, snow_screen, death_alpha, energy, display_energy, shard_count,
         card_reload_time, card_reload_progress, card_command_reload_time, card_command_reload_progress, card_timer,
         dark_alpha, lightning, rain_timer, blood_rain_timer, fly_timer, thunder_timer, Bolt_timer, wind_force,
         wind_force_change_speed, wind_force_change_timer, view_reverse_time, view_reset_time, LoadMusic, MusicPositon,
         dancing_music_timer, dancing_started, dancing_score, dancing_target_score, NOTIME, NOME, PUTLILYPAD,
         NOPUTONWATER_MTNT, NOPUTONWATER_GB, NOPUTONWATER_SB, NOPUTONWATER_NTS, NOPUTONLAND_LP, NOPUTONLAND_VH,
         NOPUTONSPAWNER, ONLYONSPAWNER, UPGRADE_SD, UPGRADE_AGB, UPGRADE_GD, UPGRADE_DS, DREAMSILK, GLOWPOWDER,
         ISGLOWPOWDER, KORVANGER, time_stopped, inputing_string)

  // Its alarms, in the order in which a level runs through them
  enum LevelAlarm { PrepareField = 6, ShowMonsters = 0, StartTalk = 1, LayHazards = 3, StartBattle = 2, Groan = 4 };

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
