#include "mixer.h"

#include <AL/al.h>
#include <AL/alc.h>
#define AL_ALEXT_PROTOTYPES
#include <AL/alext.h>
#include <SDL.h>
#include <alsa/asoundlib.h>

#include <atomic>
#include <chrono>
#include <cstdio>
#include <thread>
#include <utility>

#include "sound.h"

namespace {
using Clock = std::chrono::steady_clock;

std::mutex mutex;
ALCdevice* device = nullptr;
ALCcontext* context = nullptr;
std::thread opener;                         // a sound server may be slow to answer: no picture waits for it
std::atomic<bool> opening = false;          // meanwhile no sound goes on, so that none loses its beginning
std::atomic<SDL_AudioDeviceID> output = 0;  // 0: the frames of the game drive the time
bool halted = false;
bool recording = false;
std::vector<float> recorded;
double owed = 0;  // samples that the frames have asked for and that are not mixed yet
int last_block = 0;
Clock::time_point last_mixed;

// The limiter keeps forty sounds at once from clipping. It costs more than all the mixing, so it only runs when
// somebody listens.
std::array<ALCint, 13> settings() {
  // clang-format off
  return {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT,
          ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT,
          ALC_FREQUENCY, mixer::rate,
          ALC_OUTPUT_LIMITER_SOFT, output || opening || recording,
          ALC_HRTF_SOFT, ALC_FALSE,
          ALC_MAX_AUXILIARY_SENDS, 0, 0};
  // clang-format on
}

void mix(float* stereo, int samples) {
  prepare_streams(samples);
  prepare_sounds();
  alcRenderSamplesSOFT(device, stereo, samples);
  std::for_each_n(stereo, 2 * samples, [](float& sample) { sample *= mixer::headroom; });
  advance_streams(samples);
  advance_sounds(samples);
  last_block = samples;
  last_mixed = Clock::now();
}

void SDLCALL fill_output(void*, Uint8* bytes, int size) {
  auto* stereo = reinterpret_cast<float*>(bytes);
  int samples = size / int(2 * sizeof(float));
  const auto held = mixer::lock();
  if (halted) std::fill_n(stereo, samples * 2, 0.0f);
  for (; !halted && samples > 0; samples -= last_block) {
    mix(stereo, std::min(samples, mixer::largest_block));
    stereo += 2 * last_block;
  }
}

// Without a sound card ALSA prints a page about it on the player's terminal; one line says as much.
void ignore(const char*, int, const char*, int, const char*, ...) {}

void open_output() {
  snd_lib_error_set_handler(ignore);
  SDL_AudioSpec wanted{};
  wanted.freq = mixer::rate;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = mixer::largest_block;
  wanted.callback = fill_output;
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
    output = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!output) SDL_QuitSubSystem(SDL_INIT_AUDIO);
  }
  if (!output) std::fprintf(stderr, "No sound card answers: the game plays without sound.\n");
  const auto held = mixer::lock();
  opening = false;
  if (output) SDL_PauseAudioDevice(output, 0);
  else alcResetDeviceSOFT(device, settings().data());
}
}  // namespace

std::unique_lock<std::mutex> mixer::lock() { return std::unique_lock(mutex); }
bool mixer::running() { return context != nullptr; }

double mixer::sounded() {
  if (!output) return last_block;
  const double samples = std::chrono::duration<double>(Clock::now() - last_mixed).count() * rate;
  return std::min<double>(samples, last_block);
}

void audio::stop() {
  if (opener.joinable()) opener.join();
  if (output) {
    SDL_CloseAudioDevice(output);  // waits for the block that is being mixed
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    output = 0;
  }
  stream_free_all();
  release_sounds();
  alcMakeContextCurrent(nullptr);
  if (context) alcDestroyContext(std::exchange(context, nullptr));
  if (device) alcCloseDevice(std::exchange(device, nullptr));
  halted = recording = false;
  recorded.clear();
  owed = 0;
  last_block = 0;
}

void audio::frame(double seconds) {
  if (output || opening || !context || halted) return;
  const auto held = mixer::lock();
  owed += seconds * mixer::rate;
  while (owed >= 0.5) {  // half a sample: frames of 1/30 s add up to whole ones but for rounding
    float stereo[2 * mixer::largest_block];
    mix(stereo, std::min(int(owed + 0.5), mixer::largest_block));
    owed -= last_block;
    if (recording) recorded.insert(recorded.end(), stereo, stereo + 2 * last_block);
  }
}

void audio::halt(bool halt) {
  const auto held = mixer::lock();
  halted = halt;
}

void audio::record(bool on) {
  const auto held = mixer::lock();
  recording = on;
  if (device) alcResetDeviceSOFT(device, settings().data());
}
std::vector<float> audio::take_recording() { return std::exchange(recorded, {}); }

void audio::start(const std::string& asset_folder, bool by_frames) {
  stop();
  find_sounds_in(asset_folder + "/sounds");
  opening = !by_frames;
  SDL_setenv("ALSOFT_DRIVERS", "null", false);  // it only mixes: no need to look for servers and load what they need
  device = alcLoopbackOpenDeviceSOFT(nullptr);
  context = device ? alcCreateContext(device, settings().data()) : nullptr;
  if (!context || !alcMakeContextCurrent(context)) {
    std::fprintf(stderr, "The sound library doesn't start: the game plays without sound.\n");
    opening = false;
    return stop();
  }
  if (opening) opener = std::thread(open_output);
}
