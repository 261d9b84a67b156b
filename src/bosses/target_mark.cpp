#include "target_mark.h"

#include "assets.h"
#include "combat/combatant.h"
#include "core/layers.h"
#include "core/progress.h"
#include "level/hooks.h"
#include "runtime/numbers.h"

namespace {

constexpr Colour ink{43, 36, 48};
constexpr double flat = 0.6;  // a ring on the ground, seen at an angle

// Neither is painted when its boss is: marks lie on the ground, omens hang over everybody.
using Drawings = std::vector<std::function<void()>>;
Drawings marks, omens;

void add(Drawings& to, std::function<void()> drawing) {
  if (canvas::enabled()) to.push_back(std::move(drawing));
}
void lay(std::function<void()> mark) {
  if (global::AllowLighting && global::lightSurface.exists()) {  // it shines: neither night nor a crowd hides it
    const DrawInto into(global::lightSurface);
    mark();
  }
  add(marks, std::move(mark));
}

void show(Drawings& drawings) {
  for (const auto& draw : drawings) draw();
  drawings.clear();
}
const bool answered =
    hook::draw_boss_marks.answer([] { show(marks); }) && hook::draw_boss_omens.answer([] { show(omens); });

void hang(Omen omen, double x, double ground, double coming) {
  if (omen == Omen::None) return;
  constexpr double size = 0.66, lowest = 34, fall = 14;  // within its own row: above it somebody else may be marked
  add(omens, [=] {
    draw_sprite(sprOmen, static_cast<double>(omen), x, ground - lowest - fall * (1 - coming),
                {.xscale = size, .yscale = size, .alpha = std::min(3 * coming, 1.0)});
  });
}

// With a dark rim on either side, as everything here has.
void draw_ring(double x, double y, double radius, double width, Colour colour, double alpha) {
  constexpr double rim = 1.5;
  const Box ring{x - radius, y - flat * radius, x + radius, y + flat * radius};
  draw_ellipse({ring.left - rim, ring.top - rim, ring.right + rim, ring.bottom + rim}, {ink, alpha, width + 2 * rim});
  draw_ellipse(ring, {colour, alpha, width});
}

// Its tip points along (ahead, down), which is as long as it is deep.
void draw_arrow(double x, double y, double ahead, double down, Colour colour, double alpha) {
  for (const bool rim : {true, false})
    for (const double side : {-1.2, 1.2})
      draw_line(x + ahead / 2, y + down / 2, x - ahead / 2 + side * down, y - down / 2 + side * ahead,
                {rim ? 9.0 : 5.0, rim ? ink : colour, alpha});
}

// Turned where it lies, and only then seen at an angle
void draw_sign(Sprite sign, double x, double ground, double radius, double angle) {
  std::array<Vertex, 4> corners;
  for (size_t i = 0; i < corners.size(); ++i) {
    const double across = i < 2 ? -1 : 1, down = i % 2 ? 1 : -1;
    const double c = radius * std::cos(angle * degrees), s = radius * std::sin(angle * degrees);
    corners[i] = {x + across * c + down * s, ground + flat * (down * c - across * s), (across + 1) / 2, (down + 1) / 2};
  }
  draw_strip(sign, 0, corners);
}

}  // namespace

void mark_place(double x, double ground, double radius, const Mark& mark) {
  const double coming = std::clamp(mark.coming, 0.0, 1.0);
  draw_light(x, ground, 3 * radius, 2 * radius, mark.colour, 0.4 + 0.6 * coming);
  hang(mark.omen, x, ground, coming);
  lay([=, colour = mark.colour, sign = mark.sign] {
    const Box disc{x - radius, ground - flat * radius, x + radius, ground + flat * radius};
    draw_ellipse(disc, {colour, 0.25 + 0.35 * coming});
    if (sign) draw_sign(sign, x, ground, radius, -720 * coming);
    draw_ring(x, ground, radius, 3, colour, 1);
    const double closing = radius * (1.9 - 0.9 * coming);
    draw_ring(x, ground, closing, 2, colour, 0.4 + 0.6 * coming);
    for (const double side : {-1.0, 1.0}) {
      draw_arrow(x + side * (closing + 14), ground, -8 * side, 0, colour, 1);
      draw_arrow(x, ground + side * (flat * closing + 14), 0, -8 * side, colour, 1);
    }
  });
}

void mark_row(double from_x, double to_x, double z, const Mark& mark, double breadth) {
  const double coming = std::clamp(mark.coming, 0.0, 1.0), way = to_x < from_x ? -1 : 1;
  const double length = std::abs(to_x - from_x), arrow = std::min(breadth / 3, 14.0);
  constexpr double below = 4, gap = 80, grain = 20;
  const double above = breadth - below;
  const auto ground = [z](double x) { return z - get_eheight(x, z); };
  for (double along = gap / 2; along < length; along += gap) {
    const double x = from_x + way * along;
    draw_light(x, ground(x) - above / 2, 1.5 * gap, 1.1 * breadth, mark.colour, 0.3 + 0.3 * coming);
  }
  lay([=, colour = mark.colour] {
    std::vector<Vertex> band;  // it goes uphill and downhill
    const int pieces = std::max(1, int(length / grain));
    for (int i = 0; i <= pieces; ++i) {
      const double x = from_x + (to_x - from_x) * i / pieces, line = ground(x);
      band.push_back({.x = x, .y = line - above, .colour = colour, .alpha = 0.2 + 0.2 * coming});
      band.push_back({.x = x, .y = line + below, .colour = colour, .alpha = 0.2 + 0.2 * coming});
    }
    draw_strip(band);
    for (const Line& line : {Line{6, ink}, Line{3, colour}}) {
      for (size_t i = 2; i < band.size(); ++i) draw_line(band[i - 2].x, band[i - 2].y, band[i].x, band[i].y, line);
      for (const size_t end : {size_t(0), band.size() - 2})
        draw_line(band[end].x, band[end].y - 1.5, band[end].x, band[end + 1].y + 1.5, line);
    }
    const double run = 2 * gap * coming;
    for (double along = std::fmod(run, gap); along < length; along += gap) {
      const double x = from_x + way * along;
      if (along > 16 && along < length - 16)
        draw_arrow(x, ground(x) + (below - above) / 2, arrow * way, 0, colour, 0.5 + 0.5 * coming);
    }
  });
}

void mark_victim(const Combatant& victim, const Mark& mark) {
  const double coming = std::clamp(mark.coming, 0.0, 1.0), radius = 38;
  const double x = victim.x, ground = victim.ground - 8;
  draw_light(x, ground - 24, 100, 100, mark.colour, 0.4 + 0.6 * coming);
  hang(mark.omen, x, victim.ground, coming);
  lay([=, colour = mark.colour] {
    draw_ring(x, ground, radius * (1.3 - 0.3 * coming), 3, colour, 1);
  });
}

void mark_track(Point from, Point to, const Mark& mark) {
  add(marks, [=] {  // pale as they are, they need no light
    constexpr double step = 34, aside = 11;
    const double length = point_distance(from.x, from.y, to.x, to.y), way = point_direction(from.x, from.y, to.x, to.y);
    const double alpha = 0.5 + 0.5 * std::min(mark.coming, 1.0);
    const Look print{.xscale = 0.62, .yscale = 0.62, .angle = way - 90, .alpha = alpha};
    double foot = aside;
    for (double along = step; along < length; along += step, foot = -foot)
      draw_sprite(sprOmen, static_cast<double>(mark.omen), from.x + along_x(along, way) + along_x(foot, way + 90),
                  from.y + along_y(along, way) + along_y(foot, way + 90), print);
  });
}

void mark_turn(double x, double ground, double radius, const Mark& mark) {
  const double coming = std::clamp(mark.coming, 0.0, 1.0);
  draw_light(x, ground, 3 * radius, 2.5 * radius, mark.colour, 0.3 + 0.5 * coming);
  hang(mark.omen, x, ground + 8, coming);
  lay([=, colour = mark.colour] {
    const auto on_ring = [&](double angle) {
      return Point{x + along_x(radius, angle), ground + flat * along_y(radius, angle)};
    };
    constexpr double arc = 130, grain = 10;
    const double width = std::clamp(radius / 10, 4.0, 12.0), head = 3 * width;
    for (const double half : {0.0, 180.0}) {
      const double start = half - 40 + 180 * coming;
      const double shine = width / 4;
      for (const Line& line : {Line{width + 4, ink}, Line{width, colour}, Line{shine, colour::white, 0.5}}) {
        const double up = line.width == shine ? shine : 0;
        for (double along = 0; along < arc; along += grain) {
          const Point from = on_ring(start + along), to = on_ring(start + along + grain + 1);
          draw_line(from.x, from.y - up, to.x, to.y - up, line);
        }
      }
      const Point tip = on_ring(start + arc), before = on_ring(start + arc - grain);
      const double way = point_direction(before.x, before.y, tip.x, tip.y);
      const auto corner = [&](double size, double angle) {
        return Point{tip.x + along_x(size, way + angle), tip.y + along_y(size, way + angle)};
      };
      for (const bool rim : {true, false}) {
        const double size = rim ? head : head - 4;
        const Point a = corner(size, 0), b = corner(size, 120), c = corner(size, 240);
        draw_triangle(a.x, a.y, b.x, b.y, c.x, c.y, {rim ? ink : colour});
      }
    }
  });
}

void draw_way(Point from, Point to, const Mark& mark) {
  constexpr double gap = 14, dash = 7;
  const double length = point_distance(from.x, from.y, to.x, to.y), way = point_direction(from.x, from.y, to.x, to.y);
  for (double along = std::fmod(2 * gap * mark.coming * length / 100, gap); along + dash < length; along += gap)
    draw_line(from.x + along_x(along, way), from.y + along_y(along, way), from.x + along_x(along + dash, way),
              from.y + along_y(along + dash, way), {3, mark.colour, 0.3 + 0.7 * std::min(mark.coming, 1.0)});
}
