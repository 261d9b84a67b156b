#pragma once
#include <span>
#include <vector>

// How strongly each of some bands sounds in a stereo wave, low to high; a loud pure tone gives 1.
std::vector<float> spectrum(std::span<const float> stereo, double rate, int bands);
