#include <fcntl.h>
#include <sys/file.h>

#include <cerrno>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <string>

#include "core/game_state.h"
#include "core/saves.h"
#include "first_room.h"
#include "runtime/failure.h"
#include "runtime/loop.h"
#include "runtime/window.h"
#include "runtime/world.h"

// Tells the player why the game can't go on. Whatever was saved is saved: every change is written at once. The window
// closes first, since full screen it would hide the message.
static int give_up(const std::string& text) {
  std::fprintf(stderr, "%s\n", text.c_str());
  loop::close();
  window::report_failure(text);
  return 1;
}

// A game that was left open would write its old progress over what has been won in another one since. The lock goes
// with the program, however it ends.
static void be_the_only_game() {
  const int folder = open(".", O_RDONLY | O_CLOEXEC);
  if (flock(folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
    fail("游戏已经开着了。两边一起玩，进度会互相盖掉。请回到那个窗口，或者先把它关掉。");
}

int main(int argc, char** argv) {
  global::DebugMode = argc > 1 && std::string_view(argv[1]) == "--debug";
  try {
    // Its files and the player's lie beside it, wherever it was started.
    std::filesystem::current_path(std::filesystem::read_symlink("/proc/self/exe").parent_path());
    be_the_only_game();
    save_load_users();  // whether the window fills the screen
    loop::start(loop::Audience::Player);
    world().go_to(first_room);
    world().finish_frame();
    loop::play();
    loop::stop();
    return 0;
  } catch (const Failure& failure) {
    return give_up(failure.what());
  } catch (const std::exception& error) {
    return give_up(std::string("游戏的文件坏了，请重新安装。进度都还在。\n") + error.what());
  }
}
