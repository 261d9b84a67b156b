#pragma once
#include <vector>

#include "picture.h"

// Pictures packed onto pages. Around each lie copies of its outermost pixels, and all begin at even places: neither
// filtering nor a page shrunk to half its size mixes neighbours.
struct Page {
  double scale = 1;
  Picture picture;
};
struct Place {
  int page = 0, x = 0, y = 0;
};
struct Pages {
  std::vector<Page> pages;
  std::vector<Place> places;  // of the frames, in their order; equal pictures share one
};
Pages pack(const std::vector<Frame>& frames);
