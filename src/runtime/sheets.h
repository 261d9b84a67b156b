#pragma once
#include <string>

#include "batch.h"

// Pictures on the graphics card. A sprite comes from its baked page when it is first drawn, and all that is in use,
// letters included, lies together on the layers of one texture, so that hundreds of sprites go in one call. Only scenes
// and other very large pictures have a texture of their own.

struct SheetFrame {
  Source source;
  Box box;              // the part of the frame's canvas that isn't clear, in the game's pixels
  double u = 0, v = 0;  // where the canvas's top left corner would be in the texture
  double density = 1;   // the texture's pixels to one of the game
};

namespace sheets {
void start(const std::string& folder);
void stop();
const SheetFrame* find(Sprite sprite, double frame);  // none: nothing to show
void forget();                                        // what the next room needs comes again when it is drawn

struct Pixels {
  int width, height;
  std::vector<uint8_t> rgba;  // opacity multiplied in
};
Source put(const Pixels& pixels);   // on a layer; when all are full, everything is forgotten first
int times_forgotten();              // tells whether what was put before is still there
inline constexpr int layer_size = 2048;
}  // namespace sheets
