/*
 * Cuts a frame's picture down to its visible pixels, and compresses pixels with zstd. What
 * trimming removes at the left and top is added to the frame's offsets, so the picture keeps its
 * place on the canvas.
 */
#include "picture.h"

#include <zstd.h>

#include <algorithm>

void trim(Frame& frame) {
  const Picture& whole = frame.picture;
  // Inside out at first, so that the first row with a visible pixel sets every edge; right and
  // bottom lie one past the last such pixel.
  int left = whole.width, top = whole.height, right = 0, bottom = 0;
  for (int y = 0; y < whole.height; ++y) {
    const uint32_t* row = whole.row(y);
    const uint32_t* end = row + whole.width;
    const auto seen = [](uint32_t pixel) { return pixel != 0; };
    const uint32_t* first = std::find_if(row, end, seen);
    if (first == end) continue;
    const uint32_t* last = end;
    while (last[-1] == 0) --last;
    left = std::min(left, static_cast<int>(first - row));
    right = std::max(right, static_cast<int>(last - row));
    top = std::min(top, y);
    bottom = y + 1;
  }
  if (bottom == 0) {  // nothing at all
    frame.picture = Picture();
    return;
  }
  left = std::max(left - 1, 0);
  top = std::max(top - 1, 0);
  constexpr int large = 500'000;  // pixels: the game may keep it at half its size, and every second one must stay one
  // After the spare pixel is added, a left of 7 becomes 6; rounding down can't cut into what is
  // visible.
  if (whole.width * whole.height > large) left -= left % 2, top -= top % 2;
  right = std::min(right + 1, whole.width);
  bottom = std::min(bottom + 1, whole.height);

  Picture trimmed(right - left, bottom - top);
  for (int y = 0; y < trimmed.height; ++y) std::copy_n(whole.row(top + y) + left, trimmed.width, trimmed.row(y));
  frame.left += left;
  frame.top += top;
  frame.picture = std::move(trimmed);
}

std::string pack_pixels(const Picture& picture) {
  constexpr int window = 18;  // 256 KB: what the game must remember of a picture while it unpacks the rest
  const size_t size = picture.pixels.size() * sizeof(uint32_t);
  std::string packed(ZSTD_compressBound(size), '\0');
  ZSTD_CCtx* packer = ZSTD_createCCtx();
  ZSTD_CCtx_setParameter(packer, ZSTD_c_compressionLevel, 3);
  ZSTD_CCtx_setParameter(packer, ZSTD_c_windowLog, window);
  // The buffer had room for the worst case; it shrinks to the bytes written.
  packed.resize(ZSTD_compress2(packer, packed.data(), packed.size(), picture.pixels.data(), size));
  ZSTD_freeCCtx(packer);
  return packed;
}
