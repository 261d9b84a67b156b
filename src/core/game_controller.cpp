#include "game_controller.h"

#include "captions.h"
#include "countdown.h"
#include "game_state.h"
#include "hooks.h"
#include "progress.h"
#include "runtime/clock.h"
#include "runtime/window.h"
#include "runtime/world.h"
#include "saves.h"
#include "texts.h"
#include "version.h"

const Kind kind::GameController{
    "GameController", nullptr, make<::GameController>, {.visible = false, .persistent = true}};

namespace global {
GLOBALS(TimeStopping, OwnParty, AprilFool, ReturnRoom, DebugMode, AutoLoot, view_xscale, view_yscale)
}

void GameController::create() {
  const Moment today = now();
  texts_init();
  global::AprilFool = today.month == 4 && today.day == 1;
  const Caption caption = choose_caption(today);
  announces = caption.announces;
  window_caption = caption.text;
  window::set_caption(global::WindowTitle + ' ' + window_caption);
}

// The pointer has the shape that the things under it ask for.
static Pointer pointer_here() {
  Pointer pointer = Pointer::Arrow;
  world().each([&](Instance& instance) {
    if (const Pointer wanted = instance.pointer_on_it(); wanted > pointer && instance.under_mouse()) pointer = wanted;
  });
  return pointer;
}

void GameController::step() {
  if (global::DebugMode) hook::debug_keys();
  // One table a frame: the first screen is up at once and stays smooth.
  if (loading_order < text_tables) load_texts(TextTable{loading_order++});
  set_pointer(pointer_here());
  save_story();
  if (window::full_screen() != (global::Fullscreen != 0)) window::set_full_screen(global::Fullscreen != 0);
  hook::console();
}

void GameController::room_end() { global::view_xscale = global::view_yscale = 1; }
void GameController::game_end() { save_story(); }  // what the last frame brought
