#pragma once
#include <cstdint>
#include <vector>

#include "box.h"

// Finds out what pictures that lie on each other leave to be seen, so that hundreds of puffs cost little more than one
// sees of them.

// A small picture's outline, line by line, in the game's pixels from its canvas's corner.
struct Outline {
  struct Span {
    int from = 0, to = 0;  // the last one left out
  };
  struct Line {
    Span seen, solid;  // where there is anything at all; where nothing below shows through
  };
  int top = 0;
  std::vector<Line> lines;
};
// Of pixels with `density` to one of the game's, which begin `left` and `top` after the canvas's corner.
Outline trace_outline(const uint32_t* pixels, int width, int height, int left, int top, double density);

class Cover {
 public:
  Cover(int width, int height);  // of what is drawn on, in its own pixels

  // To be called for each picture, from the uppermost down. Its canvas's corner lies at (x, y), and `scale` pixels show
  // one of the game's. Answers the part of the canvas that isn't hidden yet.
  Box lay_below(const Outline& outline, double x, double y, double scale, bool opaque);

 private:
  int width_, height_;
  size_t words_;  // of a row, a bit for each pixel
  std::vector<uint64_t> hidden_;
};
