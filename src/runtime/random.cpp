/*
 * Makes random numbers with xoshiro256**, the same row for the same seed, and shapes them into
 * reals, whole numbers and a bell curve.
 */
#include "random.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <utility>

void Random::seed(uint64_t value) {
  for (uint64_t& word : state_) {  // splitmix64 spreads near seeds far apart
    uint64_t z = value += 0x9e3779b97f4a7c15;
    z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9;
    z = (z ^ (z >> 27)) * 0x94d049bb133111eb;
    word = z ^ (z >> 31);
  }
}

uint64_t Random::operator()() {
  const uint64_t result = std::rotl(state_[1] * 5, 7) * 9;
  const uint64_t shifted = state_[1] << 17;
  state_[2] ^= state_[0];
  state_[3] ^= state_[1];
  state_[1] ^= state_[2];
  state_[0] ^= state_[3];
  state_[2] ^= shifted;
  state_[3] = std::rotl(state_[3], 45);
  return result;
}

double Random::real(double from, double to) {
  // The upper 53 bits fill a double exactly: a share from 0 to just below 1.
  return from + (to - from) * (static_cast<double>((*this)() >> 11) * 0x1p-53);
}

int64_t Random::whole(int64_t from, int64_t to) {
  if (to < from) std::swap(from, to);
  const uint64_t count = static_cast<uint64_t>(to) - static_cast<uint64_t>(from) + 1;
  // The range of all 64-bit numbers has 2^64 values, which wraps to 0; any draw fits then.
  if (count == 0) return static_cast<int64_t>((*this)());
  // For three values this is 1: dropping the draw 0 leaves a multiple of three.
  const uint64_t unfair = (0 - count) % count;  // draws below this would favour the small numbers
  uint64_t draw = (*this)();
  while (draw < unfair) draw = (*this)();
  return static_cast<int64_t>(static_cast<uint64_t>(from) + draw % count);
}

Random& random_source() {
  static Random source;
  return source;
}

double gauss(double mean, double deviation) {
  double x, square;
  do {
    x = random_range(-1, 1);
    const double y = random_range(-1, 1);
    // Only points inside the unit circle serve, and 0 would break the logarithm and the division.
    square = x * x + y * y;
  } while (square >= 1 || square == 0);
  return mean + deviation * x * std::sqrt(-2 * std::log(square) / square);
}
