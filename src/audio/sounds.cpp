/*
 * Makes quick pickups sound higher and higher, and winds other sounds down through an instance
 * that lowers the pitch in each step until its alarm removes it.
 */
#include "sounds.h"

#include "kinds.h"
#include "runtime/world.h"

namespace {

struct Series {
  double pause;  // so many frames without a sound end it
  double pitch = 1;
  int64_t last = 0;  // frame of the room

  void add(Playing sound) {
    const int64_t now = world().frames;
    // With a pause of 60, sounds at frames 0, 30 and 60 get 1, 1.2 and 1.4; one at frame 120
    // starts at 1 again.
    if (now >= last + pause) pitch = 1;
    sound_set_pitch(sound, pitch);
    pitch = std::min(pitch + 0.2, 2.0);
    last = now;
  }
};
Series points{60}, coins{15};

}  // namespace

void points_sound_pitch_raise(Playing sound) { points.add(sound); }
void coin_sound_pitch_raise(Playing sound) { coins.add(sound); }
void sound_pitches_reset() { points.pitch = coins.pitch = 1; }

const Kind kind::AudioStopper{"AudioStopper", nullptr, make<::AudioStopper>, {.visible = false}};

AudioStopper& sound_die_away(Playing sound, double pitch, double frames) {
  auto& made = world().create<AudioStopper>(kind::AudioStopper, 0, 0);
  made.audio = sound;
  // From pitch 1 to 0.4 in 60 frames this is 0.01 a frame.
  made.pitch_fall_speed = (sound_pitch(sound) - pitch) / frames;
  made.alarm[0] = frames;
  sound_fade(sound, 0, 1000 * frames / world().rate);
  return made;
}

void AudioStopper::step() { sound_set_pitch(audio, sound_pitch(audio) - pitch_fall_speed); }
