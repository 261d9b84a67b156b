/*
 * Answers the debug hook with three keys: F1 switches smoothing, F3 scrambles a saved level, and
 * F5 asks for the game speed.
 */
#include "core/hooks.h"
#include "core/snapshot.h"
#include "deeds.h"
#include "prompts.h"
#include "runtime/canvas.h"
#include "runtime/input.h"
#include "runtime/window.h"

// Keys in every room, for those who make the game.

static void switch_smoothing() {
  // Setting returns the former state, so smoothing is turned on for a moment just to learn it: if
  // it was off, false comes back and the second call sets true.
  const bool was = canvas::smooth(true);
  canvas::smooth(!was);
}

static void scramble_saved_level() {
  const std::optional<double> code = ask_value("输入要解密的存档的关卡", 0, 999);
  if (!code) return;
  const std::string path = get_save_path(LevelCode(*code));
  level_scramble(path);
  show_message("存档已加/解密\n" + path);
}

static const bool answered = hook::debug_keys.answer([] {
  if (key_pressed(key::f1)) switch_smoothing();
  if (key_pressed(key::f(3))) scramble_saved_level();
  if (key_pressed(key::f(5))) ask_game_speed();
});
