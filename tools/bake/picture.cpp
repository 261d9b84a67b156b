#include "picture.h"

#include <zstd.h>

#include <algorithm>
#include <stdexcept>

#include "text.h"

void trim(Frame& frame) {
  const Picture& whole = frame.picture;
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
  right = std::min(right + 1, whole.width);
  bottom = std::min(bottom + 1, whole.height);

  Picture trimmed(right - left, bottom - top);
  for (int y = 0; y < trimmed.height; ++y) std::copy_n(whole.row(top + y) + left, trimmed.width, trimmed.row(y));
  frame.left += left;
  frame.top += top;
  frame.picture = std::move(trimmed);
}

void write_pixels(const std::filesystem::path& path, const std::vector<const Picture*>& pictures) {
  std::string bytes;
  for (const Picture* picture : pictures)
    bytes.append(reinterpret_cast<const char*>(picture->pixels.data()), picture->pixels.size() * sizeof(uint32_t));
  std::string packed(ZSTD_compressBound(bytes.size()), '\0');
  packed.resize(ZSTD_compress(packed.data(), packed.size(), bytes.data(), bytes.size(), 3));
  write_if_changed(path, packed);
}

void read_pixels(const std::filesystem::path& path, const std::vector<Picture*>& pictures) {
  size_t size = 0;
  for (const Picture* picture : pictures) size += picture->pixels.size() * sizeof(uint32_t);
  const std::string packed = read_text(path);
  std::string bytes(size, '\0');
  if (ZSTD_decompress(bytes.data(), size, packed.data(), packed.size()) != size)
    throw std::runtime_error(path.string() + " is damaged");
  const char* next = bytes.data();
  for (Picture* picture : pictures) {
    const size_t part = picture->pixels.size() * sizeof(uint32_t);
    std::copy_n(next, part, reinterpret_cast<char*>(picture->pixels.data()));
    next += part;
  }
}
