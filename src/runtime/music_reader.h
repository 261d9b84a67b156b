#pragma once
#include <cstdint>
#include <memory>
#include <string>

typedef struct sf_private_tag SNDFILE;
namespace soundtouch {
class SoundTouch;
}

// What of a music file is heard, in samples: from anywhere to `end`, then, when it repeats, from `start` to `end`.
struct Passage {
  int64_t start = 0, end = 0;
  bool repeats = false;
};

struct Playback {
  double speed = 1;  // tempo and pitch together
  double tempo = 1;
  double semitones = 0;  // pitch alone
  bool operator==(const Playback&) const = default;
  double samples_per_sample() const { return speed * tempo; }  // of the file, for each that is heard
};

// Decodes a music file as one endless stereo stream, joined without a gap where it repeats.
class MusicReader {
 public:
  static int64_t measure(const std::string& path, int& rate);  // samples; 0: no music can be read from it

  MusicReader(const std::string& path, int64_t sample);
  ~MusicReader();
  void read(float* stereo, int samples, const Passage& passage, const Playback& playback);

 private:
  void seek(int64_t sample);
  void decode(float* stereo, int samples, const Passage& passage);

  SNDFILE* file_;
  int channels_ = 2;
  int64_t next_ = 0;
  std::unique_ptr<soundtouch::SoundTouch> stretcher_;  // from the first change of speed or pitch on
  Playback playback_;
};
