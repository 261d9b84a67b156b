#include "music_reader.h"

#include <SoundTouch.h>
#include <sndfile.h>

int64_t MusicReader::measure(const std::string& path, int& rate) {
  SF_INFO info{};
  SNDFILE* file = sf_open(path.c_str(), SFM_READ, &info);
  if (!file) return 0;
  sf_close(file);
  if (info.frames <= 0 || info.frames == SF_COUNT_MAX || info.samplerate <= 0) return 0;
  rate = info.samplerate;
  return info.frames;
}

MusicReader::MusicReader(const std::string& path, int64_t sample) {
  SF_INFO info{};
  file_ = sf_open(path.c_str(), SFM_READ, &info);  // if the file has gone since it was measured: silence
  channels_ = std::max(1, info.channels);
  seek(sample);
}

MusicReader::~MusicReader() {
  if (file_) sf_close(file_);
}

// An mp3 frame borrows data from those before it, so the samples right behind a jump come out wrong. Ten frames of
// run-up make them equal to those of a file decoded in one go.
void MusicReader::seek(int64_t sample) {
  constexpr int64_t run_up = 10 * 1152;
  next_ = std::max<int64_t>(0, sample - run_up);
  if (file_) sf_seek(file_, next_, SEEK_SET);
  std::vector<float> unheard(size_t(2 * (sample - next_)));
  decode(unheard.data(), int(sample - next_), {0, sample});
}

void MusicReader::decode(float* stereo, int samples, const Passage& passage) {
  std::vector<float> raw;
  while (samples > 0) {
    if (next_ >= passage.end && passage.repeats) seek(passage.start);
    const int part = next_ < passage.end ? int(std::min<int64_t>(samples, passage.end - next_)) : samples;
    raw.assign(size_t(part * channels_), 0.0f);  // a file that breaks off is silent up to its told length
    if (file_ && next_ < passage.end) sf_readf_float(file_, raw.data(), part);
    for (int i = 0; i < part; ++i) {
      *stereo++ = raw[size_t(i * channels_)];
      *stereo++ = raw[size_t(i * channels_ + (channels_ > 1))];
    }
    next_ += part;
    samples -= part;
  }
}

void MusicReader::read(float* stereo, int samples, const Passage& passage, const Playback& playback) {
  if (!stretcher_ && playback == Playback{}) return decode(stereo, samples, passage);
  if (!stretcher_) {
    stretcher_ = std::make_unique<soundtouch::SoundTouch>();
    stretcher_->setSampleRate(44100);
    stretcher_->setChannels(2);
  }
  if (playback != playback_) {
    playback_ = playback;
    stretcher_->setRate(playback.speed);
    stretcher_->setTempo(playback.tempo);
    stretcher_->setPitchSemiTones(playback.semitones);
  }
  while (int(stretcher_->numSamples()) < samples) {
    float more[2 * 512];
    decode(more, 512, passage);
    stretcher_->putSamples(more, 512);
  }
  stretcher_->receiveSamples(stereo, uint(samples));
}
