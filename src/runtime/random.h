#pragma once
#include <cstdint>
#include <initializer_list>
#include <iterator>
#include <limits>

// A small fast source of chance (xoshiro256**), the same on every machine. Meets std::uniform_random_bit_generator.
class Random {
 public:
  using result_type = uint64_t;
  explicit Random(uint64_t seed = 0) { this->seed(seed); }

  void seed(uint64_t value);
  uint64_t operator()();
  static constexpr uint64_t min() { return 0; }
  static constexpr uint64_t max() { return std::numeric_limits<uint64_t>::max(); }

  double real(double from, double to);                        // leaves out the upper end
  int64_t whole(int64_t from, int64_t to);                    // both ends included
  bool chance(double n, double d) { return real(0, d) < n; }  // n in d

 private:
  uint64_t state_[4];
};

// The one source for the rules of the game. What is only seen or heard draws from the other one, so that it never
// changes what happens: saved levels go on the same, however many sparks fly.
// Never draw twice within the arguments of one call: each compiler has its own order there, and the same seed would
// give another battle.
Random& random_source();
Random& random_looks();

inline double random_range(double from, double to) { return random_source().real(from, to); }
inline int random_whole(int64_t from, int64_t to) { return static_cast<int>(random_source().whole(from, to)); }
inline bool chance(double n, double d) { return random_source().chance(n, d); }
double gauss(double mean, double deviation);  // normally distributed

template <typename T>
T choose(std::initializer_list<T> values) {
  return values.begin()[random_whole(0, static_cast<int64_t>(values.size()) - 1)];
}
template <typename List>
const auto& one_of(const List& list) {  // an array or a vector that isn't empty
  return list[static_cast<size_t>(random_whole(0, static_cast<int64_t>(std::size(list)) - 1))];
}
