/*
 * Turns plain shapes into triangles for the batch. Round shapes, triangles and lines become a
 * Path; ways_out finds the way outwards at each point, and draw_bands shifts the points along it
 * to lay strips whose opacity fades at the rim. Upright rectangles, points and strips go to the
 * batch directly, without such a rim. Some corner lists are static and used again by the next
 * call, so drawing belongs on one thread.
 */
#include "batch.h"
#include "numbers.h"

// Plain shapes. Their rims fade over one pixel of the target, so that they look smooth at any size.

namespace {
using Path = std::vector<Point>;

// The size of a target pixel in the shape's own units: at a scale of 2 it is 0.5. The lower bound
// prevents a division by zero when the transform shrinks all to nothing.
double one_pixel() {
  const Transform& t = batch::target().transform;
  return 1 / std::max(std::hypot(t.xx, t.yx), 1e-6);
}

// For each point of the path the way outwards, as long as a rim one pixel away needs it at a corner.
std::vector<Point> ways_out(const Path& path, bool closed) {
  const size_t count = path.size();
  double area = 0;
  for (size_t i = 0; closed && i < count; ++i) {
    const Point &a = path[i], &b = path[(i + 1) % count];
    area += a.x * b.y - b.x * a.y;
  }
  // The sum is twice the signed area, and its sign tells which way round the path runs. Turning
  // the normals by it makes them point outwards for either order. An open path has no inside: its
  // ways all go to the same side.
  const double side = area < 0 ? -1 : 1;
  auto normal = [&](size_t from, size_t to) -> Point {
    const double dx = path[to].x - path[from].x, dy = path[to].y - path[from].y, length = std::hypot(dx, dy);
    return length > 0 ? Point{dy / length * side, -dx / length * side} : Point{};
  };
  std::vector<Point> ways(count);
  for (size_t i = 0; i < count; ++i) {
    // The ends of an open path have one neighbour, so its normal counts for both sides. That needs
    // at least two points.
    const Point before = i || closed ? normal((i + count - 1) % count, i) : normal(i, i + 1);
    const Point after = i + 1 < count || closed ? normal(i, (i + 1) % count) : before;
    // Makes the way longer at a corner, so that both edges move out by the full distance: at a
    // right angle it is 1.41 long, on a straight stretch 1. The 0.25 stops very sharp corners from
    // growing endless spikes.
    const double both = std::max(1 + before.x * after.x + before.y * after.y, 0.25);
    ways[i] = {(before.x + after.x) / both, (before.y + after.y) / both};
  }
  return ways;
}

// `out` is measured along the ways, negative to the inside; `opacity` is multiplied by the alpha
// of the shape.
struct Rim {
  double out, opacity;
};
// Bands along the path, from one rim to the next.
void draw_bands(const Path& path, const std::vector<Point>& ways, bool closed, std::initializer_list<Rim> rims,
                Colour colour, double alpha) {
  std::vector<Corner> corners;
  for (const Rim* rim = rims.begin(); rim + 1 != rims.end(); ++rim) {
    corners.clear();
    // `closed` counts as 1 here: the first point comes once more, to close the ring.
    for (size_t i = 0; i < path.size() + closed; ++i) {
      const Point &at = path[i % path.size()], &way = ways[i % path.size()];
      for (const Rim& r : {rim[0], rim[1]}) {
        corners.push_back({at.x + way.x * r.out, at.y + way.y * r.out, 0, 0, colour, alpha * r.opacity});
      }
    }
    batch::add_strip({}, corners);
  }
}

// The path is closed, and from its first point all others can be seen.
void draw_path(const Path& path, const Shape& shape) {
  if (!batch::on || path.size() < 3 || shape.alpha <= 0) return;
  const std::vector<Point> ways = ways_out(path, true);
  const double half = one_pixel() / 2;
  if (shape.outline > 0) {
    // An outline thinner than a pixel is drawn one pixel wide but fainter: 0.25 of a pixel gives
    // strength 0.25. It lies inside the path, with each fade centred on an edge of the outline.
    const double width = std::max(shape.outline, 2 * half), strength = shape.outline / width;
    draw_bands(path, ways, true, {{half, 0}, {-half, strength}, {half - width, strength}, {-half - width, 0}},
               shape.colour, shape.alpha);
    return;
  }
  static std::vector<Corner> corners;
  static std::vector<uint16_t> triangles;
  corners.clear();
  triangles.clear();
  for (size_t i = 0; i < path.size(); ++i) {
    // The filling ends half a pixel inside the path, where the fading band drawn below begins.
    corners.push_back({path[i].x - ways[i].x * half, path[i].y - ways[i].y * half, 0, 0, shape.colour, shape.alpha});
    // A fan around the first point: four points give 0 1 2 and 0 2 3. The numbers have 16 bits,
    // which limits the length of a path.
    if (i >= 2) triangles.insert(triangles.end(), {0, uint16_t(i - 1), uint16_t(i)});
  }
  batch::add({}, corners, triangles);
  draw_bands(path, ways, true, {{-half, 1}, {half, 0}}, shape.colour, shape.alpha);
}

void add_arc(Path& path, double x, double y, double across, double down, double from, double to) {
  const double pixels = std::max(across, down) / one_pixel();
  // A whole turn gets 12 to 160 steps, growing with the root of the radius in pixels, and an arc
  // its share: at 100 pixels a circle has 60, a quarter 15.
  const int steps = std::max(2, int(std::clamp(6 * std::sqrt(pixels), 12.0, 160.0) * std::abs(to - from) / 360));
  for (int i = 0; i <= steps; ++i) {
    const double angle = (from + (to - from) * i / steps) * degrees;
    // y grows downwards, so the minus makes angles run anticlockwise on the screen.
    path.push_back({x + across * std::cos(angle), y - down * std::sin(angle)});
  }
}

void fill_box(const Box& box, Colour colour, double alpha) {
  if (!box.empty()) draw_rectangle_colours(box, colour, colour, colour, colour, alpha);
}
}  // namespace

void draw_rectangle(const Box& box, const Shape& shape) {
  // At most half of the box, or opposite sides would overlap: an outline of 30 on a box of 100 by
  // 40 becomes 20.
  const double w = std::min({shape.outline, box.width() / 2, box.height() / 2});
  if (shape.outline <= 0) return fill_box(box, shape.colour, shape.alpha);
  fill_box({box.left, box.top, box.right, box.top + w}, shape.colour, shape.alpha);
  fill_box({box.left, box.bottom - w, box.right, box.bottom}, shape.colour, shape.alpha);
  // The sides leave out the corners, which top and bottom have covered already; drawn twice, they
  // would show darker at a low alpha.
  fill_box({box.left, box.top + w, box.left + w, box.bottom - w}, shape.colour, shape.alpha);
  fill_box({box.right - w, box.top + w, box.right, box.bottom - w}, shape.colour, shape.alpha);
}

void draw_rectangle_colours(const Box& box, Colour top_left, Colour top_right, Colour bottom_right, Colour bottom_left,
                            double alpha) {
  if (!batch::on || alpha <= 0) return;
  // The colours are passed around the box, but the corners go in row by row: the lower left comes
  // before the lower right.
  batch::add_quad({}, {Corner{box.left, box.top, 0, 0, top_left, alpha},
                       {box.right, box.top, 0, 0, top_right, alpha},
                       {box.left, box.bottom, 0, 0, bottom_left, alpha},
                       {box.right, box.bottom, 0, 0, bottom_right, alpha}});
}

void draw_round_rectangle(const Box& box, double radius, const Shape& shape) {
  if (!batch::on || box.empty()) return;
  const double r = std::clamp(radius, 0.0, std::min(box.width(), box.height()) / 2);
  if (r <= 0) return draw_rectangle(box, shape);
  Path path;
  add_arc(path, box.right - r, box.top + r, r, r, 0, 90);
  add_arc(path, box.left + r, box.top + r, r, r, 90, 180);
  add_arc(path, box.left + r, box.bottom - r, r, r, 180, 270);
  add_arc(path, box.right - r, box.bottom - r, r, r, 270, 360);
  draw_path(path, shape);
}

void draw_circle(double x, double y, double radius, const Shape& shape) {
  draw_ellipse({x - radius, y - radius, x + radius, y + radius}, shape);
}

void draw_ellipse(const Box& box, const Shape& shape) {
  if (!batch::on || box.empty()) return;
  Path path;
  add_arc(path, (box.left + box.right) / 2, (box.top + box.bottom) / 2, box.width() / 2, box.height() / 2, 0, 360);
  // The arc ends at 360 degrees where it began. The path is closed anyway, and the double point
  // would make an edge without length.
  path.pop_back();
  draw_path(path, shape);
}

void draw_triangle(double x1, double y1, double x2, double y2, double x3, double y3, const Shape& shape) {
  draw_path({{x1, y1}, {x2, y2}, {x3, y3}}, shape);
}

// Whole coordinates mean the middle of a pixel, and both ends are covered.
void draw_line(double x1, double y1, double x2, double y2, const Line& line) {
  if (!batch::on || line.alpha <= 0 || line.width <= 0) return;
  const double length = std::hypot(x2 - x1, y2 - y1);
  const double dx = length > 0 ? (x2 - x1) / length / 2 : 0.5, dy = length > 0 ? (y2 - y1) / length / 2 : 0;
  // Moves the line to the middle of the pixels and adds half a pixel at each end: from 10 to 20
  // along x it reaches from 10 to 21. Without length it still covers one pixel.
  const Path path{{x1 + 0.5 - dx, y1 + 0.5 - dy}, {x2 + 0.5 + dx, y2 + 0.5 + dy}};
  const double pixel = one_pixel(), width = std::max(line.width, pixel), strength = line.width / width;
  const double inner = (width - pixel) / 2, outer = (width + pixel) / 2;
  draw_bands(path, ways_out(path, false), false, {{-outer, 0}, {-inner, strength}, {inner, strength}, {outer, 0}},
             line.colour, line.alpha);
}

void draw_point(double x, double y, const Line& line) {
  // Width 1 covers just the pixel from x to x + 1, width 3 also one more on each side.
  const double reach = (line.width - 1) / 2;
  fill_box({x - reach, y - reach, x + 1 + reach, y + 1 + reach}, line.colour, line.alpha);
}

void draw_strip(std::span<const Vertex> vertices) {
  if (!batch::on) return;
  static std::vector<Corner> corners;
  corners.clear();
  for (const Vertex& v : vertices) corners.push_back({v.x, v.y, 0, 0, v.colour, v.alpha});
  batch::add_strip({}, corners);
}
