#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>

struct Colour {
  uint8_t red = 255, green = 255, blue = 255;

  constexpr Colour() = default;
  constexpr Colour(int red, int green, int blue)
      : red(static_cast<uint8_t>(red)), green(static_cast<uint8_t>(green)), blue(static_cast<uint8_t>(blue)) {}
  // A plain number has red in its low byte.
  static constexpr Colour from_number(int64_t n) { return {int(n & 255), int(n >> 8 & 255), int(n >> 16 & 255)}; }
  constexpr int64_t number() const { return red | green << 8 | blue << 16; }
  constexpr bool operator==(const Colour&) const = default;
};

namespace colour {
inline constexpr Colour white{255, 255, 255}, black{0, 0, 0}, red{255, 0, 0}, lime{0, 255, 0}, blue{0, 0, 255},
    yellow{255, 255, 0}, aqua{0, 255, 255}, fuchsia{255, 0, 255}, grey{128, 128, 128}, silver{192, 192, 192},
    orange{255, 160, 64}, green{0, 128, 0}, maroon{128, 0, 0}, navy{0, 0, 128}, olive{128, 128, 0}, purple{128, 0, 128},
    teal{0, 128, 128}, dark_grey{64, 64, 64};
inline constexpr Colour lettering{232, 182, 72};           // gold, the interface's own, on dark ground
inline constexpr Colour lettering_on_paper{165, 120, 20};  // brown enough to be read there
}  // namespace colour

// Between two colours: 0 gives the first, 1 the second.
inline Colour merge_colour(Colour a, Colour b, double share) {
  auto mix = [share](int from, int to) { return int(std::clamp(std::round(from + (to - from) * share), 0.0, 255.0)); };
  return {mix(a.red, b.red), mix(a.green, b.green), mix(a.blue, b.blue)};
}

// Hue, saturation and value run from 0 to 255.
inline Colour colour_hsv(double hue, double saturation, double value) {
  hue = std::fmod(hue, 256);
  if (hue < 0) hue += 256;
  auto channel = [&](double offset) {
    const double k = std::fmod(offset + hue / 256 * 6, 6);
    const double fall = std::clamp(std::min(k, 4 - k), 0.0, 1.0);
    return int(std::round(std::clamp(value * (1 - saturation / 255 * fall), 0.0, 255.0)));
  };
  return {channel(5), channel(3), channel(1)};
}
