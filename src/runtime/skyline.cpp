/*
 * Packs boxes by keeping the outline of what is filled; place tries a box at each step, and raise
 * then redraws the outline over it.
 */
#include "skyline.h"

#include <algorithm>

std::optional<Skyline::Spot> Skyline::place(int width, int height) {
  std::optional<Spot> best;
  for (size_t i = 0; i < steps_.size() && steps_[i].x + width <= width_; ++i) {
    int y = 0;
    for (size_t j = i; j < steps_.size() && steps_[j].x < steps_[i].x + width; ++j) y = std::max(y, steps_[j].y);
    if (y + height <= height_ && (!best || y < best->y)) best = Spot{steps_[i].x, y};
  }
  if (best) raise(best->x, best->x + width, best->y + height);
  return best;
}

void Skyline::raise(int from, int to, int height) {
  std::vector<Spot> steps;
  int after = 0;  // how high it goes on behind the box
  for (const Spot& step : steps_) {
    // A step right at `to` counts here and is dropped below, so the height behind the box comes
    // back exactly once.
    if (step.x <= to) after = step.y;
    if (step.x < from) steps.push_back(step);
  }
  steps.push_back({from, height});
  if (to < width_) steps.push_back({to, after});
  for (const Spot& step : steps_)
    if (step.x > to) steps.push_back(step);
  steps_ = std::move(steps);
}
