#pragma once
#include <filesystem>
#include <string>
#include <vector>

// Sound effects are text, one line of assets/sounds.txt each; the head of that file tells how to write one.
struct SoundRecipe {
  std::string name;
  double seconds = 0;
  bool loop = false;   // its end runs on into its start
  std::string recipe;  // with everything it is `like` written out; "score" is a tune: assets/music/<name>.abc
  int line = 0;
};

// Both throw std::runtime_error that names file, line, sound and reason.
std::vector<SoundRecipe> read_sound_recipes(const std::filesystem::path& file);
// Writes a mono WAV, 16 bits, 44.1 kHz. The same name and recipe give the same bytes. Not for a "score".
void bake_sound(const SoundRecipe& sound, const std::filesystem::path& out);
