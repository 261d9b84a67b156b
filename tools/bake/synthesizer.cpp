/*
 * Feeds the MIDI bytes to a fluidsynth process and turns the raw 32-bit floats it returns into
 * samples.
 */
#include "synthesizer.h"

#include <cstring>

#include "process.h"
#include "text.h"

std::vector<float> synthesize(const std::string& midi, const std::vector<std::string>& settings) {
  std::string command = "fluidsynth -ni -q -g 0.5 -r 44100 -O float -T raw -F /dev/stdout";
  command += " -o synth.dynamic-sample-loading=1";
  // The command is split at spaces below, so a setting must not contain one.
  for (const std::string& setting : settings) command += " -o synth." + setting;
  command += " /usr/share/sounds/sf2/FluidR3_GM.sf2 /dev/stdin";
  const std::string bytes = run(split(command, ' '), midi);
  // Rounds down, so a broken last sample is dropped: 10 bytes give 2 floats.
  std::vector<float> stereo(bytes.size() / sizeof(float));
  std::memcpy(stereo.data(), bytes.data(), stereo.size() * sizeof(float));
  return stereo;
}
