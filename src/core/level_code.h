#pragma once
#include <compare>
#include <cstdint>

#include "runtime/fields.h"

// Names a level as people say it: 3.07_lv is level 7 of chapter 3, 4.10_lv is level 10 of chapter 4, 15.301_lv the
// first puzzle. Held in whole thousandths, so that codes are equal when they look equal.
class LevelCode {
 public:
  constexpr LevelCode() = default;
  explicit constexpr LevelCode(double code) : thousandths_(static_cast<int>(code * 1000 + (code < 0 ? -0.5 : 0.5))) {}
  static constexpr LevelCode of(int chapter, int level) {
    LevelCode code;
    code.thousandths_ = chapter * 1000 + level * (level > 99 ? 1 : 10);
    return code;
  }

  constexpr int chapter() const { return thousandths_ >= 0 ? thousandths_ / 1000 : (thousandths_ - 999) / 1000; }
  // Puzzles and the random level carry three decimals: 15.301 is level 301, 15.31 level 31.
  constexpr int level() const {
    const int part = thousandths_ - chapter() * 1000;
    return has_three_decimals() ? part : part / 10;
  }
  constexpr bool has_three_decimals() const { return thousandths_ % 10 != 0; }
  constexpr double number() const { return thousandths_ / 1000.0; }
  constexpr auto operator<=>(const LevelCode&) const = default;

 private:
  int thousandths_ = 0;
};

consteval LevelCode operator""_lv(long double code) { return LevelCode(static_cast<double>(code)); }
consteval LevelCode operator""_lv(unsigned long long chapter) { return LevelCode(static_cast<double>(chapter)); }

// Those outside of the story, whose chapters are numbered from 0 to 12. Side games have the ones from 17 on.
namespace chapter {
constexpr int endless = 13, minigames = 14, more_minigames = 15, survival = 16;
}

// Two that have no number on any map.
namespace special_level {
inline constexpr LevelCode sandbox(-1), random = 14.121_lv;
}

inline Value to_value(const LevelCode& code) { return code.number(); }
inline bool from_value(const Value& value, LevelCode& code) {
  double number = 0;
  if (!from_value(value, number)) return false;
  code = LevelCode(number);
  return true;
}
