#pragma once
#include <filesystem>
#include <string>

// A score is a tune in ABC notation. One line in it tells how it is made into a file:
//   %%vantro seconds 86.4 rms -21              length and loudness; its end rings on into its start
//   %%vantro seconds 276 rms -20 from 141      after its end it goes on from 141 s
//   %%vantro seconds 5 rms -18 fade 0.4        plays once and fades at its end
//   %%vantro include mscDay                    the notes of another score stand here
// All functions throw std::runtime_error that names the score and the reason.

// The score with everything it includes: when this text is the same, so is the file.
std::string read_score(const std::filesystem::path& abc);
// Plays a score into an .mp3 or a .wav file, 44.1 kHz stereo. Decoded by libsndfile, both have exactly the told length:
// a player has nothing to skip.
void bake_music(const std::filesystem::path& abc, const std::filesystem::path& out);
