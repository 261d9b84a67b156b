/*
 * Runs one countdown through waiting, casting, calling and resting. act() counts `summon_timer`
 * down, lets call_up() fill the rows at 0, and goes on below 0 until the rest is over and a new
 * wait is drawn. The same timer tells casts() when the caller stands still and swing_arms() where
 * its rod is.
 */
#include "calls.h"

#include "combat/factories.h"
#include "combat/field.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "level/level_main.h"
#include "runtime/random.h"

void Calls::act(Humanoid& caller) {
  if (summon_timer == unset)
    summon_timer = row.first_there.find(situation(), row.first.to ? row.first : row.then).drawn();
  if (caller.on_field() && !caller.dead && !caller.unable && !caller.stopped) {
    if (row.in_time_stop || !global::TimeStopping) {
      --summon_timer;
      // Only exactly 0 calls, so the waits have to be whole numbers.
      if (summon_timer == 0) {
        for (int i = 0; i < 2; ++i) play_one(row.spell);
        call_up(caller, row);
      }
    }
    if (casts()) {
      caller.position_set_speed(0, 0, 0);
      if (random_looks().chance(1, 2)) {
        ParticleType spark = global::partHealthStar;
        spark.colours = {colour::black};
        caller.particles().burst({caller.x - 32, caller.y - 126, caller.x, caller.y, Area::Ellipse, Spread::Middle},
                                 spark, 1);
      }
    }
  }
  // With a cast of 60 and a rest of 40 it stands from 60 down to -39 and draws the next wait at
  // -40.
  if (summon_timer <= -row.rest) summon_timer = row.then.drawn();
}

// It raises its rod, and lowers it again once the others are there.
bool Calls::swing_arms(Humanoid& caller) {
  constexpr double raised = 10;  // so many frames before
  if (!casts() || caller.dead || caller.mode == Enemy::Attacking) return false;
  // A cast of 60 lowers the angle by 2 in each of the 51 frames from 60 to 10, to -102. It then
  // holds still until 0, and needs 21 frames at 5 degrees to come back.
  if (summon_timer <= 0) caller.hand_angle = std::min(caller.hand_angle + 5, 0.0);
  else if (summon_timer >= raised) caller.hand_angle -= 2;
  return true;
}

static constexpr double between_rows = 80;

Enemy* call_beside(const Enemy& caller, MonsterId type, int rows_down) {
  if (caller.row + rows_down < 1 || caller.row + rows_down > last_row()) rows_down = 0;
  Enemy* called = enemy_create(caller.x, caller.z, type, caller.party);
  if (called) called->position_init(caller.z + between_rows * rows_down, 0);
  return called;
}

void call_up(const Humanoid& caller, const CallRow& row) {
  const LevelMain* level = level_main();
  const bool hardest = level && level->difficulty == difficulty::hardest, crypt = level && level->stage == stage::tomb;
  std::vector<int> ways{0};
  if (row.rows != CallRow::Own) ways.insert(ways.end(), {-1, 1});
  if (row.rows == CallRow::FurtherOnHardest && hardest) {
    ways.push_back(-2);
    if (caller.row < 4 && !crypt) ways.push_back(2);
  }
  for (const CalledRow& called : row.called) {
    const bool certain = called.one_in == 1 || (hardest && called.always_on_hardest);
    // One roll decides for all rows: this type rises in each of them or in none.
    if (!certain && random_whole(1, called.one_in) != 1) continue;
    for (const int way : ways) {
      // A row off the field is left out here, while call_beside() falls back on the caller's own.
      if (caller.row + way < 1 || caller.row + way > last_row()) continue;
      const double ground_line = caller.z + way * between_rows;
      if (Enemy* risen = enemy_create(caller.x - row.ahead, ground_line, called.type, caller.party))
        risen->position_init(ground_line, row.height);
    }
  }
}
