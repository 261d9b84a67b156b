/*
 * Draws the portraits, the gleam and the numbers that the battle's images share. A portrait is cut
 * to its outline by a strip of vertices, two at each height, whose texture coordinates follow the
 * same outline. Each kind of portrait passes its own half width by height to draw_cut(), while
 * draw_mirror() builds a similar strip without a picture.
 */
#include "portraits.h"

#include "assets.h"
#include "chess_table.h"

namespace {

// 48 slices have 49 edges with two vertices each, hence the 2 * (slices + 1) vertices of a strip.
constexpr int slices = 48;

// Cuts a picture to an outline that is the same on both sides: half its width at each height.
template <typename HalfWidth>
void draw_cut(Sprite sprite, int frame, double x, double y, double size, double face, double alpha, double top,
              double bottom, HalfWidth&& half_width) {
  const SpriteInfo& info = sprite_info(sprite);
  std::array<Vertex, 2 * (slices + 1)> strip;
  for (int i = 0; i <= slices; ++i) {
    const double down = top + (bottom - top) * i / slices, half = half_width(down);
    // down is counted from the middle of the picture: in one 144 high, -72 gives v = 0 and 0 gives
    // 0.5.
    const double middle = info.width / 2.0, v = (down + info.height / 2.0) / info.height;
    // face changes where the vertices lie but not what they show, so -1 mirrors the picture and
    // values near 0 squeeze it to a line.
    strip[2 * i] = {x - half * size * face, y + down * size, (middle - half) / info.width, v, colour::white, alpha};
    strip[2 * i + 1] = {x + half * size * face, y + down * size, (middle + half) / info.width, v, colour::white, alpha};
  }
  draw_strip(sprite, frame, strip);
}

constexpr double disc = 70;
// At a height of 42 this gives 56. The floor of 0 keeps rounding at the rim from leading to the
// root of a negative number.
double disc_half(double down) { return std::sqrt(std::max(0.0, disc * disc - down * down)); }

// The opening of a hero's frame: straight below, an arch above.
double arch_half(double down) {
  constexpr double half = 72, top = -83, spring = -18.2;
  if (down >= spring) return half;
  // along runs from 1 at the top to 0 where the arch meets the straight sides, so the width grows
  // from 0 to 72 without a jump. At -66.8, a quarter of the way down, it is 0.5 and the half width
  // 54. Heights above top would give the root of a negative number, so draw_hero_portrait() has to
  // start at -83 too.
  const double along = 1 - std::sqrt((down - top) / (spring - top));
  return half * (1 - along * along);
}

}  // namespace

void draw_card_portrait(int card, double x, double y, double size, double face, double alpha) {
  constexpr double half = 72, margin = 4;
  // Card 1 has frame 0, hence card - 1. A spell keeps a constant half width of 68.
  if (chess_card(card).kind == ChessCardKind::Spell)
    draw_cut(sprChessPictures, card - 1, x, y, size, face, alpha, -half, half, [](double) { return half - margin; });
  else draw_cut(sprChessPictures, card - 1, x, y, size, face, alpha, -disc, disc, disc_half);
}

void draw_hero_portrait(int hero, double x, double y, double size, double alpha) {
  draw_cut(sprChessHeroPictures, hero, x, y, size, 1, alpha, -83, 83, arch_half);
}

// Five slanted bands that light up one after the other, cut to the disc.
void draw_mirror(double x, double y, double size, double phase) {
  constexpr double radius = 38, width = 20;
  constexpr double late[] = {1, 0, -1, 2, 1.5};
  for (int band = 0; band < 5; ++band) {
    const double alpha = 0.7 * std::sin(phase + late[band]);
    // A band is dark for the half of its cycle in which the sine isn't positive; a larger value in
    // late puts it further ahead.
    if (alpha <= 0) continue;
    std::array<Vertex, 2 * (slices + 1)> strip;
    for (int i = 0; i <= slices; ++i) {
      const double down = -radius + 2 * radius * i / slices;
      const double half = std::sqrt(std::max(0.0, radius * radius - down * down));
      // At middle height band 0 reaches from -50 to -30 and band 4 from 30 to 50; the quarter of
      // down slants them. The clamp below cuts band 0 there to -38 to -30, and leaves no width
      // where a band lies outside the disc.
      const double left = -50 + width * band - down / 4;
      for (const int side : {0, 1})
        strip[2 * i + side] = {
            x + std::clamp(left + width * side, -half, half) * size, y + down * size, 0, 0, colour::white, alpha};
    }
    draw_strip(strip);
  }
}

void draw_chess_number(double x, double y, const ChessNumber& number) {
  draw_text(x, y, std::to_string(static_cast<int>(std::round(number.value))),
            {.font = number.font,
             .colour = number.colour,
             .alpha = number.alpha,
             .align = Align::Centre,
             .valign = Align::Middle,
             .xscale = number.size,
             .yscale = number.size,
             .outline = 1});
}

Colour price_colour(double now, double usual) {
  return now > usual ? colour::red : now < usual ? colour::lime : colour::white;
}
// Swapping the arguments turns the meaning round: 5 where 3 is usual becomes price_colour(3, 5),
// which is lime.
Colour strength_colour(double now, double usual) { return price_colour(usual, now); }
