/*
 * Marks the 64-pixel squares that drawing has reached and gives them back as boxes. The squares
 * lie row after row in one vector, and while any_ is false none of them is marked.
 */
#include "touched.h"

static constexpr int side = 64;

// Rounded up, so that a partly filled square counts: 800 pixels need 13 columns.
Touched::Touched(int width, int height)
    : columns_((width + side - 1) / side), rows_((height + side - 1) / side), squares_(size_t(columns_ * rows_)) {}

void Touched::add(const Box& pixels) {
  // What lies outside the picture is held to its outermost squares, which keeps the indices in
  // range.
  const auto square = [](double pixel, int most) { return int(std::clamp(pixel / side, 0.0, most - 1.0)); };
  constexpr double smoothing = 1;  // an edge reaches into the next pixel when it is enlarged
  const int left = square(pixels.left - smoothing, columns_), right = square(pixels.right + smoothing, columns_);
  const int top = square(pixels.top - smoothing, rows_), bottom = square(pixels.bottom + smoothing, rows_);
  for (int row = top; row <= bottom; ++row)
    std::fill_n(squares_.begin() + row * columns_ + left, right - left + 1, true);
  any_ = true;
}

void Touched::set_all(bool touched) {
  if (touched || any_) squares_.assign(squares_.size(), touched);
  any_ = touched;
}

std::vector<Box> Touched::boxes() const {
  std::vector<Box> boxes;
  for (int row = 0; any_ && row < rows_; ++row) {
    for (int column = 0; column < columns_; ++column) {
      // Marked neighbours in a row become one box: columns 1 and 2 give 64 to 192. The last box
      // may reach past the picture's edge, so whoever draws it has to cut it.
      const int first = column;
      while (column < columns_ && squares_[size_t(row * columns_ + column)]) ++column;
      if (column > first)
        boxes.push_back({double(first * side), double(row * side), double(column * side), double((row + 1) * side)});
    }
  }
  return boxes;
}
