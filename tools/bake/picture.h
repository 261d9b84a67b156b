#pragma once
#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

// A rectangle of RGBA pixels with opacity multiplied in.
struct Picture {
  Picture() = default;
  Picture(int picture_width, int picture_height)
      : width(picture_width),
        height(picture_height),
        pixels(static_cast<size_t>(width) * static_cast<size_t>(height)) {}
  uint32_t* row(int y) { return pixels.data() + static_cast<size_t>(y) * static_cast<size_t>(width); }
  const uint32_t* row(int y) const { return const_cast<Picture*>(this)->row(y); }
  bool operator==(const Picture&) const = default;

  int width = 0, height = 0;
  std::vector<uint32_t> pixels;
};

// One frame of a sprite, without the transparent margins of its canvas.
struct Frame {
  std::string sprite;
  int number = 0;
  double scale = 1;       // baked pixels to one of the game
  int left = 0, top = 0;  // what was left out there
  Picture picture;
};

// Without its transparent margins, but for one pixel where there is one: a turned picture needs a soft edge.
void trim(Frame& frame);

// The pixels alone, compressed as the game reads them.
std::string pack_pixels(const Picture& picture);
