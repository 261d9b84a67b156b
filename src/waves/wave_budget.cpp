/*
 * Works out how much the monsters of one wave may cost together. A base that grows with the wave
 * number is replaced on special levels, doubled on flag waves, raised by the rounds of endless and
 * survival levels and last of all fitted to the difficulty. The steps build on each other, so
 * their order changes the result.
 */
#include <algorithm>
#include <cmath>

#include "runtime/numbers.h"
#include "wave_table.h"

using namespace difficulty;

namespace {

constexpr int endless = 13, first_page = 14, second_page = 15, survival = 16;  // chapters

// Levels that hand out what one fights with begin with many monsters at once.
bool begins_large(LevelCode level) {
  static const std::vector<int> of_story = {11, 15, 18}, of_first_page = {3, 10, 13},
                                of_second_page = {5, 6, 7, 9, 11, 12, 13};
  if (level == 6.19_lv || level == 15.38_lv || level == 15.39_lv) return true;
  const std::vector<int>& numbers = level.chapter() == first_page    ? of_first_page
                                    : level.chapter() == second_page ? of_second_page
                                                                     : of_story;
  return std::ranges::find(numbers, level.level()) != numbers.end();
}

}  // namespace

double wave_budget(const Situation& now, const WaveTable& table, int total_rounds) {
  const int wave = now.wave, difficulty = now.difficulty, chapter = now.level.chapter();
  if (wave > table.waves) return 0;
  const bool large = begins_large(now.level);
  const auto grown = [&](int waves) { return round_even(1 + std::pow(table.growth, waves)); };

  // With growth 2, wave 5 gets 1 + 2^2 = 5 before rounding; a large beginning skips the delay of
  // three waves and gets 2 * (1 + 2^5) = 66.
  double budget = wave <= 3 ? (difficulty == easy ? 1 : 1.2) : grown(wave - 3);
  if (large || now.minigame == minigame::storm) budget = 2 * grown(wave);
  if (now.minigame == minigame::pearl && difficulty != hardest) budget = grown(wave);
  if (wave % table.to_flag == 0) budget *= 2;
  if (chapter == endless || chapter == survival) budget += std::min(4 * total_rounds, 50);

  if (budget > 25) budget *= difficulty == hardest ? 0.9 : difficulty == normal ? 0.8 : difficulty == easy ? 0.6 : 1;
  // The second test sees what the first has made: on hard, 10 in chapter 2 becomes 18 and then 27,
  // but in chapter 14 it stays at 18.
  if (difficulty >= hard && !large) {
    if (budget > 2 && budget <= 15) budget *= chapter == second_page ? 1.5 : 1.8;
    if (budget > 15 && budget <= 25 && chapter != first_page && chapter != second_page) budget *= 1.5;
  }
  return budget;
}
