#include "sheets.h"

#include "numbers.h"
#include "pictures.h"
#include "skyline.h"

namespace {
using sheets::margin, sheets::sheet_size, sheets::Pixels, sheets::Use;

constexpr int half_sizes = 2;  // for pictures drawn smaller than at half their baked size
constexpr size_t most_sheets = 20;
constexpr int small_side = 148;         // of all that flies about in hundreds, and may hide one another
constexpr int64_t scene = 1024 * 1024;  // pixels that make one: it comes as sharp as it is shown, without half sizes
constexpr int largest_texture = 4096;
constexpr int lines_at_once = 64;  // of a large picture; half sizes need a multiple of four

PictureIndex pictures;

struct Slot {
  SheetFrame frame;
  bool ready = false, own_texture = false;
  Outline outline{};  // of a small picture
};
std::vector<std::vector<Slot>> slots;  // as in the index
size_t own_textures_memory = 0;
double window_scale = 1;

struct Sheet {
  GLuint texture = 0;
  bool holds_small = false;  // particles, limbs and letters: apart from large ones they need few sheets, so few calls
  int height = 0;            // of the first for large ones half at first: most rooms need no more
  Skyline free{sheet_size, height};
};
std::vector<Sheet> all_sheets;
int forgotten = 0;

constexpr size_t bytes_of(int width, int height, int half_sizes) {
  size_t bytes = 0;
  for (int level = 0; level <= half_sizes; ++level) bytes += size_t(width >> level) * size_t(height >> level) * 4;
  return bytes;
}

// Exact averages, two of the four colours at a time.
void halve(Pixels& picture) {
  constexpr uint32_t two_colours = 0xff00ff, half = 0x20002;
  const int width = picture.width / 2, height = picture.height / 2;
  for (int y = 0; y < height; ++y) {
    const uint32_t* upper = &picture.rgba[size_t(y) * 2 * picture.width];
    const uint32_t* lower = upper + picture.width;
    uint32_t* out = &picture.rgba[size_t(y) * width];  // never ahead of what is still to be read
    for (int x = 0; x < width; ++x, upper += 2, lower += 2) {
      uint32_t even = half, odd = half;
      for (const uint32_t pixel : {upper[0], upper[1], lower[0], lower[1]}) {
        even += pixel & two_colours;
        odd += pixel >> 8 & two_colours;
      }
      out[x] = (even >> 2 & two_colours) | (odd >> 2 & two_colours) << 8;
    }
  }
  picture = {width, height, std::move(picture.rgba)};
}

// Lines of a picture, and what they are at half their size. Changes `pixels`.
void fill(GLuint texture, int x, int y, Pixels& pixels, int half_sizes) {
  glBindTexture(GL_TEXTURE_2D, texture);
  for (int level = 0; pixels.width && pixels.height; ++level) {
    glTexSubImage2D(GL_TEXTURE_2D, level, x >> level, y >> level, pixels.width, pixels.height, GL_RGBA,
                    GL_UNSIGNED_BYTE, pixels.rgba.data());
    if (level == half_sizes) return;
    halve(pixels);
  }
}

// Its size can be divided by four: half-size copies share no pixel with a neighbour, or with what lay there before.
Pixels with_margin(const Pixels& picture) {
  const auto wider = [](int side) { return (side + 2 * margin + 3) & ~3; };
  Pixels pixels{wider(picture.width), wider(picture.height), {}};
  pixels.rgba.reserve(size_t(pixels.width) * pixels.height);
  for (int y = -margin; y < pixels.height - margin; ++y) {
    const uint32_t* line = &picture.rgba[size_t(std::clamp(y, 0, picture.height - 1)) * picture.width];
    pixels.rgba.insert(pixels.rgba.end(), margin, line[0]);
    pixels.rgba.insert(pixels.rgba.end(), line, line + picture.width);
    pixels.rgba.insert(pixels.rgba.end(), pixels.width - margin - picture.width, line[picture.width - 1]);
  }
  return pixels;
}

Source read_onto_sheet(PictureReader& reader, const BakedFrame& baked, Outline& outline) {
  Pixels pixels{baked.width, baked.height, std::vector<uint32_t>(size_t(baked.width) * baked.height)};
  reader.read(pixels.rgba.data(), pixels.rgba.size());
  if (std::max(baked.width, baked.height) <= small_side)
    outline = trace_outline(pixels.rgba.data(), baked.width, baked.height, baked.left, baked.top, baked.scale);
  return sheets::put(pixels);
}

Source read_alone(PictureReader& reader, const BakedFrame& baked, Use use, double& shrunk) {
  int width = baked.width, height = baked.height, halvings = 0;
  const auto too_sharp = [&] { return use != Use::Any && baked.scale * shrunk / 2 >= window_scale; };
  for (; std::max(width, height) > largest_texture || too_sharp(); shrunk /= 2, ++halvings) width /= 2, height /= 2;

  const int half_sizes_kept = use == Use::Scenery ? 0 : half_sizes;
  Source source{batch::make_texture(width, height, half_sizes_kept), 0, 0, width, height};
  own_textures_memory += bytes_of(width, height, half_sizes_kept);
  batch::texture_memory += bytes_of(width, height, half_sizes_kept);
  Pixels lines{};
  uint32_t all = ~0u;
  for (int y = 0; y < baked.height; y += lines_at_once) {
    lines = {baked.width, std::min(lines_at_once, baked.height - y), std::move(lines.rgba)};
    lines.rgba.resize(size_t(lines.width) * lines.height);
    reader.read(lines.rgba.data(), lines.rgba.size());
    for (const uint32_t pixel : lines.rgba) all &= pixel;
    for (int i = 0; i < halvings; ++i) halve(lines);
    fill(source.texture, 0, y >> halvings, lines, half_sizes_kept);
  }
  source.opaque = all >> 24 == 255;
  return source;
}

void load(const BakedFrame& baked, Slot& slot, Use use) {
  if (baked.width == 0 || baked.height == 0) {
    slot.ready = true;
    return;
  }
  PictureReader reader(pictures, baked);
  double shrunk = 1;
  const bool alone = std::max(baked.width, baked.height) > sheet_size - 2 * margin ||
                     baked.width * baked.height > sheet_size * sheet_size / 4;  // two of these may not fit on one
  SheetFrame frame;
  Outline outline;
  if (int64_t{baked.width} * baked.height > scene) use = Use::Scenery;
  frame.source = alone ? read_alone(reader, baked, use, shrunk) : read_onto_sheet(reader, baked, outline);
  frame.box = {baked.left / baked.scale, baked.top / baked.scale, (baked.left + baked.width) / baked.scale,
               (baked.top + baked.height) / baked.scale};
  frame.u = frame.source.left - baked.left * shrunk;
  frame.v = frame.source.top - baked.top * shrunk;
  frame.density = baked.scale * shrunk;
  slot = {frame, true, alone, std::move(outline)};  // only now: to make room everything may have been forgotten
}

void empty_slots() {
  slots.assign(pictures.frames.size(), {});
  for (size_t i = 0; i < slots.size(); ++i) slots[i].resize(pictures.frames[i].size());
}

void drop_sheet(const Sheet& sheet) {
  glDeleteTextures(1, &sheet.texture);
  batch::texture_memory -= bytes_of(sheet_size, sheet.height, half_sizes);
}

// Every room needs one of either kind, and making one takes a third of a frame: the first of each stays, empty.
void empty_sheets() {
  std::vector<Sheet> kept;
  for (Sheet& sheet : all_sheets) {
    if (std::ranges::find(kept, sheet.holds_small, &Sheet::holds_small) != kept.end()) {
      drop_sheet(sheet);
      continue;
    }
    sheet.free = Skyline(sheet_size, sheet.height);
    kept.push_back(std::move(sheet));
  }
  all_sheets = std::move(kept);
}

void add_sheet(bool is_small) {
  const bool is_first = std::ranges::find(all_sheets, is_small, &Sheet::holds_small) == all_sheets.end();
  const int height = is_first && !is_small ? sheet_size / 2 : sheet_size;
  all_sheets.push_back({batch::make_texture(sheet_size, height, half_sizes), is_small, height});
  batch::texture_memory += bytes_of(sheet_size, height, half_sizes);
}

// It stays the same texture, and all on it keeps its place.
void double_height(Sheet& sheet) {
  const size_t bytes = bytes_of(sheet_size, sheet.height, half_sizes);
  const auto pixels = std::make_unique_for_overwrite<uint32_t[]>(bytes / sizeof(uint32_t));
  glBindTexture(GL_TEXTURE_2D, sheet.texture);
  const auto each_level = [&](auto&& act) {
    uint32_t* first = pixels.get();
    for (int level = 0; level <= half_sizes; ++level) {
      const int width = sheet_size >> level, height = sheet.height >> level;
      act(level, width, height, first);
      first += width * height;
    }
  };
  each_level([](int level, int, int, uint32_t* first) {
    glGetTexImage(GL_TEXTURE_2D, level, GL_RGBA, GL_UNSIGNED_BYTE, first);
  });
  each_level([](int level, int width, int height, const uint32_t* first) {
    glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, width, 2 * height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    glTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, first);
  });
  sheet.height *= 2;
  sheet.free.set_height(sheet.height);
  batch::texture_memory += bytes;
}

std::optional<Skyline::Spot> find_spot(Sheet& sheet, int width, int height) {
  const std::optional<Skyline::Spot> spot = sheet.free.place(width, height);
  if (spot || sheet.height == sheet_size) return spot;
  double_height(sheet);
  return sheet.free.place(width, height);
}
}  // namespace

namespace sheets {
void start(const std::string& folder) {
  pictures = read_picture_index(folder);
  empty_slots();
}

void stop() {
  forget();
  std::ranges::for_each(all_sheets, drop_sheet);
  all_sheets.clear();
}

const SheetFrame* find(Sprite sprite, double number, Use use) {
  if (!sprite || sprite.index >= int(slots.size()) || slots[sprite.index].empty()) return nullptr;
  const int wrapped = wrap(number, int(slots[sprite.index].size()));
  Slot& slot = slots[sprite.index][wrapped];
  if (!slot.ready) load(pictures.frames[sprite.index][wrapped], slot, use);
  return slot.frame.box.empty() ? nullptr : &slot.frame;
}

const Outline* outline_of(Sprite sprite, double number) {
  if (!find(sprite, number)) return nullptr;
  const Slot& slot = slots[sprite.index][wrap(number, int(slots[sprite.index].size()))];
  return slot.outline.lines.empty() ? nullptr : &slot.outline;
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
  empty_sheets();
  ++forgotten;
}

void fit_scenes(double scale) {
  if (scale > window_scale) forget();
  window_scale = scale;
}

Source put(const Pixels& picture) {
  Pixels pixels = with_margin(picture);
  const bool is_small = std::max(pixels.width, pixels.height) <= small_side;
  std::optional<Skyline::Spot> spot;
  for (size_t i = 0; !spot; ++i) {
    if (i == most_sheets) forget(), i = 0;
    if (i == all_sheets.size()) add_sheet(is_small);
    if (all_sheets[i].holds_small == is_small) spot = find_spot(all_sheets[i], pixels.width, pixels.height);
    if (!spot) continue;
    fill(all_sheets[i].texture, spot->x, spot->y, pixels, half_sizes);
    const int left = spot->x + margin, top = spot->y + margin;
    return {all_sheets[i].texture, left, top, left + picture.width, top + picture.height};
  }
  return {};
}

int times_forgotten() { return forgotten; }
}  // namespace sheets
