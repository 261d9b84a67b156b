/*
 * Keeps music streams as tracks that the game changes under the mixer's lock and that sound
 * through a deck. For each block prepare_streams gives a playing track a deck if it lacks one,
 * fills its queue and sets gain and pan; advance_streams then counts the block as sounded, moves
 * positions on and ends tracks that are through. It relies on those decks, so prepare_streams has
 * to come first. A jump drops the deck, and the next prepare_streams builds a new one from the
 * track's position.
 */
#include <AL/al.h>
#include <AL/alext.h>

#include <cstdio>
#include <numbers>

#include "files.h"
#include "mixer.h"
#include "music_reader.h"
#include "sound.h"
#include "spectrum.h"

// Music streams. What the game sets here is plain state; the mixer turns it into sound block by block.

namespace {
// A stream that has begun to sound: its file, and the OpenAL source that it feeds a little ahead of time.
class Deck {
 public:
  Deck(const std::string& path, int rate, double position) : reader_(path, std::llround(position)), rate_(rate) {
    alGenSources(1, &source_);
  }
  // The source goes first: OpenAL won't delete buffers that are still queued on one.
  ~Deck() {
    alDeleteSources(1, &source_);
    alDeleteBuffers(ALsizei(buffers_.size()), buffers_.data());
  }
  Deck(const Deck&) = delete;

  void feed(int samples, const Passage& passage, const Playback& playback) {
    ALint done = 0;
    alGetSourcei(source_, AL_BUFFERS_PROCESSED, &done);
    // The names of the played buffers are written into the new places at the end of idle_, ready
    // for take_buffer.
    idle_.resize(idle_.size() + size_t(done));
    alSourceUnqueueBuffers(source_, done, idle_.data() + idle_.size() - done);
    // A chunk more than the block is kept queued: for 735 samples the limit is 1759, so an empty
    // deck reads two chunks, 2048. New loop or playback settings reach only chunks read from here
    // on.
    while (ahead_ < samples + chunk) {
      std::vector<float> stereo(2 * chunk);
      reader_.read(stereo.data(), chunk, passage, playback);
      const ALuint buffer = take_buffer();
      alBufferData(buffer, AL_FORMAT_STEREO_FLOAT32, stereo.data(), ALsizei(stereo.size() * sizeof(float)), rate_);
      alSourceQueueBuffers(source_, 1, &buffer);
      ahead_ += chunk;
      recent_.insert(recent_.end(), stereo.begin(), stereo.end());
    }
    // Two values a sample, so 8192 samples stay. They include those not yet sounded, which heard()
    // leaves off.
    if (recent_.size() > 2 * remembered) recent_.erase(recent_.begin(), recent_.end() - 2 * remembered);
  }
  void play(double gain, double pan) {
    // A stereo source is a loudspeaker at either side; to pan, both are turned towards one.
    constexpr auto side = float(std::numbers::pi / 6);
    // Pan 0 gives 30 degrees left and right. Pan 1 turns the left one to -30 as well, pan -1 the
    // right one to 30; at 0.5 the left one stands in the middle.
    const ALfloat angles[] = {side * float(1 - 2 * std::max(0.0, pan)), -side * float(1 + 2 * std::min(0.0, pan))};
    alSourcefv(source_, AL_STEREO_ANGLES, angles);
    alSourcef(source_, AL_GAIN, float(std::max(0.0, gain)));
    ALint state = 0;
    alGetSourcei(source_, AL_SOURCE_STATE, &state);
    if (state != AL_PLAYING) alSourcePlay(source_);
  }
  void pause() { alSourcePause(source_); }
  void sounded(double samples) { ahead_ -= samples; }

  // The last samples that were heard, left and right in turn.
  std::vector<float> heard(int samples) const {
    const auto end = std::max(0, int(recent_.size()) - 2 * int(ahead_));
    const auto begin = std::max(0, end - 2 * samples);
    // Silence stands in front where too little was heard: asked for 1000 with 300 heard, 700
    // samples of zeros come first.
    std::vector<float> result(size_t(2 * samples - (end - begin)));
    result.insert(result.end(), recent_.begin() + begin, recent_.begin() + end);
    return result;
  }

 private:
  static constexpr int chunk = 1024;
  static constexpr int remembered = 8 * chunk;

  ALuint take_buffer() {
    ALuint buffer = 0;
    if (idle_.empty()) {
      alGenBuffers(1, &buffer);
      buffers_.push_back(buffer);
    } else {
      buffer = idle_.back();
      idle_.pop_back();
    }
    return buffer;
  }

  MusicReader reader_;
  int rate_;
  ALuint source_ = 0;
  std::vector<ALuint> buffers_, idle_;
  double ahead_ = 0;  // samples given to OpenAL that haven't sounded yet
  std::vector<float> recent_;
};

struct Track {
  std::string path;
  int rate = mixer::rate;
  double length = 0;  // all lengths and positions in samples of the file
  bool repeats = false;
  double loop_start = 0, loop_end = 0;      // the whole file, if no section is set
  double position = 0, block_position = 0;  // behind the last mixed block, and before it
  bool playing = false;
  Slide volume;
  double pan = 0;
  Playback playback;
  std::unique_ptr<Deck> deck;  // from the first sound to the stop

  // Samples of the file that go by in one of the mixer's: a file at half its rate gives 0.5 when
  // samples_per_sample() is 1.
  double step() const { return playback.samples_per_sample() * rate / mixer::rate; }
  Passage passage() const { return {std::llround(loop_start), std::llround(loop_end), repeats}; }
  // With a loop from 100 to 500, 950 is 450 past the end, more than one round of 400, and becomes
  // 150. Without repeating, the end holds.
  double wrap(double at) const {
    if (at < loop_end) return at;
    return repeats ? loop_start + std::fmod(at - loop_end, loop_end - loop_start) : loop_end;
  }
  // `position` is already behind the block that is sounding, so time is counted from
  // block_position; a silent track stands at `position`.
  double now() const { return playing && deck ? wrap(block_position + mixer::sounded() * step()) : position; }
  void move_to(double sample) {
    position = std::clamp(sample, 0.0, length);
    deck.reset();
  }
};

std::vector<std::unique_ptr<Track>> tracks;
double all_volume = 1;

// Calls `act` for the stream, if there is such a one, and gives its answer.
template <typename Act>
auto with(Stream stream, Act&& act) {
  const auto held = mixer::lock();
  // A number below first_stream, such as 0, becomes huge as a size_t and so finds no track.
  const auto index = size_t(stream - first_stream);
  Track* track = index < tracks.size() ? tracks[index].get() : nullptr;
  using Answer = decltype(act(*track));
  if constexpr (std::is_void_v<Answer>) {
    if (track) act(*track);
  } else {
    return track ? act(*track) : Answer{};
  }
}

void stop(Track& track) {
  track.playing = false;
  track.move_to(0);
}

void set_loop(Track& track, double start, double end) {
  // Taken before the ends change, since now() wraps by them.
  const double now = track.now();
  track.loop_end = std::clamp(end, 0.0, track.length);
  track.loop_start = std::clamp(start, 0.0, track.loop_end);
  // An empty section means the whole file: start 5 and end 3 are clamped to 3 and 3, and end up
  // here.
  if (track.loop_start >= track.loop_end) track.loop_start = 0, track.loop_end = track.length;
  if (track.deck) track.move_to(now);  // what was read ahead may go past the new end
}
}  // namespace

void prepare_streams(int samples) {
  for (const auto& track : tracks) {
    if (!track || !track->playing) continue;
    if (!track->deck) track->deck = std::make_unique<Deck>(track->path, track->rate, track->position);
    track->deck->feed(samples, track->passage(), track->playback);
    track->deck->play(track->volume.value() * all_volume, track->pan);
  }
}

void advance_streams(int samples) {
  for (const auto& track : tracks) {
    if (!track || !track->playing) continue;
    track->volume.advance(double(samples) / mixer::rate);
    // ahead_ counts what the reader has put out, with the playback settings already in it, so only
    // the rates matter here; the position in the file goes by step().
    track->deck->sounded(double(samples) * track->rate / mixer::rate);
    track->block_position = track->position;
    track->position = track->wrap(track->position + samples * track->step());
    if (track->repeats || track->position < track->loop_end) continue;
    // The position stays at the end, so after the file's last sample stream_resume does nothing
    // until the track is moved back.
    track->playing = false;
    track->deck.reset();
  }
}

Stream stream_open(const std::string& path, bool loop) {
  auto track = std::make_unique<Track>();
  track->path = path;
  track->repeats = loop;
  // Measured before the lock is taken, so the mixer needn't wait for the file.
  track->length = track->loop_end = double(MusicReader::measure(path, track->rate));
  if (track->length == 0 && file_exists(path)) std::fprintf(stderr, "%s: no music can be read from it\n", path.c_str());
  const auto held = mixer::lock();
  tracks.push_back(std::move(track));
  return first_stream + Stream(tracks.size()) - 1;
}
void stream_free(Stream stream) {
  const auto held = mixer::lock();
  const auto index = size_t(stream - first_stream);
  if (index < tracks.size()) tracks[index].reset();  // its place stays empty: handles are never used again
}
void stream_free_all() {
  const auto held = mixer::lock();
  tracks.clear();
}

void stream_resume(Stream stream) {
  with(stream,
       [](Track& track) { track.playing = track.length > 0 && (track.repeats || track.position < track.length); });
}
void stream_play(Stream stream) {
  with(stream, [](Track& track) { stop(track); });
  stream_resume(stream);
}
void stream_pause(Stream stream) {
  with(stream, [](Track& track) {
    // The deck stays, so that resuming goes on with the sound already queued.
    if (track.deck) track.deck->pause();
    track.playing = false;
  });
}
void stream_stop(Stream stream) { with(stream, stop); }
void stream_stop_all() {
  const auto held = mixer::lock();
  for (const auto& track : tracks)
    if (track) stop(*track);
}

bool stream_is_active(Stream stream) {
  return with(stream, [](Track& track) { return track.playing; });
}
double stream_length(Stream stream) {
  return with(stream, [](Track& track) { return track.length / track.rate; });
}
double stream_position(Stream stream) {
  return with(stream, [](Track& track) { return track.now() / track.rate; });
}
void stream_set_position(Stream stream, double seconds) {
  with(stream, [&](Track& track) { track.move_to(seconds * track.rate); });
}
void stream_set_loop(Stream stream, double start, double end) {
  with(stream, [&](Track& track) { set_loop(track, start * track.rate, end * track.rate); });
}
void stream_remove_loop(Stream stream) {
  with(stream, [](Track& track) { set_loop(track, 0, track.length); });
}

void stream_set_volume(Stream stream, double volume) {
  with(stream, [&](Track& track) { track.volume.set(volume); });
}
double stream_volume(Stream stream) {
  return with(stream, [](Track& track) { return track.volume.value(); });
}
// The slide moves only in advance_streams, so it stands still while the stream is paused.
void stream_slide_volume(Stream stream, double volume, double milliseconds) {
  with(stream, [&](Track& track) { track.volume.go(volume, milliseconds); });
}
void streams_set_volume(double volume) {
  const auto held = mixer::lock();
  all_volume = volume;
}
double streams_volume() { return all_volume; }

void stream_set_pan(Stream stream, double pan) {
  with(stream, [&](Track& track) { track.pan = std::clamp(pan, -1.0, 1.0); });
}
double stream_pan(Stream stream) {
  return with(stream, [](Track& track) { return track.pan; });
}
void stream_set_speed(Stream stream, double factor) {
  with(stream, [&](Track& track) { track.playback.speed = std::clamp(factor, 0.1, 10.0); });
}
double stream_speed(Stream stream) {
  return with(stream, [](Track& track) { return track.playback.speed; });
}
void stream_set_tempo(Stream stream, double factor) {
  with(stream, [&](Track& track) { track.playback.tempo = std::clamp(factor, 0.1, 10.0); });
}
double stream_tempo(Stream stream) {
  return with(stream, [](Track& track) { return track.playback.tempo; });
}
void stream_set_pitch(Stream stream, double semitones) {
  with(stream, [&](Track& track) { track.playback.semitones = std::clamp(semitones, -12.0, 12.0); });
}
double stream_pitch(Stream stream) {
  return with(stream, [](Track& track) { return track.playback.semitones; });
}

std::vector<float> stream_wave(Stream stream, int samples) {
  std::vector<float> stereo = with(stream, [&](Track& track) {
    return track.playing && track.deck ? track.deck->heard(samples) : std::vector<float>();
  });
  // Silent or unknown streams give an empty vector, which is filled with zeros here.
  stereo.resize(size_t(2 * samples));
  return stereo;
}

Levels stream_levels(Stream stream) {
  // The peak of the last thirtieth of a second; the volume isn't in it, as the source applies that
  // later.
  const std::vector<float> wave = stream_wave(stream, mixer::rate / 30);
  Levels levels;
  for (size_t i = 0; i < wave.size(); i += 2) {
    levels.left = std::max<double>(levels.left, std::abs(wave[i]));
    levels.right = std::max<double>(levels.right, std::abs(wave[i + 1]));
  }
  return {std::min(levels.left, 1.0), std::min(levels.right, 1.0)};
}

std::vector<float> stream_spectrum(Stream stream, int bands) {
  // 4096 samples fit into the 8192 a deck remembers, with room for those still ahead.
  return spectrum(stream_wave(stream, 4096), mixer::rate, bands);
}
