#pragma once
#include <algorithm>
#include <mutex>
#include <string>

// What effects and music share. One OpenAL device mixes everything into memory, block by block. With a sound card SDL
// takes the blocks there; without one, and in the stage, the frames of the game ask for them. So there is one way for
// both, and a test hears what a player hears.
namespace mixer {
inline constexpr int rate = 44100;
inline constexpr int largest_block = 1024;
inline constexpr float headroom = 0.966f;  // -0.3 dB: nothing behind the mixer clips a sound at its loudest

// Blocks are mixed in a thread of SDL's: whoever touches a voice or a stream holds this.
[[nodiscard]] std::unique_lock<std::mutex> lock();
bool running();

// How many samples of the last block have sounded by now. Positions told between two blocks stay exact by this.
double sounded();
}  // namespace mixer

// A value that moves evenly to another.
class Slide {
 public:
  explicit Slide(double value = 1) : value_(value), target_(value) {}
  void set(double value) { *this = Slide(value); }
  void go(double target, double milliseconds) {
    if (milliseconds <= 0) return set(target);
    target_ = target;
    change_ = (target - value_) / milliseconds * 1000;
  }
  void advance(double seconds) {
    const double next = value_ + change_ * seconds;
    value_ = change_ < 0 ? std::max(next, target_) : change_ > 0 ? std::min(next, target_) : value_;
  }
  double value() const { return value_; }

 private:
  double value_, target_, change_ = 0;
};

// The mixer calls these, holding the lock, before and after each block.
void prepare_streams(int samples);
void prepare_sounds();
void advance_streams(int samples);
void advance_sounds(int samples);
// When the device closes.
void release_sounds();
void find_sounds_in(const std::string& folder);
