/*
 * Shows an error window with two answers and ends the game on Abort, unless it is already ending.
 */
#include "error_box.h"

#include "runtime/window.h"
#include "runtime/world.h"

void error_box(const std::string& text) { error_box(text, "中止", "忽略"); }

void error_box(const std::string& text, const std::string& give_up, const std::string& go_on) {
  if (world().ending()) return;
  if (show_error(text, give_up, go_on) == ErrorAnswer::Abort) world().end_game();
}
