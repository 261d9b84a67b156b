#pragma once
#include "core/monster_id.h"
#include "kinds.h"

// What the battlefield reads and sets of the wave controller. The controller itself is a child of this one, in waves/.
class EnemyController : public Instance {
 public:
  // Phases of a level with a boss, counted like waves
  enum Phase { BossIsDue = 40, BossFights = 41, BossIsBeaten = 42, DreamEnds = 43, DreamTalks = 44, DreamIsOver = 45 };
  enum WaveAlarm { TakeTable = 0, ShowLineUp = 1, NextWave = 2, EarlyWave = 3, BossTalk = 4 };

  bool open = false;                            // the battle has begun
  bool clock_runs = false;                      // the clock of this round's waves runs
  int wave = 1;                                 // or a `Phase`
  int total_waves = 999999, waves_to_flag = 0;  // of the level or round; from flag to flag
  int total_rounds = 0;                         // finished ones of an endless or survival level
  double health_left = 0, wave_health = 0;      // of the monsters alive, and of the latest wave when it came
  bool whistled = false;                        // in this frame
  int enemies_left = 0;                         // alive and hostile
  double drop_x = 0, drop_z = 0;  // where the last one left something: there the reward of the level falls
  bool bolt_due = false;          // lightning strikes at this point: drawn once
  double bolt_x = 0, bolt_y = 0;

  FIELDS(Instance, open, clock_runs, wave, total_waves, waves_to_flag, total_rounds, health_left, wave_health, whistled,
         enemies_left, drop_x, drop_z, bolt_due, bolt_x, bolt_y)

  virtual bool sends(MonsterId) const { return false; }  // monsters of this type belong to the level
  virtual void run_rhythm_chart() {}  // the monsters of the rhythm level dance in by their own timeline
};
EnemyController* enemy_controller();           // nullptr where no level is played
void set_phase(EnemyController::Phase phase);  // where a level is played
