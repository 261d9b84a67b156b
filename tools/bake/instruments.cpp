/*
 * Plays a single stroke by writing a tiny MIDI file in memory and giving it to the synthesizer.
 * play() looks the name up among the drums first, then among the instruments, and midi_file()
 * builds the bytes for either. The stereo result is mixed down to one channel and trimmed.
 */
#include "instruments.h"

#include <algorithm>
#include <cctype>
#include <map>
#include <stdexcept>

#include "synthesizer.h"

namespace {

// Numbers of the General MIDI standard: programs and, for drums, notes of the tenth channel.
const std::map<std::string, int> instruments = {
    {"celesta", 8},    {"glockenspiel", 9}, {"vibraphone", 11}, {"xylophone", 13}, {"bells", 14}, {"tremolo", 44},
    {"pizzicato", 45}, {"harp", 46},        {"timpani", 47},    {"strings", 48},   {"choir", 52}, {"trumpet", 56},
    {"trombone", 57},  {"horn", 60},        {"brass", 61},      {"taiko", 116}};
const std::map<std::string, int> drums = {{"snare", 38}, {"crash", 49}, {"gong", 52}, {"woodblock", 76}};

int note_number(const std::string& note) {
  // The place of a letter in this string is its distance from C in semitones; the gaps are the
  // black keys. C4 gives 12 * 5 + 0 = 60, F#3 gives 12 * 4 + 5 + 1 = 54.
  const size_t letter = std::string("C D EF G A B").find(note[0]);
  const bool sharp = note.size() == 3 && note[1] == '#';
  if (letter == std::string::npos || note.size() != (sharp ? 3u : 2u) || !std::isdigit(note.back()))
    throw std::runtime_error("\"" + note + "\" is no note such as C4 or F#3");
  return 12 * (note.back() - '0' + 1) + static_cast<int>(letter) + sharp;
}

std::string midi_file(int channel, int program, const std::vector<int>& notes, double seconds) {
  std::string track;
  const auto event = [&](std::initializer_list<int> bytes) { track.append(bytes.begin(), bytes.end()); };
  event({0, 0xC0 | channel, program});
  for (const int note : notes) event({0, 0x90 | channel, note, 110});
  // No tempo is set in the file, so the standard's 120 beats a minute hold. Two bytes of seven
  // bits carry at most 0x3fff ticks, so a note is cut at about 17 s. Half a second is 480 ticks,
  // written as 0x83 0x60.
  const int ticks = std::clamp(static_cast<int>(seconds * 960), 1, 0x3fff);  // 480 a beat, two beats a second
  event({0x80 | ticks >> 7, ticks & 0x7f});
  for (const int note : notes) event({0x80 | channel, note, 0, 0});  // the last 0 is the time to the next event
  event({0xFF, 0x2F, 0});
  // The length of 20 is needed because the text holds zeros. It ends with the upper half of the
  // track's four-byte size, and the lower half follows: three notes make 8 * 3 + 8 = 32 bytes.
  const std::string head("MThd\0\0\0\6\0\0\0\1\1\xE0MTrk\0\0", 20);
  return head + static_cast<char>(track.size() >> 8) + static_cast<char>(track.size()) + track;
}

}  // namespace

Samples play(const std::string& instrument, const std::vector<std::string>& notes, double seconds) {
  std::string midi;
  if (const auto drum = drums.find(instrument); drum != drums.end()) {
    // Channels count from 0, so 9 is the tenth. There the note chooses the drum, and `notes` is
    // ignored.
    midi = midi_file(9, 0, {drum->second}, seconds);
  } else if (const auto found = instruments.find(instrument); found != instruments.end()) {
    if (notes.empty()) throw std::runtime_error("which note shall the " + instrument + " play?");
    std::vector<int> numbers;
    for (const std::string& note : notes) numbers.push_back(note_number(note));
    midi = midi_file(0, found->second, numbers, seconds);
  } else {
    throw std::runtime_error("nobody here plays \"" + instrument + "\"");
  }
  const std::vector<float> stereo = synthesize(midi, {"reverb.active=0", "chorus.active=0"});
  Samples sound(stereo.size() / 2);
  for (size_t i = 0; i < sound.size(); ++i) sound[i] = stereo[2 * i] + stereo[2 * i + 1];
  trim_silence(sound);
  return sound;
}
