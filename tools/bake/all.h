#pragma once
#include <filesystem>

// Makes everything that the game reads out of `assets`, and puts it into the game's folder. What was made before is
// kept in `cache` and not made again while nothing changed that it depends on.
void bake_all(const std::filesystem::path& assets, const std::filesystem::path& game,
              const std::filesystem::path& cache, int threads);
