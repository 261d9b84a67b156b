/*
 * Picks one of two commands by its name and the number of arguments, and ends with 0 when it is
 * done, 1 after an error and 2 for wrong usage.
 */
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <string>
#include <thread>

#include "all.h"
#include "figures.h"
#include "names.h"

int main(int argc, char** argv) try {
  const std::string command = argc > 1 ? argv[1] : "", last = argv[argc - 1];
  if (command == "names" && argc == 4) {
    bake_names(argv[2], argv[3]);
    bake_figures(argv[2], argv[3]);
    return 0;
  }
  const int threads =
      last.starts_with("-j") ? std::atoi(last.c_str() + 2) : static_cast<int>(std::thread::hardware_concurrency());
  if (command == "all" && argc == (last.starts_with("-j") ? 6 : 5)) {
    // A "-j" without a number and a system that cannot tell its cores both give 0 threads, which
    // max() turns into 1.
    bake_all(argv[2], argv[3], argv[4], std::max(threads, 1));
    return 0;
  }
  std::fputs("usage: bake names ASSETS OUT\n       bake all ASSETS GAME CACHE [-jN]\n", stderr);
  return 2;
} catch (const std::exception& error) {
  std::fprintf(stderr, "bake: %s\n", error.what());
  return 1;
}
