/*
 * Measures text and draws it as one quad for each visible letter. Both go through next_line and
 * take_character and add up the same unscaled advances, so what is measured agrees with what is
 * drawn. Drawing joins the look's scale and angle with the target's transform, picks a letter size
 * to suit the result, and computes each corner in the target's pixels.
 */
#include "glyphs.h"
#include "numbers.h"
#include "utf.h"

namespace {
// Cuts the first line off the text. `more` tells whether a line break was found, so "a\n" gives
// "a" and then an empty line, the two lines that line_count counts.
std::string_view next_line(std::string_view& text, bool& more) {
  const size_t end = text.find('\n');
  more = end != text.npos;
  const std::string_view line = text.substr(0, end);
  text.remove_prefix(more ? end + 1 : text.size());
  return line;
}

double line_width(std::string_view line, Font font) {
  double width = 0;
  while (!line.empty()) width += glyphs::advance(font, take_character(line));
  return width;
}

int line_count(std::string_view text) { return 1 + int(std::count(text.begin(), text.end(), '\n')); }

// From the text's own coordinates, unscaled and unturned, to the target's pixels.
Transform placed(double x, double y, const TextLook& look, const Transform& target) {
  const double c = std::cos(look.angle * degrees), s = std::sin(look.angle * degrees);
  // With y pointing down, a positive angle turns counter-clockwise: at 90 degrees the writing runs
  // towards smaller y.
  const Transform own{look.xscale * c, look.yscale * s, -look.xscale * s, look.yscale * c, x, y};
  const Point start = target.apply(x, y);
  return {target.xx * own.xx + target.xy * own.yx,
          target.xx * own.xy + target.xy * own.yy,
          target.yx * own.xx + target.yy * own.yx,
          target.yx * own.xy + target.yy * own.yy,
          start.x,
          start.y};
}

// Small letters are drawn at their very size; while large ones grow, some sizes are left out.
int letter_size(double pixels) {
  // 50 pixels go in steps of 4 and become 52; 100 go in steps of 8 and become 104.
  const int step = pixels < 48 ? 1 : pixels < 96 ? 4 : 8;
  return std::clamp(int(std::round(pixels / step)) * step, 4, 200);
}
}  // namespace

double text_width(std::string_view text, Font font) {
  double widest = 0;
  for (bool more = true; more;) widest = std::max(widest, line_width(next_line(text, more), font));
  return widest;
}

double text_height(std::string_view text, Font font) { return line_count(text) * glyphs::line_height(font); }

void draw_text(double x, double y, std::string_view text, const TextLook& look) {
  if (!batch::on || look.alpha <= 0 || text.empty() || look.xscale == 0 || look.yscale == 0) return;
  Target& target = batch::target();
  const Transform way = placed(x, y, look, target.transform);
  // The lengths of the transformed unit steps along and down the line; the greater one decides the
  // letter size.
  const double across = std::hypot(way.xx, way.yx), down = std::hypot(way.xy, way.yy);
  const int em = glyphs::em(look.font), size = letter_size(em * std::max(across, down));
  // Taken from the rounded size, so rounding does not change how large the text appears: with an
  // em of 20 at scale 2.5, letters of size 52 are still drawn 50 pixels high.
  const double shrink = double(em) / size;  // from the letter's pixels to the text's own
  // Upright text keeps to whole pixels, which keeps it sharp.
  const bool upright = way.xy == 0 && way.yx == 0 && way.xx > 0 && way.yy > 0;
  const double pitch = look.line_height > 0 ? look.line_height : glyphs::line_height(look.font);
  const double start = glyphs::baseline(look.font) - pitch * line_count(text) * int(look.valign) / 2.0;

  // The corners below already contain the target's transform, so it is set aside until the end or
  // it would count twice.
  const Transform before = std::exchange(target.transform, {});
  auto draw_letter = [&](const Glyph& glyph, Point pen, Colour colour) {
    if (upright) pen = {std::round(pen.x), std::round(pen.y)};
    const Source& from = glyph.source;
    auto corner = [&](int u, int v) {
      // Places a corner of the glyph's source relative to the pen, in the text's own units; `way`
      // then scales and turns it.
      const double right = (glyph.left + u - from.left) * shrink, below = (glyph.top + v - from.top) * shrink;
      return Corner{pen.x + way.xx * right + way.xy * below,
                    pen.y + way.yx * right + way.yy * below,
                    double(u),
                    double(v),
                    colour,
                    look.alpha};
    };
    batch::add_quad(from, {corner(from.left, from.top), corner(from.right, from.top), corner(from.left, from.bottom),
                           corner(from.right, from.bottom)});
  };
  auto draw_all = [&](double outline, Colour colour) {
    std::string_view rest = text;
    double pen_y = start;
    for (bool more = true; more; pen_y += pitch) {
      std::string_view line = next_line(rest, more);
      // The alignment's number counts half widths: 1 moves the line back by half its width, 2 by
      // all of it.
      double pen_x = look.align == Align::Left ? 0 : -line_width(line, look.font) * int(look.align) / 2.0;
      while (!line.empty()) {
        const char32_t letter = take_character(line);
        const Glyph glyph = glyphs::find(look.font, letter, size, outline);
        if (glyph.seen()) draw_letter(glyph, way.apply(pen_x, pen_y), colour);
        // The pen moves on for letters without a picture too, or spaces would vanish.
        pen_x += glyphs::advance(look.font, letter);
      }
    }
  };
  // The outline goes first so that the letters cover its inner part. Its width is converted to the
  // letter's pixels: 2 with an em of 20 and size 40 becomes 4.
  if (look.outline > 0) draw_all(look.outline * size / em, look.outline_colour);
  draw_all(0, look.colour);
  target.transform = before;
}
