#pragma once
#include <optional>
#include <vector>

// Finds room for boxes on a sheet. Its free space is told by the height of what is filled, from left to right.
class Skyline {
 public:
  Skyline(int width, int height) : width_(width), height_(height), steps_{{0, 0}} {}

  struct Spot {
    int x, y;
  };
  std::optional<Spot> place(int width, int height);  // the lowest spot, and the leftmost of these
  void set_height(int height) { height_ = height; }

 private:
  void raise(int from, int to, int height);

  int width_, height_;
  std::vector<Spot> steps_;
};
