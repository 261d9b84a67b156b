/*
 * Tests Cover against a plain painter that works pixel by pixel. A random heap is painted whole,
 * then each picture is cut to the part that Cover calls visible, and the second painting has to
 * match the first.
 */
#include "runtime/cover.h"

#include <gtest/gtest.h>

#include <cmath>
#include <ranges>

#include "runtime/random.h"

namespace {

constexpr int density = 2, side = 50, width = 150, height = 110, left = 7, top = 5;  // `left`, `top`: clear, cut off

// A puff: solid in the middle, with a rim that one sees through.
std::vector<uint32_t> puff() {
  // Alpha is full within 22 pixels of the centre, half up to 25 and zero beyond, so the corners of
  // the square stay clear.
  std::vector<uint32_t> pixels;
  for (int y = 0; y < side; ++y)
    for (int x = 0; x < side; ++x) {
      const double far = std::hypot(x + 0.5 - side / 2.0, y + 0.5 - side / 2.0);
      pixels.push_back(far < 22 ? 0xffffffff : far < 25 ? 0x80808080 : 0);
    }
  return pixels;
}

struct Laid {
  double x, y;
  bool opaque;
  // In the picture's own units, before scaling. The default holds everything, so the first
  // painting is uncut.
  Box seen{-1e9, -1e9, 1e9, 1e9};
};

// What shows at each pixel, as a number that every picture there has changed.
std::vector<uint64_t> painted(const std::vector<Laid>& heap, double scale) {
  const std::vector<uint32_t> pixels = puff();
  std::vector<uint64_t> shown(width * height);
  for (size_t i = 0; i < heap.size(); ++i)
    for (int y = 0; y < height; ++y)
      for (int x = 0; x < width; ++x) {
        const double across = (x + 0.5 - heap[i].x) / scale, down = (y + 0.5 - heap[i].y) / scale;
        const int u = int(std::floor(across * density)) - left, v = int(std::floor(down * density)) - top;
        if (u < 0 || v < 0 || u >= side || v >= side || !heap[i].seen.holds(across, down)) continue;
        const uint32_t opacity = pixels[size_t(v * side + u)] >> 24;
        uint64_t& pixel = shown[size_t(y * width + x)];
        // A solid pixel forgets what lies below, while a translucent one mixes it in: 5 under the
        // rim of picture 6 becomes 5 * 1'000'003 + 7.
        if (opacity == 255 && heap[i].opaque) pixel = i + 1;
        else if (opacity) pixel = pixel * 1'000'003 + i + 1;
      }
  return shown;
}

// Whoever leaves out what is hidden sees the same.
TEST(CoverTest, OnlyWhatNobodySeesIsLeftOut) {
  const Outline outline = trace_outline(puff().data(), side, side, left, top, density);
  Random chance(1);
  for (const double scale : {0.6, 1.0, 1.7}) {
    std::vector<Laid> heap;
    for (int i = 0; i < 1000; ++i)
      heap.push_back({chance.real(-30, width), chance.real(-30, height), chance.chance(9, 10)});
    const std::vector<uint64_t> whole = painted(heap, scale);
    Cover cover(width, height);
    // The heap is in painting order, but Cover has to meet the topmost picture first.
    for (Laid& picture : std::views::reverse(heap))
      picture.seen = cover.lay_below(outline, picture.x, picture.y, scale, picture.opaque);
    EXPECT_EQ(painted(heap, scale), whole) << scale;
    // Without this, a Cover that never hid anything would pass as well.
    EXPECT_GT(std::ranges::count_if(heap, [](const Laid& picture) { return picture.seen.empty(); }), 200) << scale;
  }
}

}  // namespace
