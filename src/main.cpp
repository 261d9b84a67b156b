#include <cstdio>
#include <exception>

#include "first_room.h"
#include "runtime/loop.h"
#include "runtime/window.h"
#include "runtime/world.h"

int main() {
  try {
    loop::start(loop::Audience::Player);
    world().go_to(first_room);
    world().finish_frame();
    loop::play();
    loop::stop();
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    window::report_failure(error.what());
    return 1;
  }
}
