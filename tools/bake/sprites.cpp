/*
 * Draws the frames of SVG sheets into pictures for baking. draw_sprites opens a Sheet and matches
 * each id with a dot to a row of the sprite table; draw_frame renders that group with a border,
 * checks that it stays inside its canvas, then cuts off the border and trims. Complaints are
 * gathered and thrown together at the end of the sheet. Sizes in the table count pixels of the
 * game; pictures hold them times scale. rows_used tells which table rows a sheet depends on, and
 * draw_stand_in makes a labelled grey box for a sprite.
 */
#include "sprites.h"

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <memory>
#include <optional>
#include <pugixml.hpp>
#include <set>
#include <sstream>
#include <stdexcept>

#include "runtime/pictures.h"

namespace fs = std::filesystem;

namespace {

constexpr int largest_side = 4096;  // of a picture at full sharpness; larger maps would fill the graphics memory
constexpr int margin = 24;          // drawn around the canvas to see what leaves it, in pixels of the game
constexpr int soft_edge = 2;        // of these may stand outside the canvas: an outline, a spark

struct FrameId {
  std::string sprite;
  int number;
};

// "sprZombie.0"
std::optional<FrameId> frame_id(std::string_view id) {
  const size_t dot = id.find('.');
  if (dot == id.npos) return {};
  FrameId result{std::string(id.substr(0, dot)), 0};
  // The number must reach to the very end: "sprZombie.12" gives 12, while "sprZombie." and
  // "sprZombie.1a" are refused.
  const auto [end, error] = std::from_chars(id.data() + dot + 1, id.data() + id.size(), result.number);
  if (error != std::errc() || end != id.data() + id.size() || result.number < 0) return {};
  return result;
}

struct Point {
  double x = 0, y = 0;
};

// Where the origin of a group lies on the sheet.
Point translation(const pugi::xml_node& node) {
  Point sum;
  // Groups may be nested, so the shifts of all parents up to the root add up.
  for (pugi::xml_node at = node; at; at = at.parent()) {
    const std::string text = at.attribute("transform").value();
    if (text.empty()) continue;
    double x = 0, y = 0;
    char bracket = 0, rest = 0;
    // "translate(12, 7)" yields 3 values; the fourth catches whatever follows the bracket, such as
    // a rotate, which a plain sum can't express.
    const int found = std::sscanf(text.c_str(), " translate( %lf%*[ ,]%lf %c %c", &x, &y, &bracket, &rest);
    if (found != 3 || bracket != ')') {
      // "translate(12)" moves sideways only, so nothing read into y by the first try may stay.
      y = 0;
      if (std::sscanf(text.c_str(), " translate( %lf %c %c", &x, &bracket, &rest) != 2 || bracket != ')')
        throw std::runtime_error("must be placed by a translate alone, not by '" + text + "'");
    }
    sum.x += x;
    sum.y += y;
  }
  return sum;
}

// The sheet as librsvg draws it.
class Sheet {
 public:
  explicit Sheet(const fs::path& file) {
    const pugi::xml_parse_result parsed = document_.load_file(file.c_str());
    if (!parsed) throw std::runtime_error(std::string("is no SVG: ") + parsed.description());
    pugi::xml_node root = document_.child("svg");
    if (!root) throw std::runtime_error("is no SVG: it has no <svg>");
    std::istringstream view(root.attribute("viewBox").value());
    if (!(view >> left_ >> top_ >> width_ >> height_)) throw std::runtime_error("needs a viewBox with four numbers");

    // Frames may stand beside the part of the sheet that a viewer shows.
    root.remove_attribute("width");
    root.remove_attribute("height");
    root.remove_attribute("overflow");
    root.append_attribute("overflow") = "visible";
    std::ostringstream text;
    document_.save(text, "", pugi::format_raw);
    const std::string svg = text.str();
    GError* error = nullptr;
    handle_.reset(rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error));
    if (!handle_) fail(error);
  }

  std::vector<pugi::xml_node> frames() const {
    std::vector<pugi::xml_node> result;
    for (const pugi::xpath_node& found : document_.select_nodes("//*[contains(@id, '.')][not(ancestor::defs)]"))
      result.push_back(found.node());
    return result;
  }

  // One group alone, with the sheet's point `at` in the top left corner of the picture.
  Picture draw(const char* id, Point at, int width, int height, double scale) const {
    // cairo draws straight into these pixels, so the picture has to outlive the surface; rows of
    // width * 4 bytes without padding match Picture::row.
    Picture picture(width, height);
    const std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
        cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(picture.pixels.data()),
                                            CAIRO_FORMAT_ARGB32, width, height, width * 4),
        cairo_surface_destroy);
    const std::unique_ptr<cairo_t, void (*)(cairo_t*)> cairo(cairo_create(surface.get()), cairo_destroy);
    // At scale 2 and at.x 100, the sheet's 130 lands on column 60: the viewport puts it at 260,
    // and this shift takes off 200.
    cairo_translate(cairo.get(), -at.x * scale, -at.y * scale);
    const RsvgRectangle view{left_ * scale, top_ * scale, width_ * scale, height_ * scale};
    GError* error = nullptr;
    if (!rsvg_handle_render_layer(handle_.get(), cairo.get(), ('#' + std::string(id)).c_str(), &view, &error))
      fail(error);
    // cairo may hold back drawing; the pixels are complete only after the flush.
    cairo_surface_flush(surface.get());
    // 0x80402010 becomes 0x80102040: red and blue change places.
    for (uint32_t& pixel : picture.pixels)  // from cairo's order of colours to red, green, blue, opacity
      pixel = (pixel & 0xff00ff00) | (pixel & 0xff) << 16 | (pixel >> 16 & 0xff);
    return picture;
  }

 private:
  [[noreturn]] static void fail(GError* error) {
    const std::string message = error->message;
    g_error_free(error);
    throw std::runtime_error("can't be drawn: " + message);
  }

  struct Unref {
    void operator()(RsvgHandle* handle) const { g_object_unref(handle); }
  };
  pugi::xml_document document_;
  std::unique_ptr<RsvgHandle, Unref> handle_;
  double left_ = 0, top_ = 0, width_ = 0, height_ = 0;
};

// How far clearly visible pixels reach beyond the middle of the picture, in pixels of the picture.
int reach_beyond(const Picture& picture, int border) {
  int reach = 0;
  for (int y = 0; y < picture.height; ++y) {
    // Positive outside the middle: with 100 rows and a border of 20, row 15 and row 84 both give
    // 5.
    const int out_y = std::max(border - y, y - (picture.height - 1 - border));
    for (int x = 0; x < picture.width; ++x) {
      const int out = std::max({out_y, border - x, x - (picture.width - 1 - border)});
      // The opacity is the top byte; above 24 of 255, about a tenth, counts as visible.
      if (out > reach && picture.row(y)[x] >> 24 > 24) reach = out;
    }
  }
  return reach;
}

// A scene fills its canvas to the edge and is cut off there, whatever runs over it.
bool is_scene(const Picture& picture) {
  const auto solid = [&](int x, int y) { return picture.row(y)[x] >> 24 == 255; };
  return solid(0, 0) && solid(picture.width - 1, 0) && solid(0, picture.height - 1) &&
         solid(picture.width - 1, picture.height - 1);
}

Picture middle(const Picture& picture, int border) {
  Picture result(picture.width - 2 * border, picture.height - 2 * border);
  for (int y = 0; y < result.height; ++y) std::copy_n(picture.row(y + border) + border, result.width, result.row(y));
  return result;
}

Frame draw_frame(const Sheet& sheet, const pugi::xml_node& node, const FrameId& id, const SpriteRow& row) {
  Frame frame{id.sprite, id.number, row.scale(), 0, 0, {}};
  // The origin of the group is the sprite's origin, so the canvas begins xorigin and yorigin
  // before it.
  const Point origin = translation(node);
  const int border = static_cast<int>(margin * frame.scale);
  const auto baked = [&](int length) { return static_cast<int>(std::ceil(length * frame.scale)); };
  const Picture picture =
      sheet.draw(node.attribute("id").value(), {origin.x - row.xorigin - margin, origin.y - row.yorigin - margin},
                 baked(row.width) + 2 * border, baked(row.height) + 2 * border, frame.scale);
  const bool scene = is_scene(middle(picture, border));
  // A scene is cut at the canvas; others keep their soft edge beyond it.
  const int kept = scene ? 0 : static_cast<int>(soft_edge * frame.scale);
  // Back to pixels of the game: at scale 2, a reach of 6 is 3 and too far.
  const double reach = reach_beyond(picture, border) / frame.scale;
  if (!scene && reach > soft_edge) {
    std::ostringstream text;
    text << "leaves its canvas of " << row.width << " x " << row.height << " by " << reach << " pixels";
    throw std::runtime_error(text.str());
  }
  // Negative, as the kept edge begins outside the canvas; trim then adds what it cuts off.
  frame.left = frame.top = -kept;
  frame.picture = middle(picture, border - kept);
  trim(frame);
  return frame;
}

}  // namespace

// A sprite whose longer side would pass 4096 is baked at scale 1 instead.
double SpriteRow::scale() const { return std::max(width, height) * pictures_scale > largest_side ? 1 : pictures_scale; }

SpriteRows sprite_rows(const Table& sprites) {
  SpriteRows rows;
  for (size_t i = 0; i < sprites.size(); ++i) {
    const SpriteRow row{sprites.number(i, "frames"), sprites.number(i, "width"), sprites.number(i, "height"),
                        sprites.number(i, "ox"), sprites.number(i, "oy")};
    if (row.frames < 1 || row.width < 1 || row.height < 1) sprites.fail(i, "needs a frame and a size");
    if (!rows.emplace(sprites.get(i, "name"), row).second) sprites.fail(i, "stands in the table twice");
  }
  return rows;
}

std::vector<Frame> draw_sprites(const fs::path& file, const SpriteRows& rows) {
  std::vector<Frame> frames;
  std::set<std::string> seen;
  std::string wrong;
  const auto complain = [&](const std::string& what) {
    wrong += (wrong.empty() ? "" : "\n") + file.string() + ": " + what;
  };
  // The inner catch skips one frame and goes on with the next; the outer one ends the sheet, for
  // instance when it can't be read.
  try {
    const Sheet sheet(file);
    for (const pugi::xml_node& node : sheet.frames()) {
      const std::string name = node.attribute("id").value();
      try {
        const std::optional<FrameId> id = frame_id(name);
        if (!id) throw std::runtime_error("is no sprite and frame, as in sprZombie.0");
        const auto row = rows.find(id->sprite);
        if (row == rows.end()) throw std::runtime_error("is no sprite of sprites.tsv");
        if (id->number >= row->second.frames)
          throw std::runtime_error("is one too many: the sprite has " + std::to_string(row->second.frames) + " frames");
        if (!seen.insert(name).second) throw std::runtime_error("is drawn twice");
        frames.push_back(draw_frame(sheet, node, *id, row->second));
      } catch (const std::exception& error) {
        complain(name + ' ' + error.what());
      }
    }
    // Only if nothing else is wrong; otherwise the frames may be absent because of the complaints
    // above.
    if (frames.empty() && wrong.empty()) complain("has no frame: no group's id is like sprZombie.0");
  } catch (const std::exception& error) {
    complain(error.what());
  }
  if (!wrong.empty()) throw std::runtime_error(wrong);
  return frames;
}

// A table row enters the result only if the sheet names its sprite, so a change to another row
// leaves the text the same. The SVG is searched as plain text, not parsed.
std::string rows_used(std::string_view svg, const SpriteRows& rows) {
  std::ostringstream used;
  constexpr std::string_view mark = "id=\"";
  for (size_t at = 0; (at = svg.find(mark, at)) != svg.npos;) {
    at += mark.size();
    const std::string_view id = svg.substr(at, svg.find('"', at) - at);
    // Without a dot the whole id is looked up; ids that match no row, such as those of gradients,
    // are skipped.
    const auto row = rows.find(id.substr(0, id.find('.')));
    if (row == rows.end()) continue;
    const SpriteRow& sprite = row->second;
    used << id << ' ' << sprite.frames << ' ' << sprite.width << ' ' << sprite.height << ' ' << sprite.xorigin << ' '
         << sprite.yorigin << '\n';
  }
  return used.str();
}

Frame draw_stand_in(const std::string& sprite, const SpriteRow& row) {
  // 200 x 200 pixels stay at full size, while 400 x 200 become 100 x 50.
  const double scale = row.width * row.height <= 40'000 ? 1 : 0.25;  // coarse, so that hundreds of them stay cheap
  const int width = std::max(1, static_cast<int>(row.width * scale)),
            height = std::max(1, static_cast<int>(row.height * scale));
  Frame frame{sprite, 0, scale, 0, 0, Picture(width, height)};
  cairo_surface_t* surface = cairo_image_surface_create_for_data(
      reinterpret_cast<unsigned char*>(frame.picture.pixels.data()), CAIRO_FORMAT_ARGB32, width, height, width * 4);
  cairo_t* cairo = cairo_create(surface);
  cairo_set_source_rgba(cairo, 0.6, 0.6, 0.6, 0.4);  // greys: no order of colours to mind
  cairo_paint(cairo);
  cairo_set_source_rgb(cairo, 0.15, 0.15, 0.15);
  cairo_set_line_width(cairo, 1);
  // Half a pixel in, a line of width 1 covers whole pixels instead of blurring over two.
  cairo_rectangle(cairo, 0.5, 0.5, width - 1, height - 1);
  cairo_stroke(cairo);

  // The name, where it fits in readable letters.
  cairo_select_font_face(cairo, "sans-serif", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_NORMAL);
  const std::string name = sprite.starts_with("spr") ? sprite.substr(3) : sprite;
  cairo_text_extents_t size;
  cairo_set_font_size(cairo, 10);
  cairo_text_extents(cairo, name.c_str(), &size);
  // Text grows in step with the font: a name 50 wide at size 10 gets 20 in a picture 104 wide,
  // unless the height or 24 sets a lower limit.
  const double font = std::min({10 * (width - 4) / size.width, height - 2.0, 24.0});
  if (font >= 5) {
    cairo_set_font_size(cairo, font);
    // The baseline lies below the middle by about a third of the font, which roughly centres the
    // letters.
    cairo_move_to(cairo, 2, height / 2.0 + font * 0.35);
    cairo_show_text(cairo, name.c_str());
  }
  cairo_destroy(cairo);
  cairo_surface_flush(surface);
  cairo_surface_destroy(surface);
  return frame;
}
