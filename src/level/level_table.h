#pragma once
#include <algorithm>
#include <array>
#include <initializer_list>
#include <vector>

#include "core/difficulty.h"
#include "core/kind_names.h"
#include "core/level_code.h"
#include "minigames.h"
#include "runtime/asset.h"
#include "stages.h"

// Much of the game differs by level: tables from sets of levels to values, all read by the same rules.
//   const LastMatch<double> winds{{{.levels = {1.11_lv, {4.11_lv, 4.15_lv}}}, -4}, {{.stages = {stage::ship}}, -2}};
//   if (const double* force = winds.find(situation())) ...

// One level, or all from one to another. The puzzles with their three decimals are a count of their own: 15.31 doesn't
// lie between 15.301 and 15.316.
struct LevelRange {
  LevelCode from, to;
  constexpr LevelRange(LevelCode one) : from(one), to(one) {}
  constexpr LevelRange(LevelCode from, LevelCode to) : from(from), to(to) {}
  constexpr bool holds(LevelCode code) const {
    return code >= from && code <= to && code.has_three_decimals() == from.has_three_decimals();
  }
};

// What a table can ask about.
struct Situation {
  LevelCode level;
  double stage = stage::home;
  int difficulty = difficulty::normal, minigame = 0, puzzle = 0, wave = 1;
  RoomId room;
};
Situation situation();  // of the level being played

// A set of levels. What isn't told matches everything; what is told must all hold.
struct LevelSet {
  std::vector<LevelRange> levels{}, except{};
  std::vector<int> chapters{};
  std::vector<double> stages{};
  std::vector<RoomId> rooms{};
  std::vector<int> minigames{}, puzzles{};
  int from_difficulty = difficulty::easy, to_difficulty = difficulty::hardest;
  int from_wave = 0, to_wave = 1 << 30;
  std::vector<int> waves{};         // or these alone
  std::vector<int> numbers{};       // of levels in their chapters
  std::vector<KindName> bosses{};   // who come last
  std::vector<LevelSet> but_not{};  // sets that are left out

  bool hold(const Situation& now) const;
};

// Named levels on which a rule of its own holds. It asks for the level alone, so everybody may ask in every frame.
//   constexpr OnLevels hard_coffins{1.14_lv, 1.15_lv};
//   hp = hard_coffins() ? 2000 : 1100;
class OnLevels {
 public:
  consteval OnLevels(std::initializer_list<LevelCode> codes) {
    codes_.fill(*codes.begin());
    std::ranges::copy(codes, codes_.begin());
  }
  bool operator()() const;

 private:
  std::array<LevelCode, 6> codes_;  // the first one again where there are fewer
};

template <typename T>
struct LevelRow {
  LevelSet levels;
  T value;
};

// The table itself says which of several matching rows counts.
enum class Counts { First, Last, Every };

template <typename T, Counts counts>
class LevelTable {
 public:
  LevelTable(std::initializer_list<LevelRow<T>> rows) : rows_(rows) {}

  const T* find(const Situation& now) const  // nullptr: no row is for this level
    requires(counts != Counts::Every)
  {
    const T* found = nullptr;
    for (const LevelRow<T>& row : rows_)
      if (row.levels.hold(now)) {
        found = &row.value;
        if (counts == Counts::First) break;
      }
    return found;
  }
  T find(const Situation& now, const T& otherwise) const
    requires(counts != Counts::Every)
  {
    const T* found = find(now);
    return found ? *found : otherwise;
  }

  template <typename Visit>
  void each(const Situation& now, Visit&& visit) const
    requires(counts == Counts::Every)
  {
    for (const LevelRow<T>& row : rows_)
      if (row.levels.hold(now)) visit(row.value);
  }

 private:
  std::vector<LevelRow<T>> rows_;
};

template <typename T>
using FirstMatch = LevelTable<T, Counts::First>;
template <typename T>
using LastMatch = LevelTable<T, Counts::Last>;
template <typename T>
using EveryMatch = LevelTable<T, Counts::Every>;
