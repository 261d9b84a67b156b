#pragma once
#include "batch.h"

// Letters, drawn by FreeType at the very size in which they are seen, and kept on layers of the sprites' texture.

struct Glyph {
  Source source;          // nothing to see: an empty one
  int left = 0, top = 0;  // from the pen to the picture's corner, in pixels
  bool seen() const { return source.right > source.left; }
};

namespace glyphs {
void start(const std::string& folder);
void stop();
bool open_one_more();                        // unpacking a font takes half a frame; false: all are open
double advance(Font font, char32_t letter);  // how far the pen moves, in the game's pixels
int em(Font font);
int line_height(Font font);
int baseline(Font font);  // below the line's top
Glyph find(Font font, char32_t letter, int em_pixels, double outline);
}  // namespace glyphs
