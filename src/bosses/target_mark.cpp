#include "target_mark.h"

#include "assets.h"
#include "combat/combatant.h"
#include "core/layers.h"
#include "core/progress.h"
#include "level/hooks.h"
#include "runtime/numbers.h"
#include "runtime/world.h"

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

// About him who is to be seen himself; never behind the cards.
void gather(const Mark& mark, std::vector<Point> places) {
  constexpr double below_cards = 104;
  const double coming = std::clamp(mark.coming, 0.0, 1.0), size = 0.5 + 0.4 * coming;
  add(omens, [=, places = std::move(places), omen = static_cast<double>(mark.omen)] {
    for (const Point& place : places)
      draw_sprite(sprOmen, omen, place.x, std::max(place.y, below_cards),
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

// Along a ring on the ground, from thin to thick; wider by a rim.
void draw_bent_arrow(double x, double ground, double radius, double start, double rim, Colour colour) {
  constexpr double arc = 110, grain = 10, tip = 34;
  const double width = std::clamp(radius / 7, 5.0, 14.0);
  std::vector<Vertex> arrow;
  const auto across = [&](double angle, double half) {
    for (const double at : {radius + half, radius - half})
      arrow.push_back({.x = x + along_x(at, angle), .y = ground + flat * along_y(at, angle), .colour = colour});
  };
  for (double along = 0; along <= arc; along += grain)
    across(start + along, width / 2 * std::min(0.3 + along / arc, 1.0) + rim);
  across(start + arc - rim, 1.3 * width + 1.5 * rim);
  across(start + arc + tip + 2 * rim, 0);
  draw_strip(arrow);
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
    const double thin = std::min(120 / radius, 1.0);  // whoever stands on a wide one must still be seen
    draw_ellipse(disc, {colour, thin * (0.25 + 0.35 * coming)});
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
  const auto ground = [z](double x) { return z - get_ground_height(x, z); };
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
  const double coming = std::clamp(mark.coming, 0.0, 1.0);
  constexpr double flying = 60;  // a ring on the ground would mean who stands there
  const double foot = victim.height > flying ? victim.y + 30 : victim.ground;
  const double x = victim.x, ground = foot - 8, radius = std::max(38.0, 0.55 * sprite_width(victim.sprite_index));
  draw_light(x, ground - 24, 100, 100, mark.colour, 0.4 + 0.6 * coming);
  hang(mark.omen, x, foot, coming);
  lay([=, colour = mark.colour] { draw_ring(x, ground, radius * (1.3 - 0.3 * coming), 3, colour, 1); });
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
    for (const double half : {0.0, 180.0})
      for (const bool rim : {true, false})
        draw_bent_arrow(x, ground, radius, half - 40 + 180 * coming, rim ? 2 : 0, rim ? ink : colour);
  });
}

void mark_change(double x, double ground, double head, const Mark& mark) {
  mark_turn(x, ground, 44, {mark.colour, mark.coming});
  gather(mark, {{x, head}});
}

void mark_call(double x, double y, double radius, int guests, const Mark& mark) {
  const double coming = std::clamp(mark.coming, 0.0, 1.0);
  add(omens, [=, colour = mark.colour] {
    constexpr double apart = 1 / 3.0;
    for (double start = 0; start < 1; start += apart) {
      const double gone = std::fmod(start + 2 * coming, 1), reach = radius * (0.5 + 0.8 * gone);
      draw_ellipse({x - reach, y - flat * reach, x + reach, y + flat * reach}, {colour, 0.9 * (1 - gone), 4});
    }
  });
  std::vector<Point> places;
  for (int i = 0; i < guests; ++i) {
    const double angle = 360.0 * i / guests + 45 + 90 * coming;
    places.push_back({x + along_x(radius, angle), y + flat * along_y(radius, angle)});
  }
  gather(mark, places);
}

void mark_turning_view(const Combatant& caster, double coming) {
  add(omens, [=, caster_x = caster.x] {
    const View& view = world().view;
    const double middle = view.x + view.width / 2, aside = caster_x < middle ? 150 : -150;  // she stays in sight
    const double x = middle + aside, y = view.y + view.height / 2, alpha = std::min(4 * coming, 1.0);
    draw_sprite(sprTurningView, 0, x, y, {.xscale = 1.4, .yscale = 1.4, .angle = -90 * coming, .alpha = alpha});
    draw_sprite(sprTurningView, 1, x, y, {.xscale = 1.4, .yscale = 1.4, .angle = -180 * coming, .alpha = alpha});
  });
}

void draw_way(Point from, Point to, const Mark& mark) {
  constexpr double gap = 14, dash = 7;
  const double length = point_distance(from.x, from.y, to.x, to.y), way = point_direction(from.x, from.y, to.x, to.y);
  for (double along = std::fmod(2 * gap * mark.coming * length / 100, gap); along + dash < length; along += gap)
    draw_line(from.x + along_x(along, way), from.y + along_y(along, way), from.x + along_x(along + dash, way),
              from.y + along_y(along + dash, way), {3, mark.colour, 0.3 + 0.7 * std::min(mark.coming, 1.0)});
}
