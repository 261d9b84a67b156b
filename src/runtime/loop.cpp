#include "loop.h"

#include <malloc.h>

#include <chrono>
#include <cstdlib>
#include <random>
#include <thread>
#include <utility>

#include "canvas.h"
#include "clock.h"
#include "failure.h"
#include "files.h"
#include "input.h"
#include "particles.h"
#include "random.h"
#include "sound.h"
#include "warm_up.h"
#include "window.h"
#include "world.h"

namespace loop {

void start(Audience audience) {
  // What is large goes back to the system at once, as the pictures of a room when it is left; the rest stays, since
  // every frame needs some for a moment.
  mallopt(M_MMAP_THRESHOLD, 1 << 20);
  mallopt(M_TRIM_THRESHOLD, 1 << 22);
  if (audience == Audience::Player) random_source().seed(std::random_device()());
  window::start(audience == Audience::Stage);
  canvas::start(".");
  audio::start(".", audience == Audience::Stage);
}

void frame(bool drawn) {
  input::latch();
  canvas::enable(drawn);
  canvas::begin_frame();
  world().step();
  particles::frame();
  world().draw();
  canvas::end_frame();
  const double seconds = 1 / world().rate;
  audio::frame(seconds);
  advance_clock(seconds);
  world().finish_frame();
}

// Answers what couldn't be kept, if anything.
static std::string end_game() {
  try {
    world().run_game_end();
    return {};
  } catch (const Failure& failure) {
    return failure.what();
  }
}

static bool playing = false;

// A display that is gone ends the program from within its library: the battle is saved all the same.
static void leave_without_display() {
  if (!std::exchange(playing, false)) return;
  end_game();
  finish_writing();
  audio::stop();
}

static double measured = 0;
double measured_rate() { return measured > 0 ? measured : world().rate; }

void play() {
  playing = true;
  std::atexit(leave_without_display);
  using Clock = std::chrono::steady_clock;
  Clock::time_point next = Clock::now(), measured_from = next;
  int frames = 0;
  while (!world().ending() && window::pump()) {
    const bool seen = !window::minimised();
    frame(seen);
    if (seen) window::show();
    warm_up_one_more();
    ++frames;
    const std::chrono::duration<double> passed = Clock::now() - measured_from;
    if (passed.count() >= 1) {
      measured = frames / passed.count();
      measured_from = Clock::now();
      frames = 0;
    }
    next += std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(1 / world().rate));
    const Clock::time_point now = Clock::now();
    if (next > now) std::this_thread::sleep_until(next);
    else next = now;  // a slow moment is not made up for: the battle would rush
  }
}

void stop() {
  const std::string lost = end_game();
  close();
  if (!lost.empty()) window::report_failure(lost);
}

void close() {
  playing = false;
  finish_writing();
  audio::stop();
  canvas::stop();
  window::stop();
}

}  // namespace loop
