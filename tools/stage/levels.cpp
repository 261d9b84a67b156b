#include "levels.h"

#include <stdexcept>

#include "assets.h"
#include "core/kinds.h"
#include "core/progress.h"
#include "core/texts.h"
#include "level/enemy_controller.h"
#include "level/entry.h"
#include "level/level_main.h"
#include "menus/leaving.h"
#include "runtime/world.h"
#include "script.h"

namespace levels {

// Settings, progress and texts come with the first rooms of the game.
static void start_game(Script& script) {
  script.begin();
  if (world().exists(kind::Capiton)) return;
  script.go_to_room(roomStart);
  script.run_frames(text_tables + 1);
}

static void go_to_level(Script& script, LevelCode code) {
  const RoomId room = level_room(code);
  if (!room) throw std::runtime_error("no button leads to level " + to_text(to_value(code)));
  level_goto(room, code);
  script.run_frames(1);
}

void enter(Script& script, double code) {
  start_game(script);
  go_to_level(script, LevelCode(code));
}

void reach_battle(Script& script) {
  if (!level_main()) throw std::runtime_error("no level is being played: `level 1.03` first");
  constexpr int longest = 2000;
  for (int frame = 0; level_main()->choosing; ++frame) {
    if (frame == longest) throw std::runtime_error("the battle didn't begin");
    script.run_frame(false);
  }
}

void save(Script& script) {
  if (!level_main()) throw std::runtime_error("no level is being played");
  leave_level();
  script.run_frames(1);
}

void load(Script& script) {
  go_to_level(script, global::level);
  resume_saved_level();
}

}  // namespace levels
