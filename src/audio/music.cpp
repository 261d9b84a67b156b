#include "music.h"

#include "assets.h"
#include "core/progress.h"
#include "core/saves.h"
#include "kinds.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/window.h"
#include "runtime/world.h"

namespace global {
GLOBALS(music, music_fade, music_fade_speed, music_pitch)
}

namespace {

// --- What plays

bool is_sound(Stream music) { return music < first_stream; }
Sound as_sound(Stream music) { return {static_cast<int16_t>(music - 1)}; }

bool is_playing(Stream music) { return is_sound(music) ? sound_is_playing(as_sound(music)) : stream_is_active(music); }

// At once as well as in every frame: a track must not begin with the volume that it last had.
void apply_volume() { stream_set_volume(global::music, global::MusicVolume / 100.0 * global::music_fade); }

void start(Stream music) {
  global::music = music;
  apply_volume();
  if (is_sound(music)) {
    sound_play(as_sound(music), {.loop = true, .priority = 10});
  } else {
    music_unlock(music);
    stream_play(music);
  }
}

}  // namespace

void music_play(Stream music) {
  if (music <= 0) return;
  if (is_playing(music)) {
    global::music = music;
  } else {
    music_stop(global::music);
    start(music);
  }
}

void music_stop(Stream music) {
  if (music <= 0) return;
  if (is_sound(music)) sound_stop(as_sound(music));
  else stream_stop(music);
  global::music = global::no_music;
}

void music_stop_all() {
  stream_stop_all();
  global::music = global::no_music;
}

void music_set_fade(double fade, double speed) {
  if (fade >= 0) global::music_fade = fade;
  global::music_fade_speed = speed;
  apply_volume();
}

static bool waits = false;
void music_wait() {
  stream_pause(global::music);
  waits = true;
}

void music_cross_fade(Stream from, Stream to, double speed) {
  if (global::music != to) {
    global::music_fade = 0;
    start(to);
  }
  global::music_fade_speed = speed;
  stream_set_volume(from, stream_volume(from) - speed);
  if (stream_volume(from) <= 0) stream_stop(from);
  else if (stream_position(from) > 0) stream_resume(from);  // after a pause
}

void music_unlock(Stream track) {
  const int number = number_of_track(track);
  if (number <= 0) {
    show_error("music hasn't been recorded.");
    return;
  }
  const bool secret = track == global::mscMachinery || track == global::mscUFORomance;
  int& unlocked = global::UnlockedMusic[number];
  if (secret || unlocked) return;
  save_number(unlocked, 1);
}

// --- The object that keeps it

namespace {

class Music : public Instance {
 public:
  void create() override;
  void step() override;
};

// The stage can start the game twice in one run.
void Music::create() {
  if (world().count(kind::Music) > 1) remove();
  else tracks_open();
}

// Sums of small steps miss 0 and 1 by a hair, but many wait for exactly these.
double next_fade() {
  const double next = std::clamp(global::music_fade + global::music_fade_speed, 0.0, 1.0);
  return equal(next, 0) ? 0 : equal(next, 1) ? 1 : next;
}

// At some points of the story the music of the dream sways, more and more.
double next_pitch() {
  if (world().room() != roomDreamland && world().room() != roomDreamlandMap) return 0;
  const double sways[] = {get_next_level(2) == 7 ? 0.1 : 0, get_next_level(2) == 8 ? 0.36 : 0,
                          get_next_extra_level(2) == 2 ? 0.1 : 0, global::level == 2.13_lv ? 0.1 : 0};
  static Random chance_of_sways;
  double pitch = std::ranges::max(sways) > 0 ? global::music_pitch : 0;
  for (const double most : sways) pitch += chance_of_sways.real(-most, most);
  constexpr double octave = 12;  // no track goes farther: the sway would stand still there for minutes
  return std::clamp(pitch, -octave, octave);
}

bool ends_in_this_frame(Stream track) {
  return stream_length(track) > 0 && stream_position(track) >= stream_length(track) - 1 / world().rate;
}

void Music::step() {
  if (!std::exchange(waits, false)) global::music_fade = next_fade();
  apply_volume();
  sound_master_gain(global::SoundVolume / 100.0);
  stream_set_pitch(global::music, global::music_pitch);
  global::music_pitch = next_pitch();
  if (global::music == global::mscMinigame2_ && ends_in_this_frame(global::music)) music_play(global::mscMinigame2);
}

}  // namespace

const Kind kind::Music{"Music", nullptr, make<::Music>, {.visible = false, .persistent = true}};
