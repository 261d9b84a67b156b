#include "castle_boss.h"

#include "audio/music.h"
#include "last_breath.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "waves/wave_controller.h"

namespace {

struct Ending {
  std::string_view boss;
  Stream track;                // his own
  int next_wave;               // calls the next one of the rush
  bool spares_turned = false;  // monsters that have changed sides survive him there
  LevelSet fades_on;           // the body makes room, and the fight goes on
};
const Ending endings[] = {
    {"Rodezuzureze", global::mscRodezuzureze, 32, true, {.levels = {3.15_lv, 15.13_lv}}},
    {"Vezidevad", global::mscVezidevad, 33, false, {.levels = {3.15_lv, 15.13_lv}}},
    {"Dozudor", global::mscDozudor, 34, false, {.levels = {3.15_lv, 15.13_lv}}},
    {"Zuraz", global::mscZuraz, 40, false, {.levels = {3.15_lv, 14.19_lv, 15.13_lv, 15.15_lv}}},
};

const Ending& ending_of(const Kind& kind) { return *std::ranges::find(endings, kind.name, &Ending::boss); }

}  // namespace

// What still fades out of his own track keeps silent in a pause, too, and stays behind when the player leaves.
void CastleBoss::step() {
  PuppetBoss::step();
  if (pausing) stream_pause(ending_of(kind()).track);
}
void CastleBoss::clean_up() {
  PuppetBoss::clean_up();
  const Stream own = ending_of(kind()).track;
  if (global::music != own) stream_stop(own);
}

void CastleBoss::end_fight() {
  if (!dead) return;
  const Ending& own = ending_of(kind());
  constexpr OnLevels boss_rush{3.15_lv};
  const bool fades = own.fades_on.hold(situation());
  const LevelMain* level = level_main();
  EnemyController* waves = enemy_controller();
  if (waves && !(level && level->victory)) {
    if (!fades) {
      music_cross_fade(own.track, global::mscDavirovavur, 1 / 60.0);
      waves->wave = WaveController::BossIsBeaten;
    } else if (boss_rush() && !next_called) {
      next_called = true;
      waves->wave = own.next_wave;
      own.spares_turned ? kill_monsters(original_party) : kill_monsters();
    }
  }
  if (!fades || --death_timer > 0) return;
  image_alpha -= 1 / 30.0;
  if (image_alpha <= 0) remove();
}

bool CastleBoss::fall() {
  constexpr double weight = 2, hard = -10;
  if (height > 1) {
    yspeed -= weight;
    if (height + yspeed > 0) return false;
  }
  const bool hits_hard = yspeed < hard;
  height = 0;
  yspeed = std::max(yspeed, 0.0);  // who is just being thrown up leaves the ground
  return hits_hard;
}

void CastleBoss::cast_shadow(double shadow_x, double vanishes_at, double widening) {
  shadow.x = shadow_x, shadow.y = ground;
  shadow.yscale = std::max((vanishes_at - height) / vanishes_at, 0.0);
  shadow.xscale = shadow.yscale * (1 + widening);
}
