#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "asset.h"

// Sound effects. A playing sound is a handle; a handle whose sound is over is harmless everywhere.
struct SoundLook {
  bool loop = false;
  double gain = 1, pitch = 1;
  double priority = 0;  // decides who falls silent when voices run out: the lowest, then the oldest
};
using Playing = int;  // 1 to 100000; 0: none
Playing sound_play(Sound sound, const SoundLook& look = {});
void sound_stop(Playing playing);
void sound_stop(Sound sound);  // every one that plays
void sound_stop_all();
bool sound_is_playing(Playing playing);  // a paused one counts
bool sound_is_playing(Sound sound);
void sound_pause(Playing playing);
void sound_resume(Playing playing);
void sound_fade(Playing playing, double gain, double milliseconds);
double sound_gain(Playing playing);  // as it stands in a fade
void sound_set_pitch(Playing playing, double pitch);
double sound_pitch(Playing playing);
double sound_position(Playing playing);  // seconds
void sound_master_gain(double gain);     // of all effects; music has its own volume

// Music streams, mixed beside the effects. Handles are 1 000 000 001 and up in the order of opening, the same in every
// run. Any value that is no stream is harmless; a stream whose file is missing or damaged has length 0 and never plays.
using Stream = int64_t;
inline constexpr Stream first_stream = 1'000'000'001;
Stream stream_open(const std::string& path, bool loop);  // reads the header only
void stream_free(Stream stream);
void stream_free_all();
void stream_play(Stream stream);  // from its beginning, also when it plays already
void stream_pause(Stream stream);
void stream_resume(Stream stream);  // from its position; also starts one that never played
void stream_stop(Stream stream);    // and rewinds
void stream_stop_all();
bool stream_is_active(Stream stream);   // playing now: neither paused, stopped nor at its end
double stream_length(Stream stream);    // seconds
double stream_position(Stream stream);  // exact to a part of a frame
void stream_set_position(Stream stream, double seconds);
void stream_set_loop(Stream stream, double start, double end);  // first pass from 0 to end, then start to end
void stream_remove_loop(Stream stream);
void stream_set_volume(Stream stream, double volume);
double stream_volume(Stream stream);
void stream_slide_volume(Stream stream, double volume, double milliseconds);
void stream_set_pan(Stream stream, double pan);  // -1 left, 1 right
double stream_pan(Stream stream);
void stream_set_speed(Stream stream, double factor);  // tempo and pitch together
double stream_speed(Stream stream);
void stream_set_tempo(Stream stream, double factor);
double stream_tempo(Stream stream);
void stream_set_pitch(Stream stream, double semitones);  // held within an octave either way
double stream_pitch(Stream stream);
void streams_set_volume(double volume);
double streams_volume();

// What plays now, before the volume is applied: dancers see it however soft the player hears it. 0 when silent.
struct Levels {
  double left = 0, right = 0;
};
Levels stream_levels(Stream stream);                           // 0..1
std::vector<float> stream_spectrum(Stream stream, int bands);  // low to high, 1 being a pure tone at full scale
std::vector<float> stream_wave(Stream stream, int samples);    // the last ones heard, left and right in turn

namespace audio {
// Real time through the sound device; where there is none, and always in the stage, time goes on by frames: the same
// positions in every run. Never throws: a game without sound is still a game.
void start(const std::string& asset_folder, bool by_frames);
void stop();
void frame(double seconds);           // once a frame
void forget_unused();                 // sounds that were played in the room just left
void halt(bool halted);               // while a message box is open everything stands still
std::vector<float> take_recording();  // by frames only: what was heard since the last call, stereo 44.1 kHz
void record(bool on);
}  // namespace audio
