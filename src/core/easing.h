#pragma once
#include <cmath>

// From one value to another in a number of frames. The frame must lie within the movement: nothing is clamped.
inline double linear(double from, double to, double steps, double frame) { return from + (to - from) * frame / steps; }
inline double instant(double from, double to, double steps, double frame) { return frame == steps ? to : from; }
inline double ease_in(double from, double to, double steps, double frame) {
  return from + (to - from) * frame * frame / (steps * steps);
}
inline double ease_out(double from, double to, double steps, double frame) {
  const double left = steps - frame;
  return from + (to - from) * (steps * steps - left * left) / (steps * steps);
}
inline double ease_in_and_out(double from, double to, double steps, double frame) {
  const double square = steps * steps, left = steps - frame;
  const double share =
      frame <= std::floor(steps / 2) ? 2 * frame * frame / square : (square - 2 * left * left) / square;
  return from + (to - from) * share;
}

// The same by the share of the way in time, 0 to 1.
inline double ease_in(double t) { return t * t; }
inline double ease_out(double t) { return 1 - (1 - t) * (1 - t); }
inline double ease_in_and_out(double t) { return t <= 0.5 ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t); }

enum class Easing : char { Linear, Instant, In, Out, InAndOut };

// One stretch between two keyframes.
inline double eased(double start, double end, Easing easing, double from, double to, double frame) {
  const double steps = end - start, at = frame - start;
  switch (easing) {
    case Easing::Linear: return linear(from, to, steps, at);
    case Easing::Instant: return instant(from, to, steps, at);
    case Easing::In: return ease_in(from, to, steps, at);
    case Easing::Out: return ease_out(from, to, steps, at);
    case Easing::InAndOut: return ease_in_and_out(from, to, steps, at);
  }
  return from;
}

// True on the one step on which a counter that grows (or falls) by `step` passes the mark.
inline bool steps_over(double value, double step, double mark) {
  return step > 0 ? value <= mark && value + step > mark : step < 0 && value >= mark && value + step < mark;
}
