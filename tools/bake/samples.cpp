/*
 * Shapes sounds held as plain frames of one channel: loudness, fades, decay, seamless loops and
 * crowds of small pieces. Functions that keep or shorten a sound work in place; wobble, scatter
 * and ring return new samples. Seconds become a count through frames, and decibels a factor
 * through gain.
 */
#include "samples.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>

namespace {

float peak(const Samples& sound) {
  float highest = 0;
  for (const float sample : sound) highest = std::max(highest, std::abs(sample));
  return highest;
}

// 20 decibels are a factor of 10, and -6 about a half.
double gain(double decibels) { return std::pow(10, decibels / 20); }

// Position 2.25 gives three quarters of sample 2 and a quarter of sample 3. The position must lie
// below the last index, as the sample after it is read too.
double between(const Samples& sound, double position) {
  const size_t left = static_cast<size_t>(position);
  const double part = position - static_cast<double>(left);
  return (1 - part) * sound[left] + part * sound[left + 1];
}

double sine(double pitch, size_t frame) {
  return std::sin(2 * std::numbers::pi * pitch * static_cast<double>(frame) / rate);
}

// Down to a thousandth in `seconds`.
double dying(double seconds, size_t frame) { return std::exp(-6.9 * static_cast<double>(frame) / rate / seconds); }

}  // namespace

size_t frames(double seconds) { return static_cast<size_t>(std::lround(std::max(seconds, 0.0) * rate)); }

void level(Samples& sound, double decibels) {
  const float highest = peak(sound);
  if (highest < 1e-6f) throw std::runtime_error("nothing can be heard");
  for (float& sample : sound) sample *= static_cast<float>(gain(decibels)) / highest;
}

void trim_silence(Samples& sound) {
  const float limit = peak(sound) / 300;
  const auto heard = [&](float sample) { return std::abs(sample) > limit; };
  // The end goes first; base() points just behind the last sample heard. In a silent sound none
  // passes the limit, and it becomes empty.
  sound.erase(std::find_if(sound.rbegin(), sound.rend(), heard).base(), sound.end());
  sound.erase(sound.begin(), std::find_if(sound.begin(), sound.end(), heard));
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

void remove_offset(Samples& sound) {
  float before = 0, value = 0;
  for (float& sample : sound) {
    // A constant input adds nothing after its first sample, so its trace shrinks by 0.3 percent a
    // frame; quick changes pass.
    value = 0.997f * value + sample - before;
    before = sample;
    sample = value;
  }
}

void decay(Samples& sound, double seconds) {
  sound.resize(std::min(sound.size(), frames(seconds)));
  for (size_t i = 0; i < sound.size(); ++i) sound[i] *= static_cast<float>(dying(seconds, i));
  fade_out(sound, 100);
}

// The sound must hold at least `length` frames; what lies beyond is the overlap.
void join_ends(Samples& sound, size_t length) {
  const size_t overlap = sound.size() - length;
  double alike = 0, power = 1e-9;
  for (size_t i = 0; i < overlap; ++i) {
    const double start = sound[i], beyond = sound[length + i];
    alike += start * beyond;
    power += (start * start + beyond * beyond) / 2;
  }
  alike = std::clamp(alike / power, 0.0, 1.0);  // two equal waves add up to more than two different noises
  for (size_t i = 0; i < overlap; ++i) {
    const double in = static_cast<double>(i) / static_cast<double>(overlap), out = 1 - in;
    // Halfway, equal waves have the sum 1 and unrelated noises 0.71, so the division lifts the
    // noises to an even loudness.
    const double sum = std::sqrt(in * in + out * out + 2 * in * out * alike);
    sound[i] = static_cast<float>((in * sound[i] + out * sound[length + i]) / sum);
  }
  sound.resize(length);
}

Samples wobble(const Samples& sound, double times, double cents) {
  Samples result;
  for (double at = 0; at < static_cast<double>(sound.size()) - 1;) {
    // With 100 cents the reading speed swings between 0.94 and 1.06 frames for each one written.
    at += std::exp2(sine(times, result.size()) * cents / 1200);
    result.push_back(static_cast<float>(between(sound, std::min(at, static_cast<double>(sound.size() - 2)))));
  }
  return result;
}

Samples scatter(const Samples& piece, int count, double seconds, bool steady, std::mt19937& dice) {
  const auto chance = [&](double low, double high) { return low + (high - low) * dice() / 4294967296.0; };
  Samples all;
  for (int i = 0; i < count; ++i) {
    // Pieces stray by less than half their spacing and so keep their order: of 4, the second
    // starts between 0.14 and 0.36 of the time.
    const double when = i == 0 ? 0 : (i + chance(-0.45, 0.45)) / count;
    const double speed = chance(0.75, 1.35);
    const double loudness = gain(chance(-9, 0) - (steady ? 0 : 8 * when));
    const size_t start = frames(when * seconds);
    // A faster piece is shorter; this length keeps the last position read inside the piece.
    const size_t length = static_cast<size_t>(static_cast<double>(piece.size() - 1) / speed);
    all.resize(std::max(all.size(), start + length));
    for (size_t j = 0; j < length; ++j)
      all[start + j] += static_cast<float>(loudness * between(piece, static_cast<double>(j) * speed));
  }
  return all;
}

Samples ring(double seconds, const std::vector<double>& pitches) {
  Samples sound(frames(seconds * 1.2));
  double softer = 1;
  for (const double pitch : pitches) {
    // An octave above the first pitch, a tone lasts 0.66 times as long.
    const double length = seconds * std::pow(pitches[0] / pitch, 0.6);  // higher tones die away earlier
    for (size_t i = 0; i < sound.size(); ++i)
      sound[i] += static_cast<float>(sine(pitch, i) * dying(length, i) / softer);
    softer += 0.4;
  }
  return sound;
}
