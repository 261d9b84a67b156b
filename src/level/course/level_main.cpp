/*
 * Connects the events of the level controller to the functions that do the work, passing itself
 * along as the shared state. Alarms drive the phases one after another, step runs the checks of
 * every frame, and draw also advances the fades.
 */
#include "level/level_main.h"

#include "level/atmosphere/atmosphere.h"
#include "level/hooks.h"
#include "level/hud/level_label.h"
#include "phases.h"
#include "runtime/window.h"

// Its lettering lies over the darkness and under the bars.
const Kind kind::LevelMain{"LevelMain", nullptr, make<::LevelMain>, {.depth = -749}};

void LevelMain::create() { set_up_level(*this); }

void LevelMain::room_start() { enter_field(*this); }

void LevelMain::alarm_event(int number) {
  switch (number) {
    case PrepareField: return prepare_field(*this);
    case ShowMonsters: return show_monsters_or_talk(*this);
    case StartTalk: return start_talk(*this);
    case LayHazards: return lay_hazards(*this);
    case StartBattle: return start_battle(*this);
    case Groan: return groan(*this);
  }
}

// The order counts: lose comes after listen_for_pause, so a pause opened in the frame of the loss
// is already visible to it and can be lifted.
void LevelMain::step() {
  window::keep_keys();
  clear_sight(*this);
  recharge_cards(*this);
  count_energy(*this);
  set_rhythm_target(*this);
  listen_while_paused(*this);
  atmosphere_light(*this);
  atmosphere_weather(*this);
  free_sandbox_cards();
  explain_first_money(*this);
  hold_carts(*this);
  listen_for_pause(*this);
  record_motion(*this);
  lose(*this);
  hold_alarms(*this);
}

void LevelMain::key_pressed(int key) { press_hotkey(key); }

void LevelMain::draw() {
  draw_bolt(*this);
  fade(*this);
  draw_lettering(*this);
}

void LevelMain::room_end() { leave_field(*this); }

void LevelMain::game_end() { hook::keep_battle(); }
