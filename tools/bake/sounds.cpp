/*
 * Turns lines of text into sound files. read_sound_recipes checks each line and replaces every
 * `like` by the recipe it names, so that a recipe stands on its own. bake_sound hands it to
 * Recipe, which reads the words once from left to right: mix adds up layers, a layer starts from a
 * source and passes through effects, and a source in parentheses is a mix again. bake_sound then
 * trims the result or closes it to a loop, sets its peak and writes it.
 */
#include "sounds.h"

#include <sndfile.h>

#include <algorithm>
#include <cstring>
#include <fstream>
#include <functional>
#include <map>
#include <set>
#include <stdexcept>

#include "instruments.h"
#include "process.h"
#include "samples.h"

namespace {

using Words = std::vector<std::string>;

constexpr const char* blank = " \t\r";
constexpr double usual_peak = -3;  // decibels, where a recipe tells none

// Texts in quotation marks and parentheses are words of their own.
Words split_words(const std::string& text) {
  Words words;
  for (size_t at = 0; (at = text.find_first_not_of(blank, at)) != std::string::npos;) {
    size_t end = at + 1;
    if (text[at] == '"') {
      // Without a closing mark find returns npos, and adding 1 wraps it to 0.
      end = text.find('"', end) + 1;
      if (end == 0) throw std::runtime_error("a quotation mark is missing");
    } else if (text[at] != '(' && text[at] != ')') {
      end = std::min(text.find_first_of(" \t\r()\"", at), text.size());
    }
    words.push_back(text.substr(at, end - at));
    at = end;
  }
  return words;
}

// Takes "-3" and "0.5", but neither "-" nor ".5": a digit must follow the sign.
bool is_number(const std::string& word) {
  const size_t sign = word.starts_with('-');
  return word.size() > sign && std::isdigit(word[sign]) &&
         word.find_first_not_of("0123456789.", sign) == std::string::npos;
}
bool is_level(const std::string& word) { return word.ends_with("dB") && is_number(word.substr(0, word.size() - 2)); }

// Order matters to sox: options of a source, then the input, then the output, then effects. The
// last word of `raw` means standard input the first time and standard output the second. Without
// input samples, `command` must name the source itself.
Samples sox(Words command, const Words& effects, const Samples& input = {}) {
  const Words raw = {"-t", "raw", "-e", "floating-point", "-b", "32", "-r", "44100", "-c", "1", "-"};
  command.insert(command.begin(), {"sox", "-R", "-V1"});  // -R: the same noise in every run
  if (!input.empty()) command.insert(command.end(), raw.begin(), raw.end());
  command.insert(command.end(), raw.begin(), raw.end());
  command.insert(command.end(), effects.begin(), effects.end());
  const std::string bytes = run(command, {reinterpret_cast<const char*>(input.data()), input.size() * sizeof(float)});
  Samples result(bytes.size() / sizeof(float));
  std::memcpy(result.data(), bytes.data(), result.size() * sizeof(float));
  return result;
}

// Reads a recipe from left to right; every word makes or changes the samples of the layer it stands in.
class Recipe {
 public:
  // Chance depends on the name: a sound `like` another one has the same bones, but they fall in their own way.
  explicit Recipe(const SoundRecipe& sound) : words(split_words(sound.recipe)), steady(sound.loop) {
    // Lets next() look ahead without a check of the range: reading stops at this word, and
    // split_words yields no empty ones.
    words.push_back("");  // the end
    std::seed_seq seed(sound.name.begin(), sound.name.end());
    dice.seed(seed);
    // A level in front of everything is the peak of the whole sound; a later one belongs to its
    // layer.
    peak = level_or(usual_peak);
  }

  Samples make(double seconds) {
    Samples sound = mix(seconds);
    if (!next().empty()) throw std::runtime_error("unexpected \"" + next() + "\"");
    return sound;
  }

  double peak;  // of the whole sound, in decibels

 private:
  const std::string& next() const { return words[at]; }
  bool take(const char* word) { return next() == word && ++at; }
  bool layer_ends() const { return next().empty() || next() == "+" || next() == ")"; }
  double number_or(double usual) { return is_number(next()) ? std::stod(words[at++]) : usual; }
  double level_or(double usual) { return is_level(next()) ? std::stod(words[at++]) : usual; }
  double number() {
    if (!is_number(next())) throw std::runtime_error(words[at - 1] + " needs a number, not \"" + next() + "\"");
    return std::stod(words[at++]);
  }

  Samples mix(double seconds) {
    Samples all;
    do {
      // A layer that starts later has less time: with 3 seconds and `at 1`, its source is asked
      // for 2.
      const double delay = take("at") ? number() : 0;
      const double loudness = level_or(0);
      Samples part = layer(seconds - delay);
      // Each layer is brought to its own peak before it is added, so the levels set the balance
      // between layers, however loud the sources were.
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
      const double length = static_cast<double>(sound.size()) / rate;
      if (take("decay")) {
        decay(sound, number());
      } else if (take("fit")) {
        // A sound of 3 seconds fitted into 2 needs the tempo 1.5, which keeps its pitch.
        sound = sox({}, {"tempo", "-s", std::to_string(length / number_or(seconds))}, sound);
      } else if (take("wobble")) {
        // Read ahead of the call, since C++ doesn't fix the order in which arguments are
        // evaluated.
        const double times = number();
        sound = wobble(sound, times, number());
      } else if (take("scatter")) {
        const int count = static_cast<int>(number());
        // Without a time of its own, the pieces start within what is left after one piece, which
        // leaves room for the last one at its usual speed.
        sound = scatter(sound, count, number_or(seconds - length), steady, dice);
      } else {
        sound = sox({}, effects(), sound);
      }
    }
    return sound;
  }

  // All up to the next word that isn't for sox.
  Words effects() {
    static const std::set<std::string> own = {"decay", "fit", "wobble", "scatter"};
    Words result;
    do {
      if (next() == "reverb") result.insert(result.end(), {"pad", "0", "2"});  // room for it to die away
      result.push_back(words[at++]);
    } while (!layer_ends() && !own.contains(next()));
    return result;
  }

  Samples source(double seconds) {
    if (take("(")) {
      // A group may begin with its own length, as those that `like` writes do.
      Samples sound = mix(number_or(seconds));
      if (!take(")")) throw std::runtime_error("a \")\" is missing");
      return sound;
    }
    if (take("synth")) return synth(seconds);
    if (take("say")) return say();
    if (take("ring")) {
      const double length = number();
      std::vector<double> pitches = {number()};
      while (is_number(next())) pitches.push_back(number());
      return ring(length, pitches);
    }
    if (take("play")) {
      const std::string instrument = next();
      if (!layer_ends()) ++at;
      Words notes;
      while (std::isupper(next()[0])) notes.push_back(words[at++]);
      return play(instrument, notes, seconds);
    }
    throw std::runtime_error("\"" + next() + "\" makes no sound; synth, ring, play, say, like and ( do");
  }

  Samples synth(double seconds) {
    static const std::set<std::string> waves = {"sine", "square", "triangle", "sawtooth",  "trapezium",
                                                "exp",  "pluck",  "noise",    "pinknoise", "brownnoise"};
    // sox gets the length first, then waves with the numbers or notes among them; the first other
    // word ends the list and starts the effects.
    Words tones = {"synth", std::to_string(number_or(seconds))};
    if (!waves.contains(next())) throw std::runtime_error("synth knows no \"" + next() + "\"");
    while (waves.contains(next()) || std::isdigit(next()[0]) || std::isupper(next()[0])) tones.push_back(words[at++]);
    return sox({"-r", "44100", "-c", "1", "-n"}, tones);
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
    fade_out(spoken, 700);  // some sounds stop short
    level(spoken, -1);
    // Taken for 44.1 kHz, the speech ran twice too fast; half the speed puts that right.
    return sox({}, {"speed", "0.5"}, spoken);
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
  const bool written = file && sf_write_float(file, sound.data(), size) == size;
  if (!file || sf_close(file) != 0 || !written) throw std::runtime_error("cannot write " + out.string());
}

// What `like` stands for: the recipe of another sound with its length, as a group.
std::string group(const SoundRecipe& other, bool keep_level) {
  if (other.recipe == "score") throw std::runtime_error(other.name + " is a tune");
  // "-6dB synth noise" of 2 seconds becomes "-6dB ( 2.000000 synth noise )", or the same without
  // the level if keep_level is false.
  const std::string level = other.recipe.substr(0, other.recipe.find(' '));
  const bool has_level = is_level(level);
  return (has_level && keep_level ? level + " " : "") + "( " + std::to_string(other.seconds) + " " +
         other.recipe.substr(has_level ? level.size() + 1 : 0) + " )";
}

std::runtime_error complaint(const SoundRecipe& sound, const std::exception& reason) {
  return std::runtime_error("sounds.txt:" + std::to_string(sound.line) + ": " + sound.name + ": " + reason.what());
}

}  // namespace

std::vector<SoundRecipe> read_sound_recipes(const std::filesystem::path& file) {
  std::ifstream in(file);
  if (!in) throw std::runtime_error("cannot read " + file.string());
  std::vector<SoundRecipe> sounds;
  std::map<std::string, SoundRecipe> known;  // also the parts, which are no sounds themselves
  int line = 0;
  for (std::string text; std::getline(in, text);) {
    ++line;
    const size_t start = text.find_first_not_of(blank);
    if (start == std::string::npos || text[start] == '#') continue;
    SoundRecipe sound;
    sound.name = text.substr(start, text.find_first_of(blank, start) - start);
    sound.line = line;
    try {
      const Words words = split_words(text);
      size_t at = 2;
      // The words are name, length, perhaps `loop`, then the recipe; `at` moves past `loop` only
      // if it is there.
      sound.loop = words.size() > at && words[at] == "loop" && ++at;
      if (words.size() <= at || !is_number(words[1])) throw std::runtime_error("needs its length and a recipe");
      sound.seconds = std::stod(words[1]);
      if (sound.seconds <= 0) throw std::runtime_error("is too short");
      for (; at < words.size(); ++at) {
        const bool first = sound.recipe.empty();
        if (!first) sound.recipe += ' ';
        if (words[at] != "like") {
          sound.recipe += words[at];
          continue;
        }
        const auto other = known.find(++at < words.size() ? words[at] : "");
        if (other == known.end()) throw std::runtime_error("is like something that isn't told above it");
        // What is known has its own `like` written out already, so one step is enough, and no
        // recipe can contain itself. The level survives only in front, where it sets the peak of
        // the whole sound.
        sound.recipe += group(other->second, first);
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
    const size_t length = frames(sound.seconds);
    // A loop of 0.4 seconds gets 0.1 more, one of 1 second or longer 0.25; join_ends blends that
    // into the start.
    const double overlap = sound.loop ? std::min(0.25, sound.seconds / 4) : 0;
    Samples samples = recipe.make(sound.seconds + overlap);
    // Before trim_silence, which would take a constant offset for sound.
    remove_offset(samples);
    if (sound.loop) {
      // Brings the sound to exactly the length and overlap that join_ends expects, with silence if
      // it fell short.
      samples.resize(length + frames(overlap));
      join_ends(samples, length);
    } else {
      trim_silence(samples);
      // A sound that had to be cut fades over its last fifth, one that ended by itself over 200
      // frames, about 5 milliseconds.
      const bool cut = samples.size() > length;
      samples.resize(std::min(samples.size(), length));
      fade_in(samples, 20);
      fade_out(samples, cut ? length / 5 : 200);
      // Fills up with silence, so that the file lasts as long as its recipe says.
      samples.resize(length);
    }
    // Comes last, as fading and blending change the peak.
    level(samples, recipe.peak);
    write(out, samples);
  } catch (const std::exception& reason) {
    throw complaint(sound, reason);
  }
}
