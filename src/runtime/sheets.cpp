#include "sheets.h"

#include <deque>

#include "numbers.h"
#include "pictures.h"

namespace {
using sheets::layer_size, sheets::Pixels;

constexpr int half_sizes = 2;  // for pictures drawn smaller than at half their baked size
constexpr int most_layers = 7;
constexpr size_t layer_bytes = size_t(layer_size) * layer_size * 4 * 21 / 16;
constexpr int margin = 2;                   // around each baked picture, a copy of its rim
constexpr int64_t large = 1024 * 1024;      // a picture of more pixels has a texture of its own
constexpr int largest_texture = 4096;

std::string folder;
PictureIndex pictures;

struct Slot {
  SheetFrame frame;
  bool ready = false, own_texture = false;
};
std::vector<std::vector<Slot>> slots;  // as in the index
size_t own_textures_memory = 0;

// The pages read last: the next sprite is likely to be a neighbour.
std::deque<std::pair<int, Pixels>> recent_pages;

const Pixels& page_pixels(int number) {
  for (const auto& [known, pixels] : recent_pages) {
    if (known == number) return pixels;
  }
  if (recent_pages.size() == 2) recent_pages.pop_back();
  const BakedPage& page = pictures.pages[number];
  return recent_pages.emplace_front(number, Pixels{page.width, page.height, read_page(folder, number, page)}).second;
}

Pixels cut(const Pixels& page, int left, int top, int width, int height) {
  Pixels piece{width, height, {}};
  piece.rgba.reserve(size_t(width) * height * 4);
  for (int y = top; y < top + height; ++y) {
    const uint8_t* row = &page.rgba[(size_t(y) * page.width + left) * 4];
    piece.rgba.insert(piece.rgba.end(), row, row + size_t(width) * 4);
  }
  return piece;
}

Pixels halve(const Pixels& from) {
  Pixels to{from.width / 2, from.height / 2, {}};
  to.rgba.resize(size_t(to.width) * to.height * 4);
  for (int y = 0; y < to.height; ++y) {
    const uint8_t* upper = &from.rgba[size_t(y) * 2 * from.width * 4];
    const uint8_t* lower = upper + size_t(from.width) * 4;
    uint8_t* out = &to.rgba[size_t(y) * to.width * 4];
    for (int x = 0; x < to.width; ++x, upper += 8, lower += 8, out += 4) {
      for (int c = 0; c < 4; ++c) out[c] = uint8_t((upper[c] + upper[c + 4] + lower[c] + lower[c + 4] + 2) / 4);
    }
  }
  return to;
}

GLuint make_texture(int width, int height, int layers, int half_sizes) {
  GLuint texture;
  glGenTextures(1, &texture);
  glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
  for (int level = 0; level <= half_sizes; ++level) {
    glTexImage3D(GL_TEXTURE_2D_ARRAY, level, GL_RGBA8, width >> level, height >> level, layers, 0, GL_RGBA,
                 GL_UNSIGNED_BYTE, nullptr);
  }
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAX_LEVEL, half_sizes);
  return texture;
}

// The layers, filled in shelves: rows of pictures that are about equally high.
struct Shelf {
  int layer, top, height, used_width;
};
GLuint shared = 0;
int open_layers = 0, open_top = 0, forgotten = 0;
std::vector<Shelf> shelves;

// All at once: more of them in the middle of a battle would make it stop for a moment.
void make_layers() {
  shared = make_texture(layer_size, layer_size, most_layers, half_sizes);
  batch::texture_memory += most_layers * layer_bytes;
}

Shelf& find_shelf(int width, int height) {
  for (Shelf& shelf : shelves) {
    const bool fits = shelf.height >= height && shelf.used_width + width <= layer_size;
    if (fits && shelf.height <= height + std::max(height / 4, 8)) return shelf;
  }
  if (open_layers == 0 || open_top + height > layer_size) {
    if (open_layers == most_layers) sheets::forget();
    if (!shared) make_layers();
    ++open_layers;
    open_top = 0;
  }
  shelves.push_back({open_layers - 1, open_top, height, 0});
  open_top += height;
  return shelves.back();
}

Source put_alone(Pixels pixels, double& shrunk) {
  for (; std::max(pixels.width, pixels.height) > largest_texture; shrunk /= 2) pixels = halve(pixels);
  const GLuint texture = make_texture(pixels.width, pixels.height, 1, 0);
  glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, 0, pixels.width, pixels.height, 1, GL_RGBA, GL_UNSIGNED_BYTE,
                  pixels.rgba.data());
  own_textures_memory += pixels.rgba.size();
  batch::texture_memory += pixels.rgba.size();
  return {texture, 0, 0, 0, pixels.width, pixels.height};
}

bool is_large(const BakedFrame& baked) {
  return int64_t{baked.width} * baked.height > large || std::max(baked.width, baked.height) > layer_size - 2 * margin;
}

void load(const BakedFrame& baked, Slot& slot) {
  slot.ready = true;
  if (baked.page < 0 || baked.width == 0 || baked.height == 0) return;
  const Pixels& page = page_pixels(baked.page);
  SheetFrame frame;
  double shrunk = 1;
  slot.own_texture = is_large(baked);
  if (slot.own_texture) {
    frame.source = put_alone(cut(page, baked.x, baked.y, baked.width, baked.height), shrunk);
  } else {
    // With its margin, where the page has one.
    const int left = std::min(baked.x, margin), top = std::min(baked.y, margin);
    const int right = std::min(baked.x + baked.width + margin, page.width);
    const int bottom = std::min(baked.y + baked.height + margin, page.height);
    Source& source = frame.source = sheets::put(
        cut(page, baked.x - left, baked.y - top, right - baked.x + left, bottom - baked.y + top));
    source.left += left;
    source.top += top;
    source.right = source.left + baked.width;
    source.bottom = source.top + baked.height;
  }
  const double scale = pictures.pages[baked.page].scale;
  frame.box = {baked.left / scale, baked.top / scale, (baked.left + baked.width) / scale,
               (baked.top + baked.height) / scale};
  frame.u = frame.source.left - baked.left * shrunk;
  frame.v = frame.source.top - baked.top * shrunk;
  frame.density = scale * shrunk;
  slot.frame = frame;
}

void empty_slots() {
  slots.assign(pictures.frames.size(), {});
  for (size_t i = 0; i < slots.size(); ++i) slots[i].resize(pictures.frames[i].size());
}
}  // namespace

namespace sheets {
void start(const std::string& from) {
  folder = from;
  pictures = read_picture_index(folder);
  empty_slots();
}

void stop() {
  forget();
  glDeleteTextures(1, &shared);
  shared = 0;
}

const SheetFrame* find(Sprite sprite, double number) {
  if (!sprite || sprite.index >= int(slots.size()) || slots[sprite.index].empty()) return nullptr;
  const int wrapped = wrap(number, int(slots[sprite.index].size()));
  if (!slots[sprite.index][wrapped].ready) {
    // The other frames will follow soon, unless they are large.
    const auto& baked = pictures.frames[sprite.index];
    for (size_t i = 0; i < baked.size(); ++i) {
      Slot& slot = slots[sprite.index][i];
      if (!slot.ready && (int(i) == wrapped || !is_large(baked[i]))) load(baked[i], slot);
    }
    if (!slots[sprite.index][wrapped].ready) load(baked[wrapped], slots[sprite.index][wrapped]);  // forgotten meanwhile
  }
  const Slot& slot = slots[sprite.index][wrapped];
  return slot.frame.box.empty() ? nullptr : &slot.frame;
}

void forget() {
  batch::finish_all();
  for (auto& sprite : slots) {
    for (Slot& slot : sprite) {
      if (slot.own_texture) glDeleteTextures(1, &slot.frame.source.texture);
      slot = {};
    }
  }
  batch::texture_memory -= std::exchange(own_textures_memory, 0);
  recent_pages.clear();
  shelves.clear();
  open_layers = open_top = 0;
  ++forgotten;
}

Source put(const Pixels& pixels) {
  // Even places and sizes, so that half-size copies keep neighbours apart.
  Shelf& shelf = find_shelf((pixels.width + 3) & ~3, (pixels.height + 3) & ~3);
  const Source place{shared, shelf.layer, shelf.used_width, shelf.top, shelf.used_width + pixels.width,
                     shelf.top + pixels.height};
  shelf.used_width += (pixels.width + 3) & ~3;
  glBindTexture(GL_TEXTURE_2D_ARRAY, shared);
  Pixels smaller;
  const Pixels* level_pixels = &pixels;
  for (int level = 0; level <= half_sizes && level_pixels->width && level_pixels->height; ++level) {
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, place.left >> level, place.top >> level, place.layer,
                    level_pixels->width, level_pixels->height, 1, GL_RGBA, GL_UNSIGNED_BYTE, level_pixels->rgba.data());
    smaller = halve(*level_pixels);
    level_pixels = &smaller;
  }
  return place;
}

int times_forgotten() { return forgotten; }
}  // namespace sheets
