/*
 * Feeds command lines to the running game and owns the folder in which it plays. run() reads the
 * lines and execute() looks each one up in commands(); a command that needs the game reaches
 * begin(), which fills the home folder, enters it and starts the loop once. Frames then go through
 * run_frame(), which also reports the watches. A failed command throws, and run() turns that into
 * a message and false. The destructor stops the loop before it removes a temporary home.
 */
#include "script.h"

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <sstream>
#include <stdexcept>

#include "core/field_names.h"
#include "first_room.h"
#include "runtime/loop.h"
#include "runtime/window.h"
#include "runtime/world.h"

namespace fs = std::filesystem;

namespace {

// The game reads its assets and writes the player's files in one folder. A script gets a folder of its own for the
// latter, with links to the assets; what stands there already (a damaged text file, say) is left as it is.
void link_assets(const fs::path& game, const fs::path& home) {
  for (const auto& entry : fs::directory_iterator(game)) {
    const fs::path link = home / entry.path().filename();
    const std::string name = link.filename();
    const bool of_player = name.starts_with("user") || name == "vnt_saves";
    // symlink_status looks at the link itself, so one whose target is gone still counts as present
    // and create_symlink doesn't fail on it.
    if (!of_player && !fs::exists(fs::symlink_status(link))) fs::create_symlink(entry.path(), link);
  }
}

const std::string temporary = fs::temp_directory_path() / "vantro-stage-";

fs::path temporary_folder() {
  std::string path = temporary + "XXXXXX";
  // mkdtemp writes the final name over the six X's, so path holds the real folder afterwards.
  if (!mkdtemp(path.data())) throw std::runtime_error("can't make a temporary folder");
  return path;
}

std::vector<std::string> words_of(const std::string& line) {
  std::istringstream stream(line);
  std::vector<std::string> words;
  for (std::string word; stream >> word;) words.push_back(word);
  return words;
}

}  // namespace

std::string join(const std::vector<std::string>& words, size_t from) {
  std::string text;
  for (size_t i = from; i < words.size(); ++i) text += (text.empty() ? "" : " ") + words[i];
  return text;
}

// The folder is made absolute because begin() changes the working directory, and because the links
// take their targets from it.
Script::Script(std::string folder, std::string home) : game_folder(fs::absolute(folder)), home_(std::move(home)) {
  answers_are_scripted = true;
  write_failed = [](const Instance& instance, std::string_view field) {
    throw std::runtime_error(std::string("the game can't write ") + instance.kind().name + '.' + std::string(field));
  };
}

std::string Script::hand_over_home() {
  if (begun_) loop::stop();
  begun_ = false;
  // This empties home_, so the destructor, which calls this again, finds no folder to remove after
  // a handover.
  return std::exchange(home_, {});
}

Script::~Script() {
  const std::string home = hand_over_home();
  // The prefix alone decides: a home given from outside is kept unless its path begins like a
  // temporary one.
  if (!home.starts_with(temporary)) return;
  std::error_code ignored;
  // The process leaves the folder before it is removed. Errors go into a code, as a destructor
  // mustn't throw.
  fs::current_path("/", ignored);
  fs::remove_all(home, ignored);
}

void Script::use_home(const std::string& folder) {
  if (begun_) throw std::runtime_error("`home` must come before the first command that runs the game");
  fs::create_directories(folder);
  home_ = fs::absolute(folder);
}

void Script::begin() {
  if (begun_) return;
  if (home_.empty()) home_ = temporary_folder();
  // Links come before the change of directory, since a home given to the constructor may be
  // relative to the old one. begun_ is set last, so a failed start isn't taken for a running game.
  link_assets(game_folder, home_);
  fs::current_path(home_);
  loop::start(loop::Audience::Stage);
  begun_ = true;
}

void Script::go_to_room(RoomId room) {
  begin();
  // Whoever lives on from room to room comes with the first one: in a game that runs already he would be there twice.
  if (room == first_room) world().each([](Instance& instance) { instance.persistent = false; });
  world().go_to(room);
  world().finish_frame();
  last_frame_drawn = false;
}

void Script::run_frame(bool drawn) {
  begin();
  if (!world().room()) throw std::runtime_error("no room is open yet: `start` or `room NAME` first");
  if (world().ending()) throw std::runtime_error("the game has ended");
  loop::frame(drawn);
  ++context.frame;
  last_frame_drawn = drawn;
  report_watches();
}

void Script::run_frames(int count) {
  for (int i = 1; i <= count; ++i) run_frame(i == count);
}

bool Script::run_until(const std::string& expression, int limit) {
  // The test comes before each frame: if it holds already, no frame runs. With a limit of 3 there
  // are at most three frames and four tests, the last one after the loop.
  for (int i = 0; i < limit; ++i) {
    if (holds(evaluate(expression, context))) return true;
    run_frame(false);
  }
  return holds(evaluate(expression, context));
}

void Script::report_watches() {
  for (Watch& watch : watches) {
    std::string now;
    try {
      now = to_text(evaluate(watch.expression, context));
    } catch (const std::runtime_error&) {
      now = "none";  // its instance is gone, or not there yet
    }
    // `last` starts empty, so a new watch prints its first value, even "none"; after that only
    // changes are printed.
    if (now != watch.last)
      std::printf("%lld %s = %s\n", static_cast<long long>(context.frame), watch.expression.c_str(), now.c_str());
    watch.last = now;
  }
}

void Script::execute(const std::string& line) {
  const std::vector<std::string> words = words_of(line);
  if (words.empty() || words[0].starts_with('#')) return;
  const auto found = commands().find(words[0]);
  if (found == commands().end()) throw std::runtime_error("no such command; `help` lists them");
  found->second.run(*this, {words.begin() + 1, words.end()});
}

bool Script::run(std::istream& lines, const std::string& name, int first_line) {
  // The caller's name is kept and put back, so that one script can run another.
  const std::string caller = std::exchange(file, name);
  std::string line;
  for (int number = 1; !restarts && std::getline(lines, line); ++number) {
    // Skipped lines are still read and counted, so that messages give the true line number.
    if (number < first_line) continue;
    // This is set before the command runs: one that sets `restarts` finds here the line after its
    // own.
    next_line = number + 1;
    try {
      execute(line);
    } catch (const std::exception& error) {
      // Flushed first, so that what earlier commands printed comes before the error.
      std::fflush(stdout);
      std::fprintf(stderr, "%s:%d: %s\n  %s\n", name.c_str(), number, line.c_str(), error.what());
      return false;
    }
    std::fflush(stdout);
  }
  file = caller;
  return true;
}
