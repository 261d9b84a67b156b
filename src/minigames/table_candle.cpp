/*
 * Moves and draws the candle: the wax, a flame made of a chain of segments, and smoke once it is
 * out. The length is shortened from outside; step lets the visible height follow it and ends the
 * burning at zero. Touch, light and drawing all start from that visible top.
 */
#include "table_candle.h"

#include <algorithm>
#include <cmath>

#include "assets.h"
#include "runtime/numbers.h"
#include "runtime/random.h"

constexpr double foot_x = 80, foot_y = 500;
constexpr double segment_length = 50.0 / 12;

Point TableCandle::top() const { return {foot_x, foot_y - shown_}; }

bool TableCandle::touched(double x, double y) const { return point_distance(x, y, top().x, top().y) < 30; }

void TableCandle::flick() { flame_[0].angle = random_looks().chance(1, 2) ? 90 : -90; }

// A single blow dies away, since step pulls the angle back. With one step between blows, and
// leaving out the random part, the angle reaches 90, 148.5 and 186.5, so the third puts the flame
// out.
bool TableCandle::blow_sideways() {
  flame_[0].angle += 90;
  if (flame_[0].angle <= 180) return false;
  burning = false;
  smoke_angle_ = 45;
  return true;
}

// Each segment wanders and is pulled back, the upper ones by the lean of all below them.
void TableCandle::step() {
  constexpr double fastest = 5;
  length = std::max(length, 0.0);
  // At most 5 pixels per step, so a loss of 30 is seen sinking over six steps.
  shown_ += std::clamp(length - shown_, -fastest, fastest);
  if (length <= 0) burning = false;
  if (!burning) ++smoke_age_;
  double lean = 0;
  for (Segment& segment : flame_) {
    segment.angle += random_looks().real(-1, 1);
    lean += segment.angle;
    // The lean already includes this segment. A kick of 90 at the foot becomes 67.5 - 9 = 58.5,
    // and a straight segment above it is pushed to -9.
    segment.angle = segment.angle * 0.75 - lean / 10;
    segment.xscale = (segment.xscale + random_looks().real(-0.1, 0.1) - 1) / 2 + 1;
    segment.yscale = (segment.yscale + random_looks().real(-0.1, 0.1) - 1) / 2 + 1;
  }
}

Point TableCandle::light() const {
  Point at = top();
  // Seven segments up, about 29 pixels above the wax when the flame stands straight.
  for (size_t i = 0; i <= 6; ++i) {
    at.x += along_x(segment_length * flame_[i].yscale, flame_[i].angle + 90);
    at.y += along_y(segment_length * flame_[i].yscale, flame_[i].angle + 90);
  }
  return at;
}

void TableCandle::draw() const {
  draw_sprite(sprRumourCandleBottom, 0, foot_x, foot_y);
  for (double up = 0; up <= shown_; ++up) draw_sprite(sprRumourCandleMiddle, 0, foot_x, foot_y - up);
  draw_sprite(sprRumourCandleTop, 0, top().x, top().y);
  if (burning) return draw_flame();
  constexpr double smoke_life = 20;
  if (smoke_age_ < smoke_life)
    draw_sprite(sprCandleSmoke, 0, top().x, top().y - smoke_age_,
                {.xscale = smoke_age_ / 60,
                 .yscale = smoke_age_ / 30,
                 .angle = smoke_angle_,
                 .alpha = 1 - smoke_age_ / smoke_life});
}

// One picture, bent along the chain of segments.
void TableCandle::draw_flame() const {
  constexpr double half_width = 23;
  // Two vertices for each of the 14 cross-sections of 13 segments; the size must follow that of
  // flame_.
  std::array<Vertex, 28> strip;
  Point at = top();
  double lean = flame_[0].angle;
  for (size_t i = 0; i <= flame_.size(); ++i) {
    const Segment& below = flame_[i > 0 ? i - 1 : 0];
    if (i > 0) {
      at.x += along_x(segment_length * below.yscale, lean + 90);
      at.y += along_y(segment_length * below.yscale, lean + 90);
      if (i < flame_.size()) lean += flame_[i].angle;
    }
    const double dx = along_x(half_width * below.xscale, lean), dy = along_y(half_width * below.xscale, lean);
    const double v = double(flame_.size() - i) / double(flame_.size());
    strip[i * 2] = {at.x - dx, at.y - dy, 0, v};
    strip[i * 2 + 1] = {at.x + dx, at.y + dy, 1, v};
  }
  draw_strip(sprRumourFlame, 0, strip);
}
