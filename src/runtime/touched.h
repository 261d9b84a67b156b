#pragma once
#include <algorithm>
#include <vector>

#include "box.h"

// Which parts of a picture hold anything, told in squares. A field's lights and shadows cover little of their layers:
// showing only these squares saves several screens full of clear pixels a frame.
class Touched {
 public:
  Touched(int width, int height);
  void add(const Box& pixels);
  void set_all(bool touched);
  bool any() const { return any_; }
  std::vector<Box> boxes() const;  // in pixels, beside and below each other

 private:
  int columns_, rows_;
  std::vector<bool> squares_;
  bool any_ = false;
};
