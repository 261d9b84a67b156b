/*
 * Runs the main menu from its opening to the way into the adventure. Each step gathers keys for
 * the hidden doors, unless a window or the chosen adventure holds the menu. start_adventure
 * darkens the scene and sets an alarm, and alarm_event picks the next room from the save and the
 * progress. The menu's entries read sky and dark through main_menu().
 */
#include "main_menu.h"

#include "assets.h"
#include "audio/music.h"
#include "core/day_phase.h"
#include "core/particle_types.h"
#include "core/progress.h"
#include "core/saves.h"
#include "hidden_doors.h"
#include "level/course/entry.h"
#include "menu_entries.h"
#include "players.h"
#include "runtime/canvas.h"
#include "runtime/sound.h"
#include "runtime/world.h"

const Kind kind::MainMenu{"MainMenu", nullptr, make<::MainMenu>, {.depth = 100}};

MainMenu* main_menu() { return world().first<MainMenu>(kind::MainMenu); }

void MainMenu::create() {
  sky = static_cast<int>(day_phase(now()));
  alarm[AskForName] = 1;
  set_typed_text("");  // what was typed elsewhere opens no door here
}

void MainMenu::room_start() {
  music_play(global::mscMainMenu);
  create_found_entries();
}

void MainMenu::alarm_event(int number) {
  if (number == AskForName) {
    if (global::Name.empty()) write_name(NameOf::FirstPlayer);
  } else if (const int64_t letter = save_read_user(global::UserPath, letter_key, 0)) {
    global::NextLetter = static_cast<int>(letter);  // the window was closed over it
    world().go_to(roomPaper);
  } else if (get_next_level(1) < 1) {
    level_goto(roomPrologue, 0_lv);
  } else {
    world().go_to(get_last_map());
  }
}

void MainMenu::start_adventure() {
  dark = true;
  // The last index of skies, and of the entries' table of light.
  sky = 4;
  sound_play(sndLoseMusic);
  music_stop(global::music);
  alarm[LeaveForAdventure] = 150;
}

void MainMenu::step() {
  global::ps_above.clear();
  // While the sound plays the count starts again at 30, so the menu is left 30 steps after its
  // end; if it isn't heard at all, the 150 from start_adventure stands.
  if (dark && sound_is_playing(sndLoseMusic)) alarm[LeaveForAdventure] = 30;  // it is heard out; a loss plays it too
  // std::exchange yields the hold of the step before, so the first free step can drop what was
  // typed into the window.
  const bool stopped_before = std::exchange(on_hold, dark || window_open());
  if (on_hold) return;
  if (stopped_before) set_typed_text("");
  if (global::Name == "Brann" || global::Name == "KORV482") global::Difficulty = difficulty::hardest;
  listen();
}

void MainMenu::listen() {
  constexpr std::pair<int, char> arrows[] = {{key::up, 'u'}, {key::down, 'd'}, {key::left, 'l'}, {key::right, 'r'}};
  for (const auto& [arrow, letter] : arrows)
    if (::key_pressed(arrow)) input += letter;
  // Typed letters become capitals, so the U of the keyboard stays apart from the u of the up
  // arrow.
  for (const char typed : typed_text())
    input += typed >= 'a' && typed <= 'z' ? static_cast<char>(typed - 'a' + 'A') : typed;
  set_typed_text("");
  if (open_hidden_door(input)) input.clear();
}

void MainMenu::draw() {
  constexpr Sprite skies[] = {bgMenuSunrise, bgMenuDay, bgMenuSunset, bgMenuNight, bgMenuDark};
  draw_sprite(skies[sky], 0, 0, 0);
  draw_text(260, 111, global::Name, {.font = fntText16, .colour = colour::black});
}
