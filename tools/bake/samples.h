#pragma once
#include <cstddef>
#include <random>
#include <vector>

// What is done to recorded sound, one channel at 44.1 kHz.
using Samples = std::vector<float>;
inline constexpr double rate = 44100;

size_t frames(double seconds);
void level(Samples& sound, double decibels);  // of the highest peak; throws when there is nothing to hear
void trim_silence(Samples& sound);            // at both ends
void fade_in(Samples& sound, size_t length);
void fade_out(Samples& sound, size_t length);
void remove_offset(Samples& sound);          // what is too low to hear would only waste loudness
void decay(Samples& sound, double seconds);  // dies away as struck things do

// Blends what sounds after `length` into the start, so that the end runs on into it.
void join_ends(Samples& sound, size_t length);

// The pitch swings so many times a second, by hundredths of a semitone.
Samples wobble(const Samples& sound, double times, double cents);

// Many pieces of the same kind, none quite like the other: gravel, bones, splinters, sparks. Steady ones stay as loud.
Samples scatter(const Samples& piece, int count, double seconds, bool steady, std::mt19937& dice);

// A struck body with tones of these pitches.
Samples ring(double seconds, const std::vector<double>& pitches);
