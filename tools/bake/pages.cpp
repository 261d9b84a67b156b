/*
 * Packs pictures into larger pages and tells where each one went. Equal frames share one place,
 * large ones get a page to themselves, and the rest are packed by scale, tallest first, with a
 * Skyline choosing the spots. fill_page() makes one page and returns what found no room; pack()
 * repeats it until nothing is left.
 */
#include "pages.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numeric>
#include <optional>
#include <string_view>

namespace {

constexpr int largest_page = 2048;
constexpr int padding = 2;
constexpr int64_t page_of_its_own = 1024 * 1024;  // pixels: scenes and maps come and go one by one

int even(int length) {
  return (length + 1) & ~1;
}

// The free space of a page, told by the height of what is filled, from left to right.
class Skyline {
 public:
  // A step holds the filled height from its x to the x of the next step. The steps stay sorted by
  // x, which place() and raise() rely on.
  Skyline(int width, int height) : width_(width), height_(height), steps_{{0, 0}} {}

  struct Spot {
    int x, y;
  };
  // The lowest spot for a box, and the leftmost of these.
  std::optional<Spot> place(int width, int height) {
    std::optional<Spot> best;
    for (size_t i = 0; i < steps_.size() && steps_[i].x + width <= width_; ++i) {
      int y = 0;
      // The box rests on the highest step beneath it. Hollows under it are given up, as the
      // skyline cannot describe them.
      for (size_t j = i; j < steps_.size() && steps_[j].x < steps_[i].x + width; ++j) y = std::max(y, steps_[j].y);
      // The strict comparison keeps the leftmost of equally low spots.
      if (y + height <= height_ && (!best || y < best->y)) best = Spot{steps_[i].x, y};
    }
    if (best) raise(best->x, best->x + width, best->y + height);
    return best;
  }

 private:
  // In a page 64 wide, a box of 20 by 10 leaves the steps {0,10} {20,0}. A box of 30 by 6 then
  // goes to x 20 and leaves {0,10} {20,6} {50,0}.
  void raise(int from, int to, int height) {
    std::vector<Spot> steps;
    int after = 0;  // how high it goes on behind the box
    for (const Spot& step : steps_) {
      // A step that begins right at `to` counts here and is left out of the last loop, so it is
      // not entered twice.
      if (step.x <= to) after = step.y;
      if (step.x < from) steps.push_back(step);
    }
    steps.push_back({from, height});
    if (to < width_) steps.push_back({to, after});
    for (const Spot& step : steps_)
      if (step.x > to) steps.push_back(step);
    steps_ = std::move(steps);
  }

  int width_, height_;
  std::vector<Spot> steps_;
};

// Repeats the edge pixels for two pixels all around, so that reading slightly past the edge finds
// the picture's own colour and not a neighbour's. The picture must not be empty, or clamp() would
// get an upper limit below the lower one.
void paste(const Picture& picture, Picture& page, int x, int y) {
  for (int row = -padding; row < picture.height + padding; ++row) {
    if (y + row < 0 || y + row >= page.height) continue;
    const uint32_t* from = picture.row(std::clamp(row, 0, picture.height - 1));
    uint32_t* to = page.row(y + row);
    for (int column = -padding; column < picture.width + padding; ++column)
      if (x + column >= 0 && x + column < page.width) to[x + column] = from[std::clamp(column, 0, picture.width - 1)];
  }
}

bool is_large(const Picture& picture) {
  // The limit on the sides also lets the packing end: a side of up to 2044 plus padding fits an
  // empty page, so each round of fill_page() places at least one frame.
  return int64_t{picture.width} * picture.height > page_of_its_own ||
         std::max(picture.width, picture.height) > largest_page - 2 * padding;
}

// Wide enough for all that is still to be placed to make about a square.
int page_width(int64_t area, int widest) {
  // An area of 50000 with a widest box of 100 goes from 64 over 128 to 256, as 128 * 128 is still
  // too little. At 2048 it stops, and the remainder goes onto further pages.
  int width = 64;
  while (width < largest_page && (int64_t{width} * width < area || width < widest)) width *= 2;
  return width;
}

class Packer {
 public:
  explicit Packer(const std::vector<Frame>& frames) : frames_(frames) { result_.places.resize(frames.size()); }

  Pages pack() {
    std::map<double, std::vector<size_t>> small;  // by scale
    for (const size_t i : different()) {
      const Frame& frame = frames_[i];
      // Such a page is the picture itself, without padding, so its place is 0, 0.
      if (is_large(frame.picture))
        result_.places[i] = {add_page({frame.scale, frame.picture}), 0, 0};
      else if (!frame.picture.pixels.empty())
        small[frame.scale].push_back(i);
    }
    for (auto& [scale, frames] : small) {
      // A stable sort keeps frames of equal height in their order, so the same input gives the
      // same pages.
      std::stable_sort(frames.begin(), frames.end(),
                       [&](size_t a, size_t b) { return picture(a).height > picture(b).height; });
      while (!frames.empty()) frames = fill_page(scale, frames);
    }
    // A duplicate takes the place of its first equal, while a frame without one copies its own.
    for (size_t i = 0; i < frames_.size(); ++i) result_.places[i] = result_.places[same_as_[i]];
    return std::move(result_);
  }

 private:
  const Picture& picture(size_t i) const { return frames_[i].picture; }

  int add_page(Page page) {
    result_.pages.push_back(std::move(page));
    return static_cast<int>(result_.pages.size()) - 1;
  }

  std::vector<size_t> different() {
    std::vector<size_t> first;
    std::multimap<size_t, size_t> by_content;
    same_as_.resize(frames_.size());
    for (size_t i = 0; i < frames_.size(); ++i) {
      const std::vector<uint32_t>& pixels = picture(i).pixels;
      // The hash covers the pixels alone and may collide, so pictures and scales are compared
      // before two frames count as the same.
      const size_t hash = std::hash<std::string_view>()(
          {reinterpret_cast<const char*>(pixels.data()), pixels.size() * sizeof(uint32_t)});
      const auto [begin, end] = by_content.equal_range(hash);
      const auto same = std::find_if(begin, end, [&](const auto& other) {
        return picture(other.second) == picture(i) && frames_[other.second].scale == frames_[i].scale;
      });
      same_as_[i] = same != end ? same->second : i;
      if (same != end) continue;
      first.push_back(i);
      by_content.emplace(hash, i);
    }
    return first;
  }

  // Returns what didn't fit.
  std::vector<size_t> fill_page(double scale, const std::vector<size_t>& frames) {
    int64_t area = 0;
    int widest = 0;
    for (const size_t i : frames) {
      const int width = even(picture(i).width) + 2 * padding, height = even(picture(i).height) + 2 * padding;
      area += int64_t{width} * height;
      widest = std::max(widest, width);
    }
    // The page's number is known before the page exists, because nothing else is added until
    // add_page() below.
    const int width = page_width(area, widest), page = static_cast<int>(result_.pages.size());
    int used_height = 0;
    Skyline skyline(width, largest_page);
    std::vector<size_t> placed, left_over;
    for (const size_t i : frames) {
      const int height = even(picture(i).height) + 2 * padding;
      // A picture of 30 by 45 asks for a box of 34 by 50: sides rounded up to even, and padding at
      // both ends.
      const auto spot = skyline.place(even(picture(i).width) + 2 * padding, height);
      if (!spot) {
        left_over.push_back(i);
        continue;
      }
      result_.places[i] = {page, spot->x + padding, spot->y + padding};
      used_height = std::max(used_height, spot->y + height);
      placed.push_back(i);
    }
    // The page is created after the placing, when the height in use is known, and so the pictures
    // are pasted in a second pass.
    add_page({scale, Picture(width, used_height)});
    for (const size_t i : placed)
      paste(picture(i), result_.pages.back().picture, result_.places[i].x, result_.places[i].y);
    return left_over;
  }

  // A reference, so the caller's frames have to outlive the Packer.
  const std::vector<Frame>& frames_;
  std::vector<size_t> same_as_;
  Pages result_;
};

}  // namespace

Pages pack(const std::vector<Frame>& frames) {
  return Packer(frames).pack();
}
