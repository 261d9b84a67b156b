#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <string>

#include "script.h"

namespace {

// As when a player closes the window and comes back the next day: nothing is left but the folder.
int go_on_in_new_process(Script& script, const std::string& folder, char** files) {
  const std::string home = script.hand_over_home(), line = std::to_string(script.next_line);
  std::filesystem::current_path(folder);
  std::vector<std::string> options = {"stage", "--game", script.game_folder, "--go-on", home, line};
  std::vector<char*> words;
  for (std::string& option : options) words.push_back(option.data());
  while (*files) words.push_back(*files++);
  words.push_back(nullptr);
  execv("/proc/self/exe", words.data());
  std::perror("can't restart");
  return 1;
}

}  // namespace

// stage [--game FOLDER] [FILE ...]: runs the scripts in turn in one game, or what comes on standard input.
// `restart` adds --go-on HOME LINE: where the first script goes on, and in which folder.
int main(int argc, char** argv) {
  std::string game = GAME_FOLDER, home;
  int next = 1, first_line = 1;
  if (next + 1 < argc && std::string(argv[next]) == "--game") {
    game = argv[next + 1];
    next += 2;
  }
  if (next + 2 < argc && std::string(argv[next]) == "--go-on") {
    home = argv[next + 1];
    first_line = std::stoi(argv[next + 2]);
    next += 3;
  }
  Script script(game, home);
  if (next == argc) return script.run(std::cin, "input") ? 0 : 1;
  const std::filesystem::path called_from = std::filesystem::current_path();  // scripts run in the game's folder
  for (; next < argc; ++next, first_line = 1) {
    std::ifstream file(called_from / argv[next]);
    if (!file) {
      std::fprintf(stderr, "can't read %s\n", argv[next]);
      return 1;
    }
    if (!script.run(file, argv[next], first_line)) return 1;
    if (script.restarts) return go_on_in_new_process(script, called_from, argv + next);
  }
  return 0;
}
