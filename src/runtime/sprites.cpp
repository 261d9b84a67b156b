/*
 * Turns sprites into corners for the batch. The drawing functions ask sheets::find for the frame,
 * show nothing if there is none, and hand its place in the texture to draw_piece or
 * draw_picture_strip. What a frame is first found for sets its sharpness, so draw_scenery and
 * expect_small ask before ordinary drawing does.
 */
#include "numbers.h"
#include "pieces.h"

// The canvas point `from` lands on x, y; scaling comes before turning. With c 0, s 1 and no
// scaling, a point 10 to the right of it goes to y - 10, against the clock.
void draw_piece(const SheetFrame& frame, const Box& piece, Point from, double x, double y, const Look& look) {
  if (piece.empty()) return;
  const double c = look.angle ? std::cos(look.angle * degrees) : 1, s = look.angle ? std::sin(look.angle * degrees) : 0;
  auto corner = [&](double px, double py) {
    const double across = (px - from.x) * look.xscale, down = (py - from.y) * look.yscale;
    return Corner{x + across * c + down * s,
                  y - across * s + down * c,
                  frame.u + px * frame.density,
                  frame.v + py * frame.density,
                  look.blend,
                  look.alpha};
  };
  batch::add_quad(frame.source, {corner(piece.left, piece.top), corner(piece.right, piece.top),
                                 corner(piece.left, piece.bottom), corner(piece.right, piece.bottom)});
}

// Vertices give u and v as shares of the canvas: 0.5 of a width of 64 at density 2 is 64 texture
// pixels from frame.u.
void draw_picture_strip(const SheetFrame& frame, double width, double height, std::span<const Vertex> vertices) {
  static std::vector<Corner> corners;
  corners.clear();
  for (const Vertex& v : vertices) {
    corners.push_back(
        {v.x, v.y, frame.u + v.u * width * frame.density, frame.v + v.v * height * frame.density, v.colour, v.alpha});
  }
  batch::add_strip(frame.source, corners);
}

void draw_sprite(Sprite sprite, double frame, double x, double y, const Look& look) {
  if (!batch::on || look.alpha <= 0) return;
  const SheetFrame* found = sheets::find(sprite, frame);
  if (!found) return;
  const SpriteInfo& info = sprite_info(sprite);
  draw_piece(*found, found->box, {double(info.xorigin), double(info.yorigin)}, x, y, look);
}

void draw_scenery(Sprite sprite, double frame, double x, double y, const Look& look) {
  if (batch::on && look.alpha > 0) sheets::find(sprite, frame, sheets::Use::Scenery);
  draw_sprite(sprite, frame, x, y, look);
}

void expect_small(Sprite sprite, double frame) {
  if (batch::on) sheets::find(sprite, frame, sheets::Use::Small);
}

// Scaling and turning aren't considered. Only the box that isn't clear counts, and `area` must lie
// in it whole; without a frame the answer is no.
bool covers(Sprite sprite, double frame, double x, double y, const Box& area) {
  const SheetFrame* found = batch::on ? sheets::find(sprite, frame, sheets::Use::Scenery) : nullptr;
  if (!found || !found->source.opaque) return false;
  const double left = x - sprite_info(sprite).xorigin, top = y - sprite_info(sprite).yorigin;
  return left + found->box.left <= area.left && top + found->box.top <= area.top &&
         left + found->box.right >= area.right && top + found->box.bottom >= area.bottom;
}

void draw_sprite_part(Sprite sprite, double frame, const Box& part, double x, double y, const Look& look) {
  if (!batch::on || look.alpha <= 0) return;
  const SheetFrame* found = sheets::find(sprite, frame);
  // `from` stays the corner of the part even where a clear rim is cut off: a box that starts 5
  // pixels into the part is drawn 5 to the right of x at scale 1.
  if (found) draw_piece(*found, common(found->box, part), {part.left, part.top}, x, y, look);
}

void draw_sprite_tiled(Sprite sprite, double frame, double x, double y, const Box& area, const Look& look) {
  const SpriteInfo& info = sprite_info(sprite);
  const double width = info.width * std::abs(look.xscale), height = info.height * std::abs(look.yscale);
  if (!batch::on || look.alpha <= 0 || width <= 0 || height <= 0) return;
  // The last tile edge at or before the area: x 10, width 32 and left 100 give 74.
  const double first_x = x + std::floor((area.left - x) / width) * width;
  const double first_y = y + std::floor((area.top - y) / height) * height;
  for (double top = first_y; top < area.bottom; top += height) {
    for (double left = first_x; left < area.right; left += width) {
      const Box tile = common(area, {left, top, left + width, top + height});
      // Back from the screen to the sprite's pixels: a tile drawn twice as wide has across 0.5.
      const double across = info.width / width, down = info.height / height;
      draw_sprite_part(sprite, frame,
                       {(tile.left - left) * across, (tile.top - top) * down, (tile.right - left) * across,
                        (tile.bottom - top) * down},
                       tile.left, tile.top, look);
    }
  }
}

void draw_strip(Sprite sprite, double frame, std::span<const Vertex> vertices) {
  if (!batch::on) return;
  const SheetFrame* found = sheets::find(sprite, frame);
  if (found) draw_picture_strip(*found, sprite_width(sprite), sprite_height(sprite), vertices);
}
