/*
 * Keeps two sounds of a level going, with their state in the WaveController: one shared loop that
 * follows whether carriers walk, and single groans that a timer spaces out. Both work by being
 * called again and again.
 */
#include "audio/groans.h"
#include "combat/enemy.h"
#include "core/countdown.h"
#include "phases.h"
#include "runtime/random.h"

// The loud walk of those who carry explosives: one sound for all of them, silent while none moves.
void sound_train(WaveController& waves) {
  static const NamedKind carrier("TNTZombie");
  if (!carrier.exists()) {
    sound_stop(waves.train_sound);
    return;
  }
  bool walks = false;
  carrier.each([&](Instance& monster) {
    const auto& one = static_cast<const Enemy&>(monster);
    // One walking carrier is enough; those on show or pausing don't count.
    walks |= one.mode != Enemy::OnShow && !one.pausing;
  });
  // Resuming works only as long as a paused loop still counts as playing; otherwise a new one
  // would start.
  if (!sound_is_playing(waves.train_sound)) {
    if (walks) waves.train_sound = sound_play(sndTNTZombieWalk, {.loop = true});
  } else if (walks) {
    sound_resume(waves.train_sound);
  } else {
    sound_pause(waves.train_sound);
  }
}

static std::vector<Sound> mountain_voices() {
  std::vector<Sound> voices = groans::mountain;
  voices.insert(voices.end(), groans::common.begin(), groans::common.end());
  return voices;
}

void groan(WaveController& waves) {
  static const std::vector<Sound> mountain = mountain_voices();
  // Rows are tried from the top. Where none fits, nothing groans and the timer stands still.
  static const FirstMatch<const std::vector<Sound>*> voices{
      {{.rooms = {roomPirateSea, roomPirateSeaNight}}, &groans::sea},
      {{.stages = {stage::ship}}, &groans::sea},
      {{.stages = {stage::temple}}, &groans::temple},
      {{.rooms = {roomYoukaiMountain, roomYoukaiMountainNight}}, &mountain},
      {{.stages = {stage::tomb, stage::dream, stage::courtyard, stage::home, stage::forecourt}}, &groans::common},
  };
  constexpr double pause = 210;
  const LevelMain& level = *level_main();
  const auto* const* sounds = voices.find(situation());
  if (!sounds) return;
  if (level.choosing || !world().exists(kind::Enemy)) {
    // Common groans start again with the full 210 once enemies are there, while the other places
    // keep what was left of their timer.
    if (*sounds == &groans::common) waves.zombie_cry_timer = pause;
    return;
  }
  waves.zombie_cry_timer = alarm_go(waves.zombie_cry_timer);
  if (!alarm_triggered(waves.zombie_cry_timer)) return;
  waves.zombie_cry_timer = pause;
  sound_play(one_of(**sounds));
}
