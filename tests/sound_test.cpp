/*
 * Plays sounds and music written for the test and checks positions, loudness and the recorded
 * samples. The fixture makes a folder with its own wav files, starts the audio on it and moves
 * time on only through run, in frames of fixed length. Expected positions therefore follow from
 * counting frames, and a recording can be compared with the file sample by sample.
 */
#include <gtest/gtest.h>
#include <sndfile.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>

#include "assets.h"
#include "runtime/mixer.h"
#include "runtime/sound.h"

namespace {

constexpr int rate = 44100;
// Thirty frames make one second, and each covers 44100 / 30 = 1470 whole samples.
constexpr double frame = 1.0 / 30;

// Sounds and music made for the test, played by frames.
class Audio : public testing::Test {
 protected:
  void SetUp() override {
    std::filesystem::create_directories(folder + "/sounds");
    audio::start(folder, true);
  }
  // The audio stops before the folder with its files goes away.
  void TearDown() override {
    audio::stop();
    std::filesystem::remove_all(folder);
  }

  // Every sample tells its own place, so that a recording shows where it came from.
  static float sample(int64_t place) { return float(place % 32000) / 100000; }
  // Writes both channels alike, each sample holding its place divided by 100000: place 250 is
  // 0.0025. The values begin again after 32000 samples, and the largest is just below 0.32.
  void write(const std::string& name, double seconds) {
    SF_INFO info{};
    info.samplerate = rate;
    info.channels = 2;
    info.format = SF_FORMAT_WAV | (name.starts_with("sounds/") ? SF_FORMAT_PCM_16 : SF_FORMAT_FLOAT);  // as the game's
    SNDFILE* file = sf_open((folder + "/" + name).c_str(), SFM_WRITE, &info);
    std::vector<float> samples;
    for (int64_t i = 0; i < std::llround(seconds * rate); ++i) samples.insert(samples.end(), 2, sample(i));
    sf_writef_float(file, samples.data(), sf_count_t(samples.size() / 2));
    sf_close(file);
  }
  Stream music(double seconds, bool loop) {
    write("music.wav", seconds);
    return stream_open(folder + "/music.wav", loop);
  }
  static void run(int frames) {
    while (frames-- > 0) audio::frame(frame);
  }

  const std::string folder = testing::TempDir() + "vantro_sound" + std::to_string(getpid());  // tests run side by side
};

TEST_F(Audio, StreamKeepsItsPositionToTheSample) {
  const Stream tune = music(4, false);
  EXPECT_EQ(tune, first_stream);
  EXPECT_FALSE(stream_is_active(tune));

  stream_set_position(tune, 1);
  stream_resume(tune);  // starts one that never played
  // One second from the position set before, and one from 30 frames, make 2.
  run(30);
  EXPECT_NEAR(stream_position(tune), 2, 1e-4);

  stream_pause(tune);
  // Time that passes during a pause does not count: the three frames after it lead from 2 to 2.1.
  run(5);
  EXPECT_FALSE(stream_is_active(tune));
  EXPECT_NEAR(stream_position(tune), 2, 1e-4);
  stream_resume(tune);
  run(3);
  EXPECT_NEAR(stream_position(tune), 2.1, 1e-4);

  // Playing starts from the beginning, where resuming went on from the place of the pause.
  stream_play(tune);
  EXPECT_EQ(stream_position(tune), 0);
  // 150 frames are 5 seconds, more than the 4 of the tune. Having run out, it stays at its full
  // length until it is stopped, which puts it back to 0.
  run(150);
  EXPECT_FALSE(stream_is_active(tune));
  EXPECT_EQ(stream_position(tune), stream_length(tune));
  stream_stop(tune);
  EXPECT_EQ(stream_position(tune), 0);
}

TEST_F(Audio, LoopSectionJoinsWithoutAGap) {
  const Stream tune = music(3, true);
  stream_set_loop(tune, 0.5, 1.25);
  stream_play(tune);
  audio::record(true);
  run(90);
  EXPECT_NEAR(stream_position(tune), 0.75, 1e-4);  // 3 s are 1.25, 0.75, 0.75 and 0.25 of the fourth pass

  const std::vector<float> heard = audio::take_recording();
  ASSERT_EQ(heard.size(), size_t(2 * 3 * rate));
  const auto first = std::ranges::find_if(heard, [](float sample) { return sample > 0; });
  // Sample 0 of the file is itself 0, so the first value above zero is sample 1; hence the 1 taken
  // off. The division by 2 turns interleaved values into samples.
  const int64_t delay = (first - heard.begin()) / 2 - 1;  // of the limiter, which looks ahead
  EXPECT_LT(delay, rate / 300);
  const int64_t start = rate / 2, end = rate * 5 / 4;
  // The last samples are still held back by the delay when the recording ends, so they are not
  // compared.
  for (int64_t i = 0; i < 3 * rate - delay; ++i) {
    // Up to the end of the section the place is the time itself; after that it runs round between
    // start and end. Sample 55125 is the first to jump back, to 22050.
    const int64_t place = i < end ? i : start + (i - end) % (end - start);
    ASSERT_NEAR(heard[size_t(2 * (i + delay))], mixer::headroom * sample(place), 1e-6) << "at sample " << i;
  }
}

TEST_F(Audio, PitchLeavesTheTempoAlone) {
  const Stream tune = music(3, true);
  stream_play(tune);
  run(10);
  // 40 is more than the pitch may be and is cut to 12. The ten frames before and the twenty after
  // still make exactly one second.
  stream_set_pitch(tune, 40);
  EXPECT_EQ(stream_pitch(tune), 12);
  run(20);
  EXPECT_NEAR(stream_position(tune), 1, 1e-4);
}

TEST_F(Audio, WhatCannotPlayIsHarmless) {
  std::ofstream(folder + "/damaged.mp3") << "no music at all";
  std::ofstream(folder + "/sounds/sndShot.wav") << "RIFF";
  // A file that is no music, one that does not exist, and three numbers that no stream_open gave:
  // all take every call and answer with silence, zero length and a spectrum of as many zeros as
  // were asked for.
  for (const Stream none : {stream_open(folder + "/damaged.mp3", true), stream_open(folder + "/missing.mp3", true),
                            Stream(-4), Stream(0), Stream(100001)}) {
    stream_play(none);
    stream_set_position(none, 3);
    stream_set_loop(none, 1, 2);
    run(1);
    EXPECT_FALSE(stream_is_active(none));
    EXPECT_EQ(stream_length(none), 0);
    EXPECT_EQ(stream_position(none), 0);
    EXPECT_EQ(stream_levels(none).left, 0);
    EXPECT_EQ(stream_spectrum(none, 110), std::vector<float>(110));
  }
  EXPECT_EQ(sound_play(sndShot), 0);
}

TEST_F(Audio, EffectsPlayBesideThemselvesAndEnd) {
  write("sounds/sndShot.wav", 0.5);
  const Playing once = sound_play(sndShot);
  const Playing slow = sound_play(sndShot, {.pitch = 0.5});
  const Playing loop = sound_play(sndShot, {.loop = true});
  sound_fade(loop, 0, 1000);
  // Twelve frames are 0.4 s. At half the pitch only 0.2 s of the sound has passed, and a fade to 0
  // over 1000 ms has come down from 1 to 0.6.
  run(12);
  EXPECT_NEAR(sound_position(once), 0.4, 1e-3);
  EXPECT_NEAR(sound_position(slow), 0.2, 1e-3);
  EXPECT_NEAR(sound_gain(loop), 0.6, 1e-3);
  sound_pause(slow);
  // Six more frames make 0.6 s, beyond the 0.5 s of the sound. The single one is over, the paused
  // one keeps its place and the loop goes on.
  run(6);
  EXPECT_FALSE(sound_is_playing(once));
  sound_set_pitch(once, 2);  // what is over hears nothing any more
  sound_resume(once);
  sound_stop(once);
  EXPECT_EQ(sound_position(once), 0);
  EXPECT_TRUE(sound_is_playing(slow));
  EXPECT_NEAR(sound_position(slow), 0.2, 1e-3);
  EXPECT_TRUE(sound_is_playing(loop));
  // Given the sound and not one playing of it, this ends the slow one and the loop together.
  sound_stop(sndShot);
  EXPECT_FALSE(sound_is_playing(sndShot));
}

TEST_F(Audio, TheLeastImportantFallsSilentWhenVoicesRunOut) {
  write("sounds/sndShot.wav", 1);
  // The loop below starts more until the first one loses its voice. The second, equally important
  // but younger, still has its own then, and so has the boss.
  const Playing boss = sound_play(sndShot, {.priority = 4}), first = sound_play(sndShot), second = sound_play(sndShot);
  while (sound_is_playing(first)) ASSERT_NE(sound_play(sndShot), 0);
  EXPECT_TRUE(sound_is_playing(second));
  EXPECT_TRUE(sound_is_playing(boss));
  // With the voices taken, a sound of priority -1 pushes nobody out and gets 0.
  EXPECT_EQ(sound_play(sndShot, {.priority = -1}), 0);
}

TEST_F(Audio, TheSameSoundManyTimesAtOnceIsNoBlast) {
  write("sounds/sndShot.wav", 1);
  // Returns the highest sample of the first five frames, and stops everything so that the next
  // measurement starts from silence.
  const auto loudest = [](int times) {
    audio::record(true);
    while (times-- > 0) sound_play(sndShot);
    run(5);
    sound_stop_all();
    return std::ranges::max(audio::take_recording());
  };
  const float one = loudest(1);
  // Silence would pass the next comparison, since three times nothing is nothing.
  EXPECT_GT(one, 0.01f);
  // Nine at once are three times as loud as one, the square root of their number, and not nine
  // times.
  EXPECT_NEAR(loudest(9), 3 * one, 0.01f);
}

TEST_F(Audio, ManyLoudSoundsDoNotClip) {
  write("sounds/sndShot.wav", 1);
  // Each reaches almost 0.32, so 40 simply added would come to about 12.8, far beyond full scale.
  for (int i = 0; i < 40; ++i) sound_play(sndShot, {.loop = true});
  audio::record(true);
  run(60);
  for (const float heard : audio::take_recording()) ASSERT_LT(std::abs(heard), mixer::headroom + 0.001f);
}

}  // namespace
