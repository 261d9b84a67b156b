#pragma once
#include <string>

#include "batch.h"
#include "cover.h"

// Pictures on the graphics card. Each is read when it is first drawn, and lies with others on a sheet, letters
// included, so that hundreds of sprites go in a few calls. Only scenes and other very large pictures have a texture of
// their own.

struct SheetFrame {
  Source source;
  Box box;              // the part of the frame's canvas that isn't clear, in the game's pixels
  double u = 0, v = 0;  // where the canvas's top left corner would be in the texture
  double density = 1;   // the texture's pixels to one of the game
};

namespace sheets {
void start(const std::string& folder);
void stop();
// What it is first found for tells how sharp it comes.
enum class Use {
  Any,      // as baked; scenes no sharper than the window
  Scenery,  // as a scene, whatever its size
  Small     // at half its size at the most: no sharper than the window either, but with its half sizes
};
const SheetFrame* find(Sprite sprite, double frame, Use use = Use::Any);  // none: nothing to show
const Outline* outline_of(Sprite sprite, double frame);                   // none: too large to lie about in hundreds
void forget();                  // what the next room needs comes again when it is drawn
void fit_scenes(double scale);  // the window's pixels to one of the game: no scene is sharper

struct Pixels {
  int width, height;
  std::vector<uint32_t> rgba;  // opacity multiplied in
};
Source put(const Pixels& pixels);  // on a sheet; when there are too many, everything is forgotten first
int times_forgotten();             // tells whether what was put before is still there
inline constexpr int sheet_size = 1024;
inline constexpr int margin = 2;  // around each picture, a copy of its rim: smoothing mixes in no neighbour
}  // namespace sheets
