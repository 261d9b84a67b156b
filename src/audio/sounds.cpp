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
    if (now < last || now >= last + pause) pitch = 1;
    sound_set_pitch(sound, pitch);
    pitch = std::min(pitch + 0.2, 2.0);
    last = now;
  }
};
Series points{60}, coins{15};

AudioStopper& stopper(Playing sound) {
  auto& made = world().create<AudioStopper>(kind::AudioStopper, 0, 0);
  made.audio = sound;
  return made;
}

}  // namespace

void points_sound_pitch_raise(Playing sound) { points.add(sound); }
void coin_sound_pitch_raise(Playing sound) { coins.add(sound); }

const Kind kind::AudioStopper{"AudioStopper", nullptr, make<::AudioStopper>, {.visible = false}};

AudioStopper& audio_destroy(Playing sound) { return stopper(sound); }

AudioStopper& audio_destroy_fall(Playing sound, double pitch, double frames) {
  AudioStopper& made = stopper(sound);
  made.winds_down = true;
  made.pitch_fall_speed = (sound_pitch(sound) - pitch) / frames;
  sound_fade(sound, 0, 1000 * frames / world().rate);
  return made;
}

void AudioStopper::step() {
  bool over;
  if (winds_down) {
    sound_set_pitch(audio, sound_pitch(audio) - pitch_fall_speed);
    over = sound_gain(audio) <= 0;
  } else {
    const double frame = 1 / world().rate, position = sound_position(audio);
    over = position <= frame || position >= sound_length(audio) - frame;
  }
  if (!over) return;
  sound_stop(audio);
  remove();
}
