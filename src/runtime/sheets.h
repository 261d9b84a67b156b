#pragma once
#include <string>

#include "batch.h"

// The baked pages on the graphics card: read when first drawn. Ordinary pages are layers of one texture, so that
// hundreds of different sprites go in one call; a page larger than a layer has a texture of its own.

struct SheetFrame {
  Source source;
  Box box;           // the part of the frame's canvas that isn't clear, in the game's pixels
  double u = 0, v = 0;  // where the canvas's top left corner would be in the texture
  double density = 2;   // the texture's pixels to one of the game
};

namespace sheets {
void start(const std::string& folder);
void stop();
const SheetFrame* find(Sprite sprite, double frame);  // none: nothing to show
void forget_large();                                  // backgrounds and portraits of a room that has been left

// A layer for pictures made at run time: letters.
int take_layer();
void give_back_layer(int layer);
int layer_size();
GLuint texture();
void write(int layer, int x, int y, int width, int height, const uint8_t* pixels);
}  // namespace sheets
