#include "assets.h"
#include "button.h"
#include "core/progress.h"
#include "level/level_main.h"
#include "runtime/world.h"

// Buttons that lead to another room, or into this one again.

namespace {

// Minigames and endless levels lie behind the main menu, not on a map.
void go_back(Button& button) {
  const bool from_minigame = level_main() && global::level >= 12_lv;
  if (from_minigame) world().go_to(roomMainMenu);
  else if (button.returnRoom) world().go_to(button.returnRoom);
}
const ButtonAction back{ButtonType::Back, go_back};

const ButtonAction restart{ButtonType::RestartRoom, [](Button&) { world().restart_room(); }};

}  // namespace
