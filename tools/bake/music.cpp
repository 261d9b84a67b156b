/*
 * Makes a sound file from a score in text form. read() puts the included scores in place,
 * read_plan() takes length, loudness and ending from the order lines, and play() has abc2midi and
 * the synthesizer turn the text into samples. Then end() cuts them to length, level() sets the
 * loudness and limits the peaks, and write() encodes them. Samples are interleaved all the way, so
 * a frame is two floats and lengths in floats are twice those in frames.
 */
#include "music.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <fstream>
#include <numeric>
#include <optional>
#include <sndfile.hh>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "process.h"
#include "synthesizer.h"
#include "text.h"

namespace fs = std::filesystem;

namespace {

constexpr int rate = 44100;
constexpr double ceiling = -3;  // decibels: the mp3 encoder adds up to two to peaks
constexpr const char* order = "%%vantro ";

struct Plan {
  double seconds = 0, rms = 0;
  std::optional<double> from, fade;
};

using Stereo = std::vector<float>;  // left and right in turn

size_t frames(double seconds) { return static_cast<size_t>(std::lround(seconds * rate)); }
float factor(double decibels) { return static_cast<float>(std::pow(10, decibels / 20)); }

// The words after "%%vantro ", or nothing.
std::istringstream order_in(const std::string& line) {
  // For other lines the stream is empty, so callers can read words from it without asking first.
  return std::istringstream(line.starts_with(order) ? line.substr(std::strlen(order)) : "");
}

// Recursion resolves includes, relative to the folder of the score that names them. An included
// score loses its X: and T: lines and its own plan, so that the whole stays one tune with the
// outer plan.
std::string read(const fs::path& abc, bool included) {
  std::ifstream file(abc);
  if (!file) throw std::runtime_error("cannot be read");
  std::string text;
  for (std::string line, word, name; std::getline(file, line);) {
    if (auto words = order_in(line); words >> word && word == "include" && words >> name)
      text += read(abc.parent_path() / (name + ".abc"), true);
    else if (!included || !(line.starts_with("X:") || line.starts_with("T:") || line.starts_with(order)))
      text += line + '\n';
  }
  return text;
}

Plan read_plan(const std::string& score) {
  Plan plan;
  std::istringstream lines(score);
  for (std::string line, word; std::getline(lines, line);) {
    std::istringstream words = order_in(line);
    for (double value; words >> word;) {
      if (!(words >> value)) throw std::runtime_error("\"" + word + "\" needs a number");
      if (word == "seconds") plan.seconds = value;
      else if (word == "rms") plan.rms = value;
      else if (word == "from") plan.from = value;
      else if (word == "fade") plan.fade = value;
      else throw std::runtime_error("what is \"" + word + "\" in its %%vantro line?");
    }
  }
  // The defaults of 0 fail these tests, so a value that was left out is caught as well.
  if (plan.seconds <= 0 || plan.rms >= 0) throw std::runtime_error("its %%vantro line must tell seconds and rms");
  // end() mixes in what lies just before `from`. With its usual blend of 0.02 s and the smallest
  // `from` of 0.1 s, that piece begins at 0.08 s.
  if (plan.from && (*plan.from < 0.1 || *plan.from >= plan.seconds))
    throw std::runtime_error("it repeats from outside");
  return plan;
}

Stereo play(const std::string& score, const fs::path& midi) {
  std::istringstream said(run({"abc2midi", "/dev/stdin", "-o", midi}, score));
  // Even a warning stops the baking, and its line becomes the reason that is told.
  for (std::string line; std::getline(said, line);)
    if (line.starts_with("Error") || line.starts_with("Warning")) throw std::runtime_error(line);
  return synthesize(read_text(midi), {"chorus.active=0", "reverb.room-size=0.5", "reverb.level=0.6"});
}

// Cuts the sound to its length, so that what follows its end in the game sounds as if the band had gone on.
void end(Stereo& sound, const Plan& plan) {
  const size_t length = 2 * frames(plan.seconds);
  // The tail has to be copied before resize() cuts it off. A sound that is too short has an empty
  // tail and is filled up with silence.
  Stereo tail(sound.begin() + static_cast<std::ptrdiff_t>(std::min(length, sound.size())), sound.end());
  sound.resize(length);
  if (!plan.from && !plan.fade) {
    tail.resize(std::min(tail.size(), length));
    // With a length of 86.4 s and 90 s of sound, the last 3.6 s are added onto the first 3.6 s.
    std::transform(tail.begin(), tail.end(), sound.begin(), sound.begin(), std::plus());
    return;
  }
  // Into silence, or into what comes before the place from which it repeats.
  const size_t blend = 2 * frames(plan.fade.value_or(0.02)), before = 2 * frames(plan.from.value_or(0)) - blend;
  for (size_t i = 0; i < blend && i < length; ++i) {
    // Halving `i` gives both channels of a frame the same weight.
    const float in = static_cast<float>(i / 2) / static_cast<float>(blend / 2);
    float& sample = sound[length - blend + i];
    sample = (1 - in) * sample + (plan.from ? in * sound[before + i] : 0);
  }
}

// Turns down what would be too loud, for some milliseconds around it; nobody hears that.
void limit(Stereo& sound) {
  // The reach is 132 frames to either side. Indexes wrap around the ends, since the end may be
  // followed by the start; adding `count` first keeps the unsigned ones from going below zero.
  const size_t count = sound.size() / 2, reach = frames(0.003);
  std::vector<float> gains(count, 1);
  for (size_t i = 0; i < count; ++i)
    if (const float peak = std::max(std::abs(sound[2 * i]), std::abs(sound[2 * i + 1])); peak > factor(ceiling))
      for (size_t j = i + count - reach; j <= i + count + reach; ++j)
        gains[j % count] = std::min(gains[j % count], factor(ceiling) / peak);
  // A mean over the same reach turns steps into slopes and never rises above the gain that a peak needs.
  double sum = 0;
  for (size_t j = count - reach; j <= count + reach; ++j) sum += gains[j % count];
  for (size_t i = 0; i < count; ++i) {
    const float gain = static_cast<float>(sum / static_cast<double>(2 * reach + 1));
    sound[2 * i] *= gain;
    sound[2 * i + 1] *= gain;
    // Moves the window of 265 gains on by one frame: the next one enters, the oldest leaves.
    sum += gains[(i + reach + 1) % count] - gains[(i + count - reach) % count];
  }
}

void level(Stereo& sound, double rms) {
  const double power = std::inner_product(sound.begin(), sound.end(), sound.begin(), 0.0);
  if (power == 0) throw std::runtime_error("nothing can be heard");
  // A plan of -21 means an rms of about 0.089 of full scale; a sound that has 0.0445 is doubled.
  const float gain = factor(rms) / static_cast<float>(std::sqrt(power / static_cast<double>(sound.size())));
  for (float& sample : sound) sample *= gain;
  // Has to follow the gain, which may lift peaks above the ceiling. Turning them down leaves the
  // loudness slightly under the plan.
  limit(sound);
}

void write(const Stereo& sound, const fs::path& out) {
  const bool mp3 = out.extension() == ".mp3";
  SndfileHandle file(out, SFM_WRITE, mp3 ? SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III : SF_FORMAT_WAV | SF_FORMAT_PCM_16,
                     2, rate);
  if (mp3) {
    double compression = 0.5;
    int mode = SF_BITRATE_MODE_VARIABLE;
    // libsndfile wants both settings before the first samples are written.
    file.command(SFC_SET_COMPRESSION_LEVEL, &compression, sizeof compression);
    file.command(SFC_SET_BITRATE_MODE, &mode, sizeof mode);
  }
  const auto count = static_cast<sf_count_t>(sound.size() / 2);
  if (!file || file.writef(sound.data(), count) != count)
    throw std::runtime_error("cannot write " + out.string() + ": " + file.strError());
}

}  // namespace

std::string read_score(const fs::path& abc) try { return read(abc, false); } catch (const std::exception& error) {
  throw std::runtime_error(abc.string() + ": " + error.what());
}

void bake_music(const fs::path& abc, const fs::path& out) {
  // Stands outside the try block because its errors name the score already.
  const std::string score = read_score(abc);
  const fs::path midi = out.string() + ".mid";
  try {
    const Plan plan = read_plan(score);
    Stereo sound = play(score, midi);
    fs::remove(midi);
    // The ending comes before the loudness, so that what is mixed in is measured and limited too.
    end(sound, plan);
    level(sound, plan.rms);
    write(sound, out);
  } catch (const std::exception& error) {
    fs::remove(midi);
    throw std::runtime_error(abc.string() + ": " + error.what());
  }
}
