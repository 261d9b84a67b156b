/*
 * Tests the baking of ABC scores into sound files. A test writes a small score with its %%vantro
 * order, has it baked, reads the samples back and compares how loud chosen stretches are. Since
 * the time of each bell is known from the score, loudness alone shows whether echoes, fades, loops
 * and includes lie where they should.
 */
#include "music.h"

#include <algorithm>
#include <fstream>
#include <numeric>
#include <sndfile.hh>
#include <vector>

#include "../temporary_folder.h"

namespace {

// Three beats of rest and a bell: 2 seconds with a long echo.
constexpr const char* bell = "M:4/4\nL:1/4\nQ:1/4=120\nK:C\nV:1\n%%MIDI program 14\nz3 G |\n";

class Music : public InTemporaryFolder {
 protected:
  // The order stands in the head of the score, before the notes. The stream is a temporary and
  // closes at the end of the statement, so the score is complete on disk when baking begins.
  static void write(const std::string& name, const std::string& order, const std::string& notes = bell) {
    std::ofstream(name + ".abc") << "X:1\nT:" << name << '\n' << order << '\n' << notes;
  }
  // Counts on two channels: readf counts frames, and each frame fills two floats.
  static std::vector<float> play(const std::string& name, const std::string& kind = ".wav") {
    bake_music(name + ".abc", name + kind);
    SndfileHandle file(name + kind);
    std::vector<float> sound(static_cast<size_t>(file.frames() * 2));
    EXPECT_EQ(file.readf(sound.data(), file.frames()), file.frames());
    return sound;
  }
  // Samples of both channels alternate, so a time is rounded down to a whole frame before it is
  // doubled. `to` is exclusive and may be the very end of the sound, but not beyond it.
  static float loudest(const std::vector<float>& sound, double from, double to) {
    const auto at = [&](double seconds) { return sound.begin() + 2 * static_cast<std::ptrdiff_t>(seconds * 44100); };
    return std::accumulate(at(from), at(to), 0.0f, [](float a, float b) { return std::max(a, std::abs(b)); });
  }
};

TEST_F(Music, ATrackIsExactlyAsLongAsToldAndItsEndRingsOnIntoItsStart) {
  write("mscBell", "%%vantro seconds 2 rms -20");
  const std::vector<float> sound = play("mscBell", ".mp3");
  EXPECT_EQ(sound.size(), 2u * 2 * 44100);
  // At 120 beats a minute the bell comes after 1.5 s. The score rests during the first half
  // second, so what sounds there can only be the echo carried over from the end.
  EXPECT_GT(loudest(sound, 0, 0.5), 0.02f);
  EXPECT_LT(loudest(sound, 0, 2), 0.9f);
}

TEST_F(Music, ATrackThatPlaysOnceBeginsAndEndsInSilence) {
  write("sndBell", "%%vantro seconds 3 rms -20 fade 0.5");
  const std::vector<float> sound = play("sndBell");
  // The fade marks a track that plays once: no echo may come round to the start, and the last
  // hundredth of a second is nearly still.
  EXPECT_LT(loudest(sound, 0, 1.4), 0.001f);
  EXPECT_GT(loudest(sound, 1.5, 2), 0.1f);
  EXPECT_LT(loudest(sound, 2.99, 3), 0.01f);
}

TEST_F(Music, TheEndOfALoopSectionLeadsIntoItsBeginning) {
  // Bells at 1.5 s and 3.5 s, and a loop from 1 s to 4 s. The second bell still rings at the end,
  // while at 1 s nothing has been struck yet; without a lead into that silence the jump would
  // click.
  write("mscBells", "%%vantro seconds 4 rms -20 from 1", std::string(bell) + "z3 G |\n");
  const std::vector<float> sound = play("mscBells");
  EXPECT_GT(loudest(sound, 3.9, 3.97), 0.1f);   // the bell has just been struck
  EXPECT_LT(loudest(sound, 3.9995, 4), 0.02f);  // but at 1 s, where it goes on, all is still
}

TEST_F(Music, AScoreCanIncludeOthers) {
  write("mscBell", "%%vantro seconds 2 rms -20 fade 0.1");
  write("mscTwice", "%%vantro seconds 4 rms -20 fade 0.1", "%%vantro include mscBell\n%%vantro include mscBell\n");
  const std::vector<float> sound = play("mscTwice");
  EXPECT_GT(loudest(sound, 1.5, 2), 0.1f);
  // The second copy must begin after 2 s, which puts its bell at 3.5 s. Up to 3.4 s only the echo
  // of the first is left.
  EXPECT_GT(loudest(sound, 3.5, 4), 2 * loudest(sound, 3, 3.4));
}

TEST_F(Music, AWrongScoreIsToldByFileAndReason) {
  // Each case spoils one thing: the order in the first four, then an include without a file, then
  // a chord that is never closed.
  const struct {
    std::string order, notes, error;
  } cases[] = {
      {"", bell, "must tell seconds and rms"},
      {"%%vantro seconds 2 rms", bell, "\"rms\" needs a number"},
      {"%%vantro seconds 2 rms -20 form 1", bell, "what is \"form\""},
      {"%%vantro seconds 2 rms -20 from 3", bell, "repeats from outside"},
      {"%%vantro seconds 2 rms -20", "%%vantro include mscNone\n", "cannot be read"},
      {"%%vantro seconds 2 rms -20", std::string(bell) + "[CE |\n", "Error in line"},
  };
  for (const auto& [order, notes, error] : cases) {
    write("mscWrong", order, notes);
    try {
      bake_music("mscWrong.abc", "mscWrong.wav");
      ADD_FAILURE() << "no error, but expected: " << error;
    } catch (const std::runtime_error& told) {
      EXPECT_TRUE(std::string(told.what()).starts_with("mscWrong.abc: ")) << told.what();
      EXPECT_NE(std::string(told.what()).find(error), std::string::npos) << told.what();
    }
  }
}

}  // namespace
