#pragma once
#include "core/monster_id.h"
#include "kinds.h"

// What the battlefield reads and sets of the wave controller. The controller itself is a child of this one, in waves/.
class EnemyController : public Instance {
 public:
  // Phases of a level with a boss, counted like waves
  enum Phase { BossIsDue = 40, BossFights = 41, BossIsBeaten = 42, DreamEnds = 43, DreamTalks = 44, DreamIsOver = 45 };
  enum WaveAlarm { TakeTable = 0, ShowLineUp = 1, NextWave = 2, EarlyWave = 3, BossTalk = 4 };

  bool open = false;                         // the battle has begun
  bool opened = false;                       // the clock of this round's waves runs
  int wave = 1;                              // or a `Phase`
  int totalWave = 999999, waveInterval = 0;  // of the level or round; from flag to flag
  int total_rounds = 0;                      // finished ones of an endless or survival level
  double remainLife = 0, maxHP = 0;          // of the monsters alive, and of the latest wave when it came
  bool whistled = false;                     // in this frame
  int EnemyNumber = 0;                       // alive and hostile
  double dropx = 0, dropz = 0;               // where the last one left something: there the reward of the level falls
  bool Bolt = false;                         // lightning strikes at this point: drawn once
  double Boltx = 0, Bolty = 0;

  FIELDS(Instance, open, opened, wave, totalWave, waveInterval, total_rounds, remainLife, maxHP, whistled, EnemyNumber,
         dropx, dropz, Bolt, Boltx, Bolty)

  virtual bool sends(MonsterId) const { return false; }  // monsters of this type belong to the level
  virtual void run_rhythm_chart() {}  // the monsters of the rhythm level dance in by their own timeline
};
EnemyController* enemy_controller();           // nullptr where no level is played
void set_phase(EnemyController::Phase phase);  // where a level is played
