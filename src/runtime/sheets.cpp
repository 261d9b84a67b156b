#include "sheets.h"

#include <map>

#include "numbers.h"
#include "pictures.h"

namespace {
constexpr int half_sizes = 2, largest_texture = 4096;
constexpr size_t most_layer_memory = 170'000'000;

struct Page {
  int layer = -1;
  GLuint own_texture = 0;
  size_t own_bytes = 0;
  double shrunk = 1;  // a page too large for the graphics card
  int64_t used = 0;
  bool ready() const { return layer >= 0 || own_texture; }
};

struct Pixels {
  int width, height;
  std::vector<uint8_t> rgba;
};

std::string folder;
PictureIndex pictures;
std::vector<Page> pages;
int64_t uses = 0;

GLuint shared = 0;
int size = 1024;
std::vector<bool> taken;  // by layer

size_t layer_bytes() { return size_t(size) * size * 4 * 21 / 16; }
int most_layers() { return std::max(int(most_layer_memory / layer_bytes()), 4); }

// Opacity is multiplied in, so a plain average is right.
Pixels halve(const Pixels& from) {
  Pixels to{std::max(1, from.width / 2), std::max(1, from.height / 2), {}};
  to.rgba.resize(size_t(to.width) * to.height * 4);
  const int next = from.width > 1 ? 4 : 0;
  for (int y = 0; y < to.height; ++y) {
    const uint8_t* upper = &from.rgba[size_t(y) * 2 * from.width * 4];
    const uint8_t* lower = from.height > 1 ? upper + size_t(from.width) * 4 : upper;
    uint8_t* out = &to.rgba[size_t(y) * to.width * 4];
    for (int x = 0; x < to.width; ++x, upper += 8, lower += 8, out += 4) {
      for (int c = 0; c < 4; ++c) out[c] = uint8_t((upper[c] + upper[c + next] + lower[c] + lower[c + next] + 2) / 4);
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

void add_layers() {
  batch::finish_all();
  const int before = int(taken.size()), after = std::clamp(before * 2, 1, most_layers());
  const GLuint larger = make_texture(size, size, after, half_sizes);
  GLuint reader;
  glGenFramebuffers(1, &reader);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, reader);
  for (int layer = 0; layer < before; ++layer) {
    for (int level = 0; level <= half_sizes; ++level) {
      glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, shared, level, layer);
      glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, 0, layer, 0, 0, size >> level, size >> level);
    }
  }
  glDeleteFramebuffers(1, &reader);
  glDeleteTextures(1, &shared);
  shared = larger;
  taken.resize(after);
  batch::texture_memory += (after - before) * layer_bytes();
}

// The page that was drawn longest ago makes room.
void drop_oldest_page() {
  batch::finish_all();
  Page* oldest = nullptr;
  for (Page& page : pages) {
    if (page.layer >= 0 && (!oldest || page.used < oldest->used)) oldest = &page;
  }
  if (oldest) sheets::give_back_layer(std::exchange(oldest->layer, -1));
}

void load(int number) {
  Page& page = pages[number];
  const BakedPage& baked = pictures.pages[number];
  Pixels pixels{baked.width, baked.height, read_page(folder, number, baked)};
  if (baked.width <= size && baked.height <= size) {
    page.layer = sheets::take_layer();
    glBindTexture(GL_TEXTURE_2D_ARRAY, shared);
    for (int level = 0; level <= half_sizes; ++level) {
      if (level) pixels = halve(pixels);
      glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, 0, page.layer, pixels.width, pixels.height, 1, GL_RGBA,
                      GL_UNSIGNED_BYTE, pixels.rgba.data());
    }
    return;
  }
  for (page.shrunk = 1; std::max(pixels.width, pixels.height) > largest_texture; page.shrunk /= 2) {
    pixels = halve(pixels);
  }
  page.own_texture = make_texture(pixels.width, pixels.height, 1, 0);
  page.own_bytes = pixels.rgba.size();
  batch::texture_memory += page.own_bytes;
  glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, 0, pixels.width, pixels.height, 1, GL_RGBA, GL_UNSIGNED_BYTE,
                  pixels.rgba.data());
}

SheetFrame place(const BakedFrame& baked, const Page& page, double scale) {
  const double shrunk = page.shrunk;
  const Source source{page.own_texture ? page.own_texture : shared,
                      std::max(page.layer, 0),
                      int(baked.x * shrunk),
                      int(baked.y * shrunk),
                      int((baked.x + baked.width) * shrunk),
                      int((baked.y + baked.height) * shrunk)};
  const Box box{baked.left / scale, baked.top / scale, (baked.left + baked.width) / scale,
                (baked.top + baked.height) / scale};
  return {source, box, (baked.x - baked.left) * shrunk, (baked.y - baked.top) * shrunk, scale * shrunk};
}
}  // namespace

namespace sheets {
void start(const std::string& from) {
  folder = from;
  pictures = read_picture_index(folder);
  pages.assign(pictures.pages.size(), {});
  std::map<int, int> sizes;
  for (const BakedPage& page : pictures.pages) ++sizes[std::max(page.width, page.height)];
  int most = 0;
  for (const auto& [side, count] : sizes) {
    if (count > most && side >= 512 && side <= 2048) most = count, size = side;
  }
}

void stop() {
  pages.clear();
  taken.clear();
  shared = 0;
}

const SheetFrame* find(Sprite sprite, double frame) {
  if (!sprite || sprite.index >= int(pictures.frames.size()) || pictures.frames[sprite.index].empty()) return nullptr;
  const auto& all = pictures.frames[sprite.index];
  const BakedFrame& baked = all[wrap(frame, int(all.size()))];
  if (baked.page < 0 || baked.width == 0 || baked.height == 0) return nullptr;
  Page& page = pages[baked.page];
  if (!page.ready()) load(baked.page);
  page.used = ++uses;
  static SheetFrame found;
  found = place(baked, page, pictures.pages[baked.page].scale);
  return &found;
}

void forget_large() {
  batch::finish_all();
  for (Page& page : pages) {
    if (!page.own_texture) continue;
    glDeleteTextures(1, &page.own_texture);
    batch::texture_memory -= page.own_bytes;
    page = {};
  }
}

int take_layer() {
  auto find_free = [] { return std::find(taken.begin(), taken.end(), false); };
  if (find_free() == taken.end()) {
    if (int(taken.size()) < most_layers()) add_layers();
    else drop_oldest_page();
  }
  const auto free = find_free();
  *free = true;
  return int(free - taken.begin());
}

void give_back_layer(int layer) { taken[layer] = false; }
int layer_size() { return size; }
GLuint texture() { return shared; }

void write(int layer, int x, int y, int width, int height, const uint8_t* pixels) {
  glBindTexture(GL_TEXTURE_2D_ARRAY, shared);
  glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, x, y, layer, width, height, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
}
}  // namespace sheets
