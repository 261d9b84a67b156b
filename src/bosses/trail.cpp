/*
 * Keeps the latest places of something fast and paints its silhouette there, on a surface that
 * several trails may share. The flag shown_ ties the two steps of a frame together: the first
 * paint() after a show() wipes the surface, and the first show() after that draws it, so further
 * calls in the same frame add nothing.
 */
#include "trail.h"

#include "runtime/numbers.h"
#include "runtime/world.h"

static constexpr size_t longest = 16;

void Trail::follow(double x, double y) {
  places_.push_front({x, y});
  if (places_.size() > longest) places_.pop_back();
}

void Trail::paint(TrailSurface& on, Sprite sprite, double frame, const Look& look) const {
  if (!canvas::enabled() || places_.empty()) return;
  if (!on.surface_.exists())
    on.surface_ = Surface(static_cast<int>(world().room_width), static_cast<int>(world().room_height));
  const DrawInto into(on.surface_);
  if (std::exchange(on.shown_, false)) clear(colour::black, 0);
  const Colour& colour = on.colour_;
  const ShaderScope silhouette(shdrPureColor, {double(colour.red), double(colour.green), double(colour.blue)});
  Look shadow = look;
  for (size_t i = places_.size(); i-- > 0;) {
    const Point &here = places_[i], &next = places_[i ? i - 1 : 0];
    // With thinning_ at 4, place 15 gets 1/4, place 14 gets 2/4, and place 12 and the newer ones
    // full alpha.
    shadow.alpha = std::min(1.0, static_cast<double>(longest - i) / on.thinning_);
    constexpr double gap = 8;
    const double way = point_distance(here.x, here.y, next.x, next.y);
    double gone = 0;
    // A way of 20 gives pictures at 0, 8 and 16; a way of 0, as for the newest place, still gives
    // one.
    do {  // no holes where it was fast
      const double share = way > 0 ? gone / way : 0;
      draw_sprite(sprite, frame, std::lerp(here.x, next.x, share), std::lerp(here.y, next.y, share), shadow);
      gone += gap;
    } while (gone < way);
  }
}

void TrailSurface::show() {
  if (std::exchange(shown_, true) || !surface_.exists()) return;
  draw_surface(surface_, 0, 0, {.alpha = alpha_});
}
