#pragma once
#include <filesystem>

// Writes `joints.h` and `figures.cpp` into `out`: how every figure is put together.
// Columns of assets/figures.tsv:
//   figure        the kind that it shows, and after a dot which of its looks
//   part frame    the sprite, from the farthest to the nearest
//   x y           where the part's joint lies: from the feet, in a figure that faces left
//   angle         how it is turned at rest
//   on            the number of the part that it hangs on and turns with
//   joint         what turns it; "-leg" the other way round
//   shows         boat, flag, rally, worn (armour): only then; black: a silhouette; own: by the kind's own code
//   wear          half: frame 1 at half health; thirds: 1 and 2 by thirds
//   scale         -1: mirrored
//   note          for people
void bake_figures(const std::filesystem::path& assets, const std::filesystem::path& out);
