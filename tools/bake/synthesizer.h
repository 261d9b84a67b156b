#pragma once
#include <string>
#include <vector>

// Plays the bytes of a MIDI file: left and right in turn, 44.1 kHz. The settings are fluidsynth's own,
// "reverb.level=0.6".
std::vector<float> synthesize(const std::string& midi, const std::vector<std::string>& settings);
