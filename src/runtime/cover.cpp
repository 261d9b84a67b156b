/*
 * Finds, for pictures laid from the uppermost down, which part of each still shows. A trace first
 * boils a picture's alpha down to two spans for each of the game's lines; laying it then scales
 * those onto the target's rows, looks for free bits under the wider span and sets the bits under
 * the solid one. The bits pile up from call to call, so one Cover serves one stack of pictures in
 * one order. What is seen gets rounded outwards and what is solid inwards, so doubtful pixels
 * count as visible.
 */
#include "cover.h"

#include <algorithm>
#include <bit>

using Span = Outline::Span;

namespace {
constexpr int smoothing = 1;  // an edge reaches into the next pixel
constexpr int bits = 64;

// Thousands of times a frame: the library's own take several times as long.
int floor_of(double value) {
  const int cut = int(value);
  return cut - (cut > value);
}
int ceil_of(double value) { return -floor_of(-value); }

Span common(Span a, Span b) { return {std::max(a.from, b.from), std::min(a.to, b.to)}; }
// An empty span must not lend its bounds: {0, 0} around {10, 20} would otherwise grow to {0, 20}.
Span around(Span a, Span b) {
  if (a.from >= a.to) return b;
  if (b.from >= b.to) return a;
  return {std::min(a.from, b.from), std::max(a.to, b.to)};
}

int opacity(uint32_t pixel) { return int(pixel >> 24); }

Span seen_in(const uint32_t* line, int width) {
  Span seen{0, width};
  while (seen.from < seen.to && !opacity(line[seen.from])) ++seen.from;
  while (seen.from < seen.to && !opacity(line[seen.to - 1])) --seen.to;
  return seen;
}

Span longest_solid_in(const uint32_t* line, int width) {
  Span longest;
  // x runs on to width itself, so that a run reaching the line's end is closed too.
  for (int from = 0, x = 0; x <= width; ++x) {
    if (x < width && opacity(line[x]) == 255) continue;
    if (x - from > longest.to - longest.from) longest = {from, x};
    from = x + 1;
  }
  return longest;
}

// The pixels from `from` to `to` of the words' bits
uint64_t mask(int word, int from, int to) {
  // For 60 to 70, word 0 gives bits 60 to 63 and word 1 bits 0 to 5. The word has to overlap the
  // span, or a shift would reach 64, which is undefined.
  const int first = std::max(from - word * bits, 0), last = std::min(to - word * bits, bits);
  return (~uint64_t{0} << first) & (~uint64_t{0} >> (bits - last));
}

Span free_in(const uint64_t* row, Span span) {
  for (int word = span.from / bits; word * bits < span.to; ++word) {
    const uint64_t free = ~row[word] & mask(word, span.from, span.to);
    if (!free) continue;
    const int from = word * bits + std::countr_zero(free);
    // This needs no end test: the word that gave `from` has a free bit, so the search stops there
    // at the latest.
    for (int last = (span.to - 1) / bits;; --last)
      if (const uint64_t end = ~row[last] & mask(last, span.from, span.to))
        return {from, (last + 1) * bits - std::countl_zero(end)};
  }
  return {};
}

void fill(uint64_t* row, Span span) {
  for (int word = span.from / bits; word * bits < span.to; ++word) row[word] |= mask(word, span.from, span.to);
}
}  // namespace

Outline trace_outline(const uint32_t* pixels, int width, int height, int left, int top, double density) {
  std::vector<Outline::Line> fine(static_cast<size_t>(height));
  for (int y = 0; y < height; ++y) {
    const uint32_t* line = pixels + ptrdiff_t(y) * width;
    fine[size_t(y)] = {seen_in(line, width), longest_solid_in(line, width)};
  }
  Outline outline;
  outline.top = floor_of(top / density) - smoothing;
  const int end = ceil_of((top + height) / density) + smoothing;
  for (int line = outline.top; line < end; ++line) {
    const int from = floor_of((line - smoothing) * density) - top;
    const int to = ceil_of((line + 1 + smoothing) * density) - top;
    Span seen, solid{0, width};
    for (int y = from; y < to; ++y) {
      const bool inside = y >= 0 && y < height;
      if (inside) seen = around(seen, fine[size_t(y)].seen);
      // A row beyond the picture shows what is below, so it leaves nothing solid.
      solid = inside ? common(solid, fine[size_t(y)].solid) : Span{};
    }
    Outline::Line& coarse = outline.lines.emplace_back();
    if (seen.from < seen.to)
      coarse.seen = {floor_of((left + seen.from) / density) - smoothing,
                     ceil_of((left + seen.to) / density) + smoothing};
    if (solid.from < solid.to)
      coarse.solid = {ceil_of((left + solid.from) / density) + smoothing,
                      floor_of((left + solid.to) / density) - smoothing};
  }
  return outline;
}

Cover::Cover(int width, int height)
    : width_(width), height_(height), words_(size_t(width + bits - 1) / bits), hidden_(words_ * size_t(height)) {}

Box Cover::lay_below(const Outline& outline, double x, double y, double scale, bool opaque) {
  const int lines = int(outline.lines.size());
  const int first = std::max(floor_of(y + outline.top * scale), 0);
  const int end = std::min(ceil_of(y + (outline.top + lines) * scale), height_);
  int left = width_, right = 0, top = height_, bottom = 0;
  const double step = 1 / scale;
  double line_there = (first - y) * step - outline.top;
  for (int number = first; number < end; ++number, line_there += step) {
    const int from = std::max(floor_of(line_there), 0), to = std::min(ceil_of(line_there + step), lines);
    Span seen, solid{0, opaque ? width_ : 0};
    for (int line = from; line < to; ++line) {
      seen = around(seen, outline.lines[size_t(line)].seen);
      solid = common(solid, outline.lines[size_t(line)].solid);
    }
    if (seen.from >= seen.to) continue;
    uint64_t* row = &hidden_[size_t(number) * words_];
    seen = {std::max(floor_of(x + seen.from * scale), 0), std::min(ceil_of(x + seen.to * scale), width_)};
    const Span free = seen.from < seen.to ? free_in(row, seen) : Span{};
    // solid lies within seen, so a row with nothing free has nothing to fill either.
    if (free.from >= free.to) continue;
    left = std::min(left, free.from), right = std::max(right, free.to);
    top = std::min(top, number), bottom = number + 1;
    if (solid.from >= solid.to) continue;
    solid = {std::max(ceil_of(x + solid.from * scale), 0), std::min(floor_of(x + solid.to * scale), width_)};
    if (solid.from < solid.to) fill(row, solid);
  }
  if (left >= right) return {};
  return {(left - x) / scale, (top - y) / scale, (right - x) / scale, (bottom - y) / scale};
}
