#pragma once
#include <deque>

#include "runtime/canvas.h"

// Where the shadows of those go who leave the same trail: one picture for all of them, so that ten cost little more
// than one, and nothing grows darker where they cross.
class TrailSurface {
 public:
  TrailSurface(Colour colour, double alpha, double thinning) : colour_(colour), alpha_(alpha), thinning_(thinning) {}
  void show();  // in `draw`: whoever is drawn first shows it, behind all others

 private:
  friend class Trail;
  const Colour colour_;
  const double alpha_, thinning_;  // so many of the last places grow thinner and thinner
  Surface surface_;
  bool shown_ = true;
};

// The last places of somebody fast. In `pre_draw`:
//   if (!pausing) trail.follow(x, y);
//   trail.paint(blue_shadows, sprite_index, image_index, {...});
// It is only seen, so a saved level doesn't know it.
class Trail {
 public:
  void follow(double x, double y);
  void paint(TrailSurface& on, Sprite sprite, double frame, const Look& look) const;
  void forget() { places_.clear(); }

 private:
  std::deque<Point> places_;  // the newest first
};
