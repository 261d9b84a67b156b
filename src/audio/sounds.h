#pragma once
#include "runtime/instance.h"
#include "runtime/sound.h"

// What is picked up quickly, one after the other, sounds higher and higher. For a sound just played:
//   points_sound_pitch_raise(sound_play(sndPoints));
void points_sound_pitch_raise(Playing sound);
void coin_sound_pitch_raise(Playing sound);
void sound_pitches_reset();  // the next level begins low

// Winds a sound down instead of breaking it off: slower and softer, like a saw. It goes on while the level is paused; a
// room that is left ends it.
class AudioStopper : public Instance {
 public:
  Playing audio = 0;  // none once a saved level is resumed: the sound is gone then
  double pitch_fall_speed = 0;

  FIELDS(Instance, pitch_fall_speed)

  void step() override;
  void alarm_event(int) override { remove(); }  // even if the sound stands still, as that of a frozen machine
  void clean_up() override { sound_stop(audio); }
};
AudioStopper& sound_die_away(Playing sound, double pitch, double frames);
