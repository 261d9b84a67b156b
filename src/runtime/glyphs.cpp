/*
 * Draws letters with FreeType, puts them on shared sheets and tells how wide they are. A lookup
 * tries a font's hands in turn; the advance is measured once per letter at the game's own size,
 * while pictures are made for each size and outline and kept until the sheets forget theirs. start
 * has to come first, as faces are opened from its library, on demand. A letter that can't be
 * loaded gives an empty Glyph or a zero advance, but a font file that isn't found throws.
 */
#include "glyphs.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <filesystem>
#include <map>
#include <stdexcept>

#include "sheets.h"

namespace {
// A font file and how its letters are drawn. Titles have a playful hand; what is small and bold stays plain.
struct Hand {
  const char* file;
  double size;    // so that a Chinese character is as wide as the font is high
  double weight;  // how much thicker, of the font's height
};
constexpr Hand plain{"wqy-microhei.ttc", 1, 0}, bold{"wqy-microhei.ttc", 1, 0.025},
    playful{"zcool-kuaile.woff", 1.087, 0}, round_latin{"fredoka.woff", 1, 0};

struct FontRow {
  int em, line_height;
  std::array<const Hand*, 3> hands;  // the first that knows a letter draws it
};
constexpr std::array<FontRow, 6> fonts{{
    {16, 18, {&plain}},
    {12, 13, {&plain}},
    {16, 18, {&round_latin, &bold}},
    {21, 24, {&round_latin, &bold}},
    {24, 27, {&round_latin, &playful, &bold}},
    {37, 42, {&round_latin, &playful, &bold}},
}};
const FontRow& row(Font font) { return fonts[size_t(font)]; }

FT_Library library = nullptr;
std::string folder;
std::map<std::string_view, FT_Face> faces;  // by file

// The game's own font files come first, then where Debian keeps them.
FT_Face open_face(const std::string& file) {
  for (const std::string& path : {folder + "/fonts/" + file, "/usr/share/fonts/truetype/wqy/" + file}) {
    FT_Face face;
    if (std::filesystem::exists(path) && !FT_New_Face(library, path.c_str(), 0, &face)) return face;
  }
  throw std::runtime_error("找不到字体 " + file + "，请重新安装游戏。");
}

// Opened when first needed: unpacking them all would hold up the first picture.
FT_Face face_of(const Hand& hand) {
  FT_Face& face = faces[hand.file];
  if (!face) face = open_face(hand.file);
  return face;
}

struct Letter {
  const Hand* hand;
  FT_Face face;
  FT_UInt index;
};
Letter look_up(Font font, char32_t letter) {
  Letter found{};
  for (const Hand* hand : row(font).hands) {
    if (!hand) break;
    const FT_Face face = face_of(*hand);
    found = {hand, face, FT_Get_Char_Index(face, letter)};
    if (found.index) break;
  }
  // If no hand knows the letter, this is the last one with index 0, FreeType's missing glyph.
  return found;
}

std::array<std::unordered_map<char32_t, double>, fonts.size()> advances;
std::unordered_map<uint64_t, Glyph> found_before;

int forgotten_before = 0;

Glyph make(Font font, char32_t letter, int em_pixels, double outline) {
  const auto [hand, face, index] = look_up(font, letter);
  // Sizes are in 1/64 of a point, and at 72 dpi a point is a pixel: 20 pixels in the playful hand
  // give 20 * 1.087 * 64, cut to 1391.
  FT_Set_Char_Size(face, 0, FT_F26Dot6(em_pixels * hand->size * 64), 72, 72);
  if (FT_Load_Glyph(face, index, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT)) return {};
  FT_Glyph drawn;
  if (FT_Get_Glyph(face->glyph, &drawn)) return {};
  // Bold at 40 pixels adds 0.025 * 40 = 1 pixel on each side, on top of the outline.
  if (const double thicker = outline + hand->weight * em_pixels; thicker > 0) {
    FT_Stroker stroker;
    FT_Stroker_New(library, &stroker);
    FT_Stroker_Set(stroker, FT_Fixed(thicker * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    FT_Glyph_StrokeBorder(&drawn, stroker, false, true);
    FT_Stroker_Done(stroker);
  }
  Glyph glyph;
  // On success the bitmap takes the place of `drawn` and the old glyph is freed, so the one
  // FT_Done_Glyph below fits both outcomes.
  if (!FT_Glyph_To_Bitmap(&drawn, FT_RENDER_MODE_NORMAL, nullptr, true)) {
    const auto picture = reinterpret_cast<FT_BitmapGlyph>(drawn);
    const int width = int(picture->bitmap.width), height = int(picture->bitmap.rows);
    constexpr int rim = 1;  // clear: edges that fall between two pixels fade out
    if (width && height && std::max(width, height) + 2 * (rim + sheets::margin) <= sheets::sheet_size) {
      sheets::Pixels pixels{width + 2 * rim, height + 2 * rim, {}};
      pixels.rgba.resize(size_t(pixels.width) * pixels.height);
      for (int y = 0; y < height; ++y) {
        const uint8_t* line = picture->bitmap.buffer + ptrdiff_t(y) * picture->bitmap.pitch;
        uint32_t* out = &pixels.rgba[size_t(y + rim) * pixels.width + rim];
        // Coverage goes into all four bytes, so 128 becomes 0x80808080: white, already multiplied
        // by its alpha.
        for (int x = 0; x < width; ++x) out[x] = line[x] * 0x01010101u;
      }
      // FreeType counts `top` upwards from the baseline, hence the minus; both offsets step back
      // by the rim.
      glyph = {sheets::put(pixels), picture->left - rim, -picture->top - rim};
    }
  }
  FT_Done_Glyph(drawn);
  return glyph;
}
}  // namespace

namespace glyphs {
void start(const std::string& assets) {
  if (FT_Init_FreeType(&library)) throw std::runtime_error("无法启动字体引擎。");
  folder = assets;
}

void stop() {
  // This frees the faces too, so the map only has to drop its pointers.
  FT_Done_FreeType(library);
  library = nullptr;
  faces.clear();
  found_before.clear();
}

bool open_one_more() {
  // bold is left out as it shares plain's file.
  for (const Hand& hand : {plain, playful, round_latin}) {
    if (faces.contains(hand.file)) continue;
    face_of(hand);
    return true;
  }
  return false;
}

// Whole pixels, so that a text takes the same room in every window.
double advance(Font font, char32_t letter) {
  // Answered before the table is touched, so no 0 is remembered from before start.
  if (!library) return 0;
  const auto [place, is_new] = advances[size_t(font)].try_emplace(letter, 0);
  if (is_new) {
    const auto [hand, face, index] = look_up(font, letter);
    FT_Set_Char_Size(face, 0, FT_F26Dot6(row(font).em * hand->size * 64), 72, 72);
    if (!FT_Load_Glyph(face, index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) {
      place->second = std::round(double(face->glyph->linearHoriAdvance) / 65536);
    }
  }
  return place->second;
}

int em(Font font) { return row(font).em; }
int line_height(Font font) { return row(font).line_height; }
int baseline(Font font) { return int(std::round((row(font).line_height - row(font).em) / 2.0 + row(font).em * 0.86)); }

Glyph find(Font font, char32_t letter, int em_pixels, double outline) {
  // The letter takes 21 bits, the font 3, em_pixels 12 and the outline, in sixteenths, the rest.
  // em_pixels must stay below 4096 or keys would mix.
  const uint64_t key =
      uint64_t(letter) | uint64_t(font) << 21 | uint64_t(em_pixels) << 24 | uint64_t(outline * 16) << 36;
  // Remembered glyphs hold places on the sheets, which are void once those were forgotten.
  if (forgotten_before != sheets::times_forgotten()) found_before.clear();
  forgotten_before = sheets::times_forgotten();
  auto known = found_before.find(key);
  if (known == found_before.end()) known = found_before.emplace(key, make(font, letter, em_pixels, outline)).first;
  return known->second;
}
}  // namespace glyphs
