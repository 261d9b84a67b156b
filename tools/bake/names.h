#pragma once
#include <filesystem>

// Writes `assets.h` and `assets.cpp` into `out`: one constant for every sprite, sound and room, and the table of
// sprites with their sizes, origins and collision boxes. Files whose content stays the same are left alone, so that
// nothing is compiled again.
void bake_names(const std::filesystem::path& assets, const std::filesystem::path& out);
