#pragma once
#include "kinds.h"
#include "roster.h"
#include "runtime/sound.h"

// Brings the monsters of a level, wave by wave, and ends it. What a level sends stands in its row; README.md tells
// which file does what with it.
class WaveController : public RosterController {
 public:
  // What the alarm NextWave brings when it runs out
  enum Turn { FirstWave, Wave, Banner, FlagWave };
  Turn turn = FirstWave;

  static constexpr int last_survival_round = 18;  // by total_rounds, which every round raises by two

  double wave_growth = 0;  // how much each wave is larger than the one before
  int rounds = 0, hundred_thousand_rounds = 0;
  bool reward_due = false;  // in the next frame
  bool round_over = false;  // the level or the round is over
  bool flag_bearer_due = false,
       final_banner_due = false;                     // of a huge wave; of the last one
  bool title_created = false;                        // the banner between two parts of the level
  int star_shard_chance = -35, redstone_chance = 0;  // that the next monster carries one, in hundredths
  double spawner_release_timer = 0;
  double next_round_timer = 0;  // the longest that a round lasts after its waves
  double zombie_cry_timer = 1;
  int nightmare_timer = -1;  // until the glass breaks
  bool dances = false;       // along the timeline of the rhythm level

  FIELDS(RosterController, turn, wave_growth, rounds, hundred_thousand_rounds, reward_due, round_over, flag_bearer_due,
         final_banner_due, title_created, star_shard_chance, redstone_chance, spawner_release_timer, next_round_timer,
         zombie_cry_timer, nightmare_timer, dances)

  void create() override;
  void begin_step() override;
  void alarm_event(int number) override;
  void step() override;
  void moment(int number) override;
  void end_step() override;
  void draw() override;  // fades.cpp
  void draw_gui() override;
  void clean_up() override;

  void run_rhythm_chart() override;
  double enemy_get_weight(MonsterId type) const;
  bool brings_flag_wave() const { return waves_to_flag > 0 && wave <= total_waves && wave % waves_to_flag == 0; }

  Playing train_sound = 0, snowscreen_sound = 0;

 private:
  void take_wave_table();
  void open_waves();
  void obey_the_field();
  void follow_purple_flag();
  void hold();
  void bring_next_wave_early();
  void count_monsters();
  void drop_reward();
  void end_round();
  void end_level();
  void hurry();
  void follow_song();
};

// The reward of a won level, thrown up at a point. There is never more than one, whoever asks for it.
void level_reward_create(double x, double z);
