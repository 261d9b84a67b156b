/*
 * Plays short sounds as voices, each holding one OpenAL source while it lasts. sound_play fetches
 * the decoded clip, makes room if need be and starts a source; the voice then stays in `voices`
 * until `end` gives that source back for reuse. prepare_sounds sets how loud each voice is, and
 * advance_sounds moves ages and fades on by a block and ends what has run out. Both work on the
 * voices without taking the mixer's lock themselves, while the functions that take a handle hold
 * it.
 */
#include "sound.h"

#include <AL/al.h>
#include <sndfile.h>

#include <cmath>
#include <cstdio>

#include "mixer.h"

// Sound effects. Each is decoded when it is first played in a room and stays in memory until the next; OpenAL does the
// rest.

namespace {
constexpr size_t most_voices = 96;

struct Clip {
  bool tried = false;
  ALuint buffer = 0;  // 0: the file is missing or damaged
};
struct Voice {
  Playing playing;
  Sound sound;
  ALuint source;
  double priority;
  double pitch;
  Slide gain;
  int64_t age = 0;  // in samples
};

std::string folder;
std::vector<Clip> clips;    // by sound; only the game's own thread reads it
std::vector<Voice> voices;  // oldest first
std::vector<ALuint> idle_sources;
Playing last_playing = 0;
double master_gain = 1;

// `tried` is set before anything can fail, so clip_of opens a missing or damaged file once and not
// at every play.
Clip load(const std::string& path) {
  Clip clip{true};
  SF_INFO info{};
  SNDFILE* file = sf_open(path.c_str(), SFM_READ, &info);
  // A file with more than two channels gets no samples, and so ends as one that can't be read.
  std::vector<short> samples(file && info.channels <= 2 ? size_t(info.frames) * size_t(info.channels) : 0);
  const sf_count_t read = samples.empty() ? 0 : sf_readf_short(file, samples.data(), info.frames);
  if (read > 0) {
    alGenBuffers(1, &clip.buffer);
    // The size counts the frames that were really read, at two bytes a sample: 1000 stereo frames
    // make 4000 bytes.
    alBufferData(clip.buffer, info.channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.data(),
                 ALsizei(read * info.channels * 2), info.samplerate);
  } else {
    std::fprintf(stderr, "%s: no sound can be read from it\n", path.c_str());
  }
  if (file) sf_close(file);
  return clip;
}

const Clip& clip_of(Sound sound) {
  static const Clip none;
  if (!sound || !mixer::running()) return none;
  clips.resize(all_sounds().size());
  Clip& clip = clips[size_t(sound.index)];
  if (!clip.tried) clip = load(folder + "/" + sound_name(sound) + ".wav");
  return clip;
}

// The buffer is taken off the source because OpenAL won't delete one that is still attached. The
// voice's iterator and those behind it are invalid afterwards.
void end(std::vector<Voice>::iterator voice) {
  alSourceStop(voice->source);
  alSourcei(voice->source, AL_BUFFER, 0);
  idle_sources.push_back(voice->source);
  voices.erase(voice);
}

// Silences the least important voice, unless the new sound is less important still.
bool make_room(double priority) {
  if (voices.size() < most_voices) return true;
  // Voices stand oldest first and min_element gives the first of equals, so with priorities 1, 0,
  // 0 the second falls silent. A new sound of priority 0 still gets in: only a higher least one
  // refuses it.
  const auto least = std::ranges::min_element(voices, {}, &Voice::priority);
  if (least->priority > priority) return false;
  end(least);
  return true;
}

int state(const Voice& voice) {
  ALint state = 0;
  alGetSourcei(voice.source, AL_SOURCE_STATE, &state);
  return state;
}

// The same sound several times in one frame would add up wave by wave to a blast: ten arrows that hit at once would be
// ten times as high as one. Together they are as loud as if they came one after the other.
double share_of_loudness(const Voice& voice) {
  // Ten equal voices of gain 1 have sum 10 and squares 10, so each gets 0.316 and together they
  // reach 3.16, the root of ten. One alone gets 1.
  double sum = 0, squares = 0;
  for (const Voice& other : voices) {
    if (other.sound != voice.sound || other.pitch != voice.pitch || other.age != voice.age) continue;
    if (state(other) != AL_PLAYING) continue;
    sum += other.gain.value();
    squares += other.gain.value() * other.gain.value();
  }
  return sum > 0 ? std::sqrt(squares) / sum : 1;
}

ALuint take_source() {
  ALuint source = 0;
  if (idle_sources.empty()) {
    alGenSources(1, &source);
  } else {
    source = idle_sources.back();
    idle_sources.pop_back();
  }
  return source;
}

// Calls `act` for a sound that still plays.
template <typename Act>
void with(Playing playing, Act&& act) {
  const auto held = mixer::lock();
  const auto voice = std::ranges::find(voices, playing, &Voice::playing);
  if (voice != voices.end()) act(*voice);
}

void halt(const Voice& voice) { alSourcePause(voice.source); }
void go_on(const Voice& voice) {
  if (state(voice) == AL_PAUSED) alSourcePlay(voice.source);  // playing a playing one would start it anew
}
}  // namespace

void find_sounds_in(const std::string& sounds_folder) { folder = sounds_folder; }

void prepare_sounds() {
  for (const Voice& voice : voices) {
    const double gain = voice.gain.value() * share_of_loudness(voice) * master_gain;
    alSourcef(voice.source, AL_GAIN, float(std::max(0.0, gain)));
  }
}

void advance_sounds(int samples) {
  for (auto voice = voices.begin(); voice != voices.end();) {
    if (state(*voice) == AL_STOPPED) {
      end(voice);  // the next one moves to this place
      continue;
    }
    if (state(*voice) == AL_PLAYING) {
      voice->gain.advance(double(samples) / mixer::rate);
      // Age tells voices that began together from later ones: started a block apart they differ by
      // `samples`, and share_of_loudness doesn't count them together. Paused ones neither age nor
      // fade.
      voice->age += samples;
    }
    ++voice;
  }
}

// Voices go first: that puts their sources among the idle ones and frees the buffers for deletion.
// Buffer 0 of a clip without sound is ignored by OpenAL.
void release_sounds() {
  sound_stop_all();
  alDeleteSources(ALsizei(idle_sources.size()), idle_sources.data());
  idle_sources.clear();
  for (const Clip& clip : clips) alDeleteBuffers(1, &clip.buffer);
  clips.clear();
}

void audio::forget_unused() {
  const auto held = mixer::lock();
  for (size_t i = 0; i < clips.size(); ++i) {
    const auto plays_it = [i](const Voice& voice) { return size_t(voice.sound.index) == i; };
    // A failed clip is passed over and keeps `tried`, so its file isn't opened again in the next
    // room.
    if (!clips[i].buffer || std::ranges::any_of(voices, plays_it)) continue;
    alDeleteBuffers(1, &clips[i].buffer);
    clips[i] = {};
  }
}

Playing sound_play(Sound sound, const SoundLook& look) {
  const Clip& clip = clip_of(sound);
  if (!clip.buffer) return 0;
  const auto held = mixer::lock();
  // Done before take_source, so that the source of the voice that gave way is used again.
  if (!make_room(look.priority)) return 0;
  // Runs from 1 to 100000 and then from 1 again, so a handle is never 0.
  last_playing = last_playing % 100000 + 1;
  const Voice& voice =
      voices.emplace_back(Voice{last_playing, sound, take_source(), look.priority, look.pitch, Slide(look.gain)});
  alSourcei(voice.source, AL_BUFFER, ALint(clip.buffer));
  alSourcei(voice.source, AL_LOOPING, look.loop);
  alSourcef(voice.source, AL_PITCH, float(std::max(0.0, look.pitch)));
  alSourcePlay(voice.source);
  return voice.playing;
}

void sound_stop(Playing playing) {
  const auto held = mixer::lock();
  const auto voice = std::ranges::find(voices, playing, &Voice::playing);
  if (voice != voices.end()) end(voice);
}
void sound_stop(Sound sound) {
  const auto held = mixer::lock();
  for (auto voice = voices.begin(); voice != voices.end();) {
    if (voice->sound == sound) end(voice);
    else ++voice;
  }
}
void sound_stop_all() {
  const auto held = mixer::lock();
  while (!voices.empty()) end(voices.end() - 1);
}

bool sound_is_playing(Playing playing) {
  const auto held = mixer::lock();
  return std::ranges::find(voices, playing, &Voice::playing) != voices.end();
}
bool sound_is_playing(Sound sound) {
  const auto held = mixer::lock();
  return std::ranges::find(voices, sound, &Voice::sound) != voices.end();
}

void sound_pause(Playing playing) { with(playing, halt); }
void sound_resume(Playing playing) { with(playing, go_on); }

void sound_fade(Playing playing, double gain, double milliseconds) {
  with(playing, [&](Voice& voice) { voice.gain.go(gain, milliseconds); });
}
double sound_gain(Playing playing) {
  double gain = 0;
  with(playing, [&](const Voice& voice) { gain = voice.gain.value(); });
  return gain;
}

void sound_set_pitch(Playing playing, double pitch) {
  with(playing, [&](Voice& voice) {
    // Kept as given, even below 0, where the source gets 0; share_of_loudness compares this value.
    voice.pitch = pitch;
    alSourcef(voice.source, AL_PITCH, float(std::max(0.0, pitch)));
  });
}
double sound_pitch(Playing playing) {
  double pitch = 0;
  with(playing, [&](const Voice& voice) { pitch = voice.pitch; });
  return pitch;
}

double sound_position(Playing playing) {
  ALfloat position = 0;
  with(playing, [&](const Voice& voice) { alGetSourcef(voice.source, AL_SEC_OFFSET, &position); });
  return position;
}

void sound_master_gain(double gain) {
  const auto held = mixer::lock();
  master_gain = gain;
}
