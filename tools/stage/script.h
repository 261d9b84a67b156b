#pragma once
#include <functional>
#include <istream>
#include <map>
#include <string>
#include <vector>

#include "expression.h"
#include "player.h"

// Runs the real game from a text, one command a line. See `commands.cpp` for the commands, `stage help` for a list.
class Script {
 public:
  // Commands take their words; one that takes an expression or a text joins the rest of the line.
  struct Command {
    std::string usage;
    std::string does;
    std::function<void(Script&, const std::vector<std::string>&)> run;
  };

  Script(std::string game_folder, std::string home);  // without a home: a temporary one
  ~Script();

  // False when a line failed: it has been printed with the reason.
  bool run(std::istream& lines, const std::string& name, int first_line = 1);

  void run_frame(bool drawn);
  void run_frames(int count);  // draws the last one
  bool run_until(const std::string& expression, int limit);
  void begin();  // starts the runtime, once, before the first command that needs it
  void use_home(const std::string& folder);
  void go_to_room(RoomId room);

  Context context;
  Player player;
  std::string game_folder;
  std::string file;  // that is being read
  bool last_frame_drawn = false;

  struct Watch {
    std::string expression, last;
  };
  std::vector<Watch> watches;

  // Set by the command: the rest, from the next line on, is for a new process.
  bool restarts = false;
  int next_line = 1;
  std::string hand_over_home();  // ends the game and leaves its folder alone

 private:
  void execute(const std::string& line);
  void report_watches();

  std::string home_;
  bool begun_ = false;
};

const std::map<std::string, Script::Command>& commands();
std::string join(const std::vector<std::string>& words, size_t from);
