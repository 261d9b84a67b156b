/*
 * Turns typed text into a number within limits, or into nothing when the box is dismissed or the
 * text is no finite number.
 */
#include "prompts.h"

#include <algorithm>
#include <cmath>

#include "runtime/fields.h"
#include "runtime/window.h"

std::optional<double> ask_value(const std::string& question, double least, double most, const std::string& proposal) {
  const std::optional<std::string> typed = ask_text(question, proposal);
  double number = 0;
  // Infinity and NaN are refused before the clamp: infinity would come out as one of the limits,
  // and NaN would pass through unchanged.
  if (!typed || !read_number(*typed, number) || !std::isfinite(number)) return {};
  // least must not be greater than most, or std::clamp has no defined result.
  return std::clamp(number, least, most);
}

std::optional<int> ask_whole(const std::string& question, int least, int most, const std::string& proposal) {
  const std::optional<double> number = ask_value(question, least, most, proposal);
  // Rounded after the clamp. Both limits are whole, so the result can't leave them: 2.5 gives 3,
  // and 300 with a most of 255 gives 255.
  return number ? std::optional(static_cast<int>(std::lround(*number))) : std::nullopt;
}
