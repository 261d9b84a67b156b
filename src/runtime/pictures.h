#pragma once
#include <cstdint>
#include <string>
#include <vector>

// The baked pictures: `pictures.txt` lists pages and frames, one a line, and each page is a file of its own.
//   page 12 1024 1024 2             number, width, height, scale: page-12.zst holds RGBA bytes, opacity multiplied in
//   sprZombie 0 12 34 50 70 106 2 0 sprite, frame, page, x, y, width, height on the page, and how many transparent
//                                   pixels were left out at the left and at the top of its canvas
//   missing sprMummy 0              as above, but a labelled stand-in for a picture that isn't drawn yet
// All of this is in baked pixels, the page's `scale` to one of the game: usually `pictures_scale`, so that a large
// window stays sharp, 1 for the largest maps, and less for large stand-ins.
inline constexpr int pictures_scale = 2;

struct BakedFrame {
  int page = -1;
  int x = 0, y = 0, width = 0, height = 0;
  int left = 0, top = 0;
  bool missing = false;
};
struct BakedPage {
  int width = 0, height = 0;
  double scale = pictures_scale;
};
struct PictureIndex {
  std::vector<BakedPage> pages;
  std::vector<std::vector<BakedFrame>> frames;  // by sprite, then by frame
};
PictureIndex read_picture_index(const std::string& folder);  // throws std::runtime_error naming file and line
std::vector<uint8_t> read_page(const std::string& folder, int page, const BakedPage& size);
