#include "spectrum.h"

#include <algorithm>
#include <cmath>
#include <numbers>

// The bands stand at equal musical steps from the lowest bass to the brightest tunes. For a hundred of them, listening
// to each (Goertzel's filter) is as fast as a whole transform and needs no rounding to its even grid.
std::vector<float> spectrum(std::span<const float> stereo, double rate, int bands) {
  constexpr double lowest = 50, highest = 8000;
  const size_t samples = stereo.size() / 2;
  std::vector<float> factor(size_t(bands), 0.0f), last = factor, before = factor;
  for (int i = 0; i < bands; ++i) {
    const double frequency = lowest * std::pow(highest / lowest, i / std::max(1.0, bands - 1.0));
    factor[size_t(i)] = float(2 * std::cos(2 * std::numbers::pi * frequency / rate));
  }
  for (size_t n = 0; n < samples; ++n) {
    // Faded in and out (Hann), so that a tone doesn't spill over all bands.
    const double window = 1 - std::cos(2 * std::numbers::pi * double(n) / double(samples));
    const auto heard = float((stereo[2 * n] + stereo[2 * n + 1]) / 2 * window);
    for (size_t i = 0; i < factor.size(); ++i) {
      const float next = heard + factor[i] * last[i] - before[i];
      before[i] = last[i];
      last[i] = next;
    }
  }
  std::vector<float> result(factor.size());
  for (size_t i = 0; i < result.size(); ++i) {
    const double a = last[i], b = before[i];
    const double power = a * a + b * b - factor[i] * a * b;
    const double amplitude = std::sqrt(std::max(0.0, power)) * 2 / double(samples);
    result[i] = float(std::sqrt(amplitude));  // as the ear compares: a quiet flute still shows beside the drums
  }
  return result;
}
