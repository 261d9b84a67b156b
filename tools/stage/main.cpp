#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <string>

#include "script.h"

// stage [--game FOLDER] [FILE ...]: runs the scripts in turn in one game, or what comes on standard input.
int main(int argc, char** argv) {
  std::string game = GAME_FOLDER;
  int next = 1;
  if (next + 1 < argc && std::string(argv[next]) == "--game") {
    game = argv[next + 1];
    next += 2;
  }
  Script script(game);
  if (next == argc) return script.run(std::cin, "input") ? 0 : 1;
  const std::filesystem::path called_from = std::filesystem::current_path();  // scripts run in the game's folder
  for (; next < argc; ++next) {
    std::ifstream file(called_from / argv[next]);
    if (!file) {
      std::fprintf(stderr, "can't read %s\n", argv[next]);
      return 1;
    }
    if (!script.run(file, argv[next])) return 1;
  }
  return 0;
}
