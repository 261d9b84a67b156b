#include "drawing_time.h"

#include <chrono>
#include <ctime>

#include "batch.h"

namespace {

int looks_left = 5;
double shortest_call = HUGE_VAL, shortest_layer = HUGE_VAL;  // no other program disturbed these
double settled = 0;

// What the processor has to do: time also passes while it waits for a graphics card or for the screen, and work adds up
// what several cores do at once.
template <typename Work>
double time_work(Work&& work) {
  using Clock = std::chrono::steady_clock;
  glFinish();
  const Clock::time_point start = Clock::now();
  const std::clock_t worked_before = std::clock();
  work();
  glFinish();
  const double worked = double(std::clock() - worked_before) / CLOCKS_PER_SEC;
  return std::min(worked, std::chrono::duration<double>(Clock::now() - start).count());
}

}  // namespace

namespace drawing_time {

bool take() {
  if (looks_left == 0) return false;
  --looks_left;
  constexpr int width = 400, height = 300, side = 12;
  Target onto(width, height, 1), picture(side, side, 1);
  for (Target* target : {&onto, &picture}) {
    batch::clear(*target, colour::black, 1);
    batch::finish(*target);
  }
  const auto draw = [&](double right, double bottom) {
    const Source source{picture.texture, 0, 0, side, side};
    batch::push_target(onto);
    for (int quarter = 0; quarter < 4; ++quarter)
      batch::add_quad(source, {Corner{0, 0}, {right, 0, side}, {0, bottom, 0, side}, {right, bottom, side, side}});
    batch::pop_target();
    batch::finish(onto);
  };
  // Any call takes its time, however little it draws.
  shortest_call = std::min(shortest_call, time_work([&] { draw(1, 1); }));
  shortest_layer = std::min(shortest_layer, time_work([&] { draw(width, height); }));
  of_a_layer = std::max(shortest_layer - shortest_call, 0.0);
  return true;
}

void settle() { settled = of_a_layer; }

bool allows(double scale) {
  constexpr double layers_of_a_battle = 20, frame = 1.0 / 30;  // a full one takes 14, and a blast comes on top
  return settled * scale * scale * layers_of_a_battle < frame;
}

}  // namespace drawing_time
