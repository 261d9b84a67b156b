#include "sounds.h"

#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <fstream>
#include <map>
#include <numbers>
#include <random>
#include <set>
#include <sstream>
#include <stdexcept>

#include "process.h"

namespace {

using Words = std::vector<std::string>;
using Samples = std::vector<float>;

constexpr double rate = 44100;
constexpr double usual_peak = -3;  // decibels, where a recipe tells none
const char* const sound_font = "/usr/share/sounds/sf2/FluidR3_GM.sf2";

// Numbers of the General MIDI standard.
const std::map<std::string, int> instruments = {
    {"celesta", 8},    {"glockenspiel", 9}, {"musicbox", 10},   {"vibraphone", 11}, {"marimba", 12},
    {"xylophone", 13}, {"bells", 14},       {"accordion", 21},  {"bass", 32},       {"fiddle", 40},
    {"tremolo", 44},   {"pizzicato", 45},   {"harp", 46},       {"timpani", 47},    {"strings", 48},
    {"choir", 52},     {"orchestra", 55},   {"trumpet", 56},    {"trombone", 57},   {"tuba", 58},
    {"horn", 60},      {"brass", 61},       {"flute", 73},      {"koto", 107},      {"taiko", 116}};
const std::map<std::string, int> drums = {{"bassdrum", 35},  {"snare", 38},     {"tom", 45},  {"crash", 49},
                                          {"gong", 52},      {"splash", 55},    {"cowbell", 56},
                                          {"woodblock", 76}, {"triangle", 81}};

size_t frames(double seconds) { return static_cast<size_t>(std::lround(std::max(seconds, 0.0) * rate)); }
double factor(double decibels) { return std::pow(10, decibels / 20); }

float peak(const Samples& sound) {
  float highest = 0;
  for (const float sample : sound) highest = std::max(highest, std::abs(sample));
  return highest;
}

void level(Samples& sound, double decibels) {
  const float highest = peak(sound);
  if (highest < 1e-6f) throw std::runtime_error("nothing can be heard");
  const float gain = static_cast<float>(factor(decibels)) / highest;
  for (float& sample : sound) sample *= gain;
}

void trim_silence(Samples& sound) {
  const float limit = peak(sound) / 300;
  const auto heard = [&](float sample) { return std::abs(sample) > limit; };
  sound.erase(std::find_if(sound.rbegin(), sound.rend(), heard).base(), sound.end());
  sound.erase(sound.begin(), std::find_if(sound.begin(), sound.end(), heard));
}

double between(const Samples& sound, double position) {
  const size_t left = static_cast<size_t>(position);
  const double part = position - static_cast<double>(left);
  return (1 - part) * sound[left] + part * sound[left + 1];
}

void fade_in(Samples& sound, size_t length) {
  length = std::min(length, sound.size());
  for (size_t i = 0; i < length; ++i) sound[i] *= static_cast<float>(i) / static_cast<float>(length);
}

void fade_out(Samples& sound, size_t length) {
  std::reverse(sound.begin(), sound.end());
  fade_in(sound, length);
  std::reverse(sound.begin(), sound.end());
}

// Takes out what is too low to hear: it would only waste loudness.
void remove_offset(Samples& sound) {
  float before = 0, value = 0;
  for (float& sample : sound) {
    value = 0.997f * value + sample - before;
    before = sample;
    sample = value;
  }
}

// Blends what sounds after the end into the start. Two equal waves need less gain there than two different noises.
void join_ends(Samples& sound, size_t length) {
  const size_t overlap = sound.size() - length;
  double like = 0, power = 1e-9;
  for (size_t i = 0; i < overlap; ++i) {
    const double start = sound[i], beyond = sound[length + i];
    like += start * beyond;
    power += (start * start + beyond * beyond) / 2;
  }
  like = std::clamp(like / power, 0.0, 1.0);
  for (size_t i = 0; i < overlap; ++i) {
    const double in = static_cast<double>(i) / static_cast<double>(overlap), out = 1 - in;
    const double gain = 1 / std::sqrt(in * in + out * out + 2 * in * out * like);
    sound[i] = static_cast<float>(gain * (in * sound[i] + out * sound[length + i]));
  }
  sound.resize(length);
}

Samples sox(const Words& input, const Words& effects, const Samples& sound = {}) {
  static const Words raw = {"-t", "raw", "-e", "floating-point", "-b", "32", "-r", "44100", "-c", "1"};
  Words command = {"sox", "-R", "-V1"};  // -R: the same noise in every run
  const Words& from = input.empty() ? raw : input;
  command.insert(command.end(), from.begin(), from.end());
  if (input.empty()) command.push_back("-");
  command.insert(command.end(), raw.begin(), raw.end());
  command.push_back("-");
  command.insert(command.end(), effects.begin(), effects.end());
  const std::string bytes = run(command, {reinterpret_cast<const char*>(sound.data()), sound.size() * sizeof(float)});
  Samples result(bytes.size() / sizeof(float));
  std::memcpy(result.data(), bytes.data(), result.size() * sizeof(float));
  return result;
}

// "C4" is the middle C, number 60.
int note_number(const std::string& note) {
  const size_t letter = std::string("C D EF G A B").find(note[0]);
  const bool sharp = note.size() == 3 && note[1] == '#';
  if (letter == std::string::npos || note.size() != (sharp ? 3u : 2u) || !std::isdigit(note.back()))
    throw std::runtime_error("\"" + note + "\" is no note such as C4 or F#3");
  return 12 * (note.back() - '0' + 1) + static_cast<int>(letter) + sharp;
}

std::string midi_file(int program, const std::vector<int>& notes, double seconds) {
  const char channel = program < 0 ? 9 : 0;  // the tenth one plays drums
  std::string track;
  const auto event = [&](std::initializer_list<int> bytes) { track.append(bytes.begin(), bytes.end()); };
  if (program >= 0) event({0, 0xC0 | channel, program});
  for (const int note : notes) event({0, 0x90 | channel, note, 110});
  const int ticks = std::clamp(static_cast<int>(seconds * 960), 1, 0x3fff);  // 480 a beat, two beats a second
  event({0x80 | ticks >> 7, ticks & 0x7f, 0x80 | channel, notes[0], 0});
  for (size_t i = 1; i < notes.size(); ++i) event({0, 0x80 | channel, notes[i], 0});
  event({0, 0xFF, 0x2F, 0});
  const std::string head("MThd\0\0\0\6\0\0\0\1\1\xE0MTrk\0\0", 20);
  return head + static_cast<char>(track.size() >> 8) + static_cast<char>(track.size()) + track;
}

// Texts in quotation marks and parentheses are words of their own.
Words split(const std::string& text) {
  Words words;
  for (size_t at = 0; (at = text.find_first_not_of(' ', at)) != std::string::npos;) {
    size_t end = at + 1;
    if (text[at] == '"') {
      end = text.find('"', end) + 1;
      if (end == 0) throw std::runtime_error("a quotation mark is missing");
    } else if (text[at] != '(' && text[at] != ')') {
      end = std::min(text.find_first_of(" ()\"", at), text.size());
    }
    words.push_back(text.substr(at, end - at));
    at = end;
  }
  return words;
}

const std::set<std::string> own_effects = {"decay", "fit", "scatter", "wobble"};

bool is_level(const std::string& word) { return word.size() > 2 && word.ends_with("dB"); }

// Reads a recipe from left to right; every word makes or changes the samples of the layer it stands in.
class Recipe {
 public:
  // Chance depends on the name: a sound `like` another one has the same bones, but they fall in their own way.
  explicit Recipe(const SoundRecipe& sound) : words(split(sound.recipe)), steady(sound.loop) {
    words.push_back("");  // the end
    std::seed_seq seed(sound.name.begin(), sound.name.end());
    dice.seed(seed);
    loudness = level_or(usual_peak);
  }

  Samples make(double seconds) {
    Samples sound = mix(seconds);
    if (!next().empty()) throw std::runtime_error("unexpected \"" + next() + "\"");
    return sound;
  }

  double loudness;  // decibels of the highest peak

 private:
  const std::string& next() const { return words[at]; }
  bool take(const char* word) { return next() == word && ++at; }
  bool layer_ends() const { return next().empty() || next() == "+" || next() == ")"; }
  bool is_number() const { return !next().empty() && next().find_first_not_of("0123456789.", next()[0] == '-') == std::string::npos; }
  double number(const char* what) {
    if (!is_number()) throw std::runtime_error(std::string(what) + " needs a number, not \"" + next() + "\"");
    return std::stod(words[at++]);
  }
  double level_or(double usual) {
    return is_level(next()) ? std::stod(words[at++]) : usual;
  }
  double chance(double low, double high) { return low + (high - low) * dice() / 4294967296.0; }

  Samples mix(double seconds) {
    Samples all;
    do {
      const double delay = take("at") ? number("at") : 0;
      const double loudness = level_or(0);
      Samples part = layer(seconds - delay);
      level(part, loudness);
      const size_t start = frames(delay);
      all.resize(std::max(all.size(), start + part.size()));
      std::transform(part.begin(), part.end(), all.begin() + start, all.begin() + start, std::plus{});
    } while (take("+"));
    return all;
  }

  Samples layer(double seconds) {
    Samples sound = source(seconds);
    while (!layer_ends()) {
      level(sound, -9);  // leaves room for effects that make it louder
      if (take("decay")) {
        decay(sound, number("decay"));
      } else if (take("fit")) {
        const double length = is_number() ? number("fit") : seconds;
        const double tempo = static_cast<double>(sound.size()) / rate / length;
        sound = sox({}, {"tempo", "-s", std::to_string(tempo)}, sound);
      } else if (take("wobble")) {
        const double times = number("wobble");
        sound = wobble(sound, times, number("wobble"));
      } else if (take("scatter")) {
        const int count = static_cast<int>(number("scatter"));
        sound = scatter(sound, count, is_number() ? number("scatter") : seconds - static_cast<double>(sound.size()) / rate);
      } else {
        Words effects;
        do {
          if (next() == "reverb") effects.insert(effects.end(), {"pad", "0", "2"});  // room for it to die away
          effects.push_back(words[at++]);
        } while (!layer_ends() && !own_effects.contains(next()));
        sound = sox({}, effects, sound);
      }
    }
    return sound;
  }

  Samples source(double seconds) {
    if (take("(")) {
      Samples sound = mix(is_number() ? number("(") : seconds);
      if (!take(")")) throw std::runtime_error("a \")\" is missing");
      return sound;
    }
    if (take("synth")) return synth(seconds);
    if (take("ring")) return ring();
    if (take("play")) return play(seconds);
    if (take("say")) return say();
    throw std::runtime_error("\"" + next() + "\" makes no sound; synth, ring, play, say, like and ( do");
  }

  Samples synth(double seconds) {
    static const std::set<std::string> own = {"sine",  "square",     "triangle", "sawtooth", "trapezium", "exp",
                                              "noise", "whitenoise", "pinknoise", "brownnoise", "pluck"};
    Words tones = {"synth", is_number() ? words[at++] : std::to_string(seconds)};
    if (!own.contains(next())) throw std::runtime_error("synth knows no \"" + next() + "\"");
    while (own.contains(next()) || (!next().empty() && !std::islower(next()[0]) && !layer_ends()))
      tones.push_back(words[at++]);
    return sox({"-n", "-r", "44100", "-c", "1"}, tones);
  }

  // A struck body: every number is the pitch of one of its tones, and higher ones die away earlier.
  Samples ring() {
    const double seconds = number("ring");
    Samples sound(frames(seconds * 1.2));
    const double lowest = std::stod(next());
    for (int tone = 0; is_number(); ++tone) {
      const double pitch = number("ring"), fall = 6.9 / seconds * std::pow(pitch / lowest, 0.6);
      for (size_t i = 0; i < sound.size(); ++i) {
        const double time = static_cast<double>(i) / rate;
        sound[i] += static_cast<float>(std::sin(2 * std::numbers::pi * pitch * time) * std::exp(-fall * time) /
                                       (1 + 0.4 * tone));
      }
    }
    return sound;
  }

  Samples play(double seconds) {
    const std::string name = words[at++];
    int program = -1;
    std::vector<int> notes;
    if (const auto drum = drums.find(name); drum != drums.end()) {
      notes = {drum->second};
    } else if (const auto instrument = instruments.find(name); instrument != instruments.end()) {
      program = instrument->second;
      while (!layer_ends() && std::isupper(next()[0])) notes.push_back(note_number(words[at++]));
      if (notes.empty()) throw std::runtime_error("which note shall the " + name + " play?");
    } else {
      throw std::runtime_error("nobody here plays \"" + name + "\"");
    }
    const std::string bytes = run({"fluidsynth", "-ni", "-q", "-g", "0.5", "-r", "44100", "-O", "float", "-T", "raw",
                                   "-o", "synth.dynamic-sample-loading=1", "-o", "synth.reverb.active=0", "-o",
                                   "synth.chorus.active=0", "-F", "/dev/stdout", sound_font, "/dev/stdin"},
                                  midi_file(program, notes, seconds));
    Samples sound(bytes.size() / sizeof(float) / 2);
    for (size_t i = 0; i < sound.size(); ++i) {
      float sides[2];
      std::memcpy(sides, bytes.data() + i * sizeof sides, sizeof sides);
      sound[i] = sides[0] + sides[1];
    }
    trim_silence(sound);
    return sound;
  }

  Samples say() {
    Words command = {"espeak-ng", "--stdout"};
    while (!layer_ends() && next()[0] != '"') command.push_back(words[at++]);
    if (layer_ends()) throw std::runtime_error("say needs its text in quotation marks");
    const std::string& text = words[at++];
    command.push_back(text.substr(1, text.size() - 2));
    const std::string wave = run(command);
    // After a head of 44 bytes come 16 bits at half our rate. sox would wait for the length that the head promises.
    Samples spoken((std::max<size_t>(wave.size(), 44) - 44) / 2);
    for (size_t i = 0; i < spoken.size(); ++i) {
      int16_t sample;
      std::memcpy(&sample, wave.data() + 44 + 2 * i, 2);
      spoken[i] = static_cast<float>(sample) / 32768;
    }
    trim_silence(spoken);
    return sox({}, {"speed", "0.5"}, spoken);
  }

  static void decay(Samples& sound, double seconds) {
    sound.resize(std::min(sound.size(), frames(seconds)));
    for (size_t i = 0; i < sound.size(); ++i)
      sound[i] *= static_cast<float>(std::exp(-6.9 * static_cast<double>(i) / rate / seconds));
    fade_out(sound, 100);
  }

  static Samples wobble(const Samples& sound, double times, double cents) {
    Samples result;
    for (double at = 0; at < static_cast<double>(sound.size() - 1);) {
      const double swing = std::sin(2 * std::numbers::pi * times * static_cast<double>(result.size()) / rate);
      result.push_back(static_cast<float>(between(sound, at)));
      at += std::exp2(swing * cents / 1200);
    }
    return result;
  }

  // Many pieces of the same kind, none quite like the other: gravel, bones, splinters, sparks.
  Samples scatter(const Samples& piece, int count, double seconds) {
    Samples all;
    for (int i = 0; i < count; ++i) {
      const double when = i == 0 ? 0 : (i + chance(-0.45, 0.45)) / count;
      const double speed = chance(0.75, 1.35), loudness = factor(chance(-9, 0) - (steady ? 0 : 8 * when));
      const size_t start = frames(when * seconds);
      const size_t length = static_cast<size_t>(static_cast<double>(piece.size() - 1) / speed);
      all.resize(std::max(all.size(), start + length));
      for (size_t j = 0; j < length; ++j)
        all[start + j] += static_cast<float>(loudness * between(piece, static_cast<double>(j) * speed));
    }
    return all;
  }

  Words words;
  size_t at = 0;
  bool steady;  // a loop must not grow softer towards its end
  std::mt19937 dice;
};

void write(const std::filesystem::path& out, const Samples& sound) {
  SF_INFO info{};
  info.samplerate = static_cast<int>(rate);
  info.channels = 1;
  info.format = SF_FORMAT_WAV | SF_FORMAT_PCM_16;
  SNDFILE* file = sf_open(out.c_str(), SFM_WRITE, &info);
  const auto size = static_cast<sf_count_t>(sound.size());
  if (!file || sf_write_float(file, sound.data(), size) != size || sf_close(file) != 0)
    throw std::runtime_error("cannot write " + out.string() + ": " + sf_strerror(nullptr));
}

std::runtime_error complaint(const SoundRecipe& sound, const std::exception& reason) {
  return std::runtime_error("sounds.txt:" + std::to_string(sound.line) + ": " + sound.name + ": " + reason.what());
}

}  // namespace

std::vector<SoundRecipe> read_sound_recipes(const std::filesystem::path& file) {
  std::ifstream in(file);
  if (!in) throw std::runtime_error("cannot read " + file.string());
  std::vector<SoundRecipe> sounds;
  std::map<std::string, SoundRecipe> known;  // also the parts that are no sounds themselves
  SoundRecipe sound;
  for (std::string text; std::getline(in, text);) {
    ++sound.line;
    const size_t start = text.find_first_not_of(' ');
    if (start == std::string::npos || text[start] == '#') continue;
    sound.name = text.substr(start, text.find(' ', start) - start);
    try {
      Words words = split(text);
      const size_t first = words.size() > 2 && words[2] == "loop" ? 3 : 2;
      if (words.size() <= first) throw std::runtime_error("a name, its length in seconds and a recipe belong here");
      sound.seconds = std::atof(words[1].c_str());
      sound.loop = first == 3;
      if (!(sound.seconds > 0 && sound.seconds <= 60)) throw std::runtime_error("\"" + words[1] + "\" is no length");
      sound.recipe.clear();
      for (size_t i = first; i < words.size(); ++i) {
        std::string word = words[i];
        if (word == "like") {
          const auto other = known.find(i + 1 < words.size() ? words[++i] : "");
          if (other == known.end()) throw std::runtime_error("no sound above is called \"" + words[i] + "\"");
          std::string recipe = other->second.recipe;
          if (recipe == "score") throw std::runtime_error(words[i] + " is a tune");
          if (const std::string level = recipe.substr(0, recipe.find(' ')); is_level(level)) {
            recipe.erase(0, level.size() + 1);
            if (sound.recipe.empty()) sound.recipe = level + ' ';
          }
          word = "( " + std::to_string(other->second.seconds) + ' ' + recipe + " )";
        }
        sound.recipe += (i > first && !sound.recipe.ends_with(' ') ? " " : "") + word;
      }
      if (!known.emplace(sound.name, sound).second) throw std::runtime_error("is told twice");
    } catch (const std::exception& reason) {
      throw complaint(sound, reason);
    }
    if (sound.name.starts_with("snd")) sounds.push_back(sound);
  }
  return sounds;
}

void bake_sound(const SoundRecipe& sound, const std::filesystem::path& out) {
  try {
    Recipe recipe(sound);
    const double overlap = sound.loop ? std::min(0.25, sound.seconds / 4) : 0;
    Samples samples = recipe.make(sound.seconds + overlap);
    remove_offset(samples);
    const size_t length = frames(sound.seconds);
    if (sound.loop) {
      samples.resize(frames(sound.seconds + overlap));
      join_ends(samples, length);
    } else {
      trim_silence(samples);
      const bool cut = samples.size() > length;
      samples.resize(std::min(samples.size(), length));
      fade_in(samples, 20);
      fade_out(samples, cut ? length / 5 : 200);
      samples.resize(length);
    }
    level(samples, recipe.loudness);
    write(out, samples);
  } catch (const std::exception& reason) {
    throw complaint(sound, reason);
  }
}
