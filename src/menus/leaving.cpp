#include "leaving.h"

#include "assets.h"
#include "audio/music.h"
#include "button.h"
#include "core/particle_types.h"
#include "core/progress.h"
#include "core/snapshot.h"
#include "core/texts.h"
#include "dialog.h"
#include "level/course/pausing.h"
#include "level/course/saved_level.h"
#include "level/hooks.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "menu_dialog.h"
#include "runtime/failure.h"
#include "runtime/files.h"
#include "runtime/window.h"
#include "runtime/world.h"
#include "side_game.h"

// Buttons and questions that lead to another room, or into this one again.

namespace {

// --- Back

bool goes_on() {
  if (const SideGame* game = side_game()) return !game->over();
  return level_main() && !level_main()->choosing && !level_main()->death;
}

void go_back(Button& button) {
  const bool to_menu = button.return_room == roomMainMenu;
  if (button.in_level && goes_on()) {
    dialog_create(to_menu ? DialogType::LeaveForMenu : DialogType::LeaveForMap);
  } else if (level_main() && global::level >= 12_lv) {
    world().go_to(roomMainMenu);  // minigames and endless levels lie behind it, not on a map
  } else if (button.return_room) {
    world().go_to(button.return_room);
  }
}
const ButtonAction back{ButtonType::Back, go_back};

const FirstMatch<RoomId> maps{
    {{.chapters = {1}}, roomHalloweenMap},   {{.chapters = {2}}, roomDreamlandMap},
    {{.chapters = {3}}, roomDavirovavurMap}, {{.chapters = {4}}, roomMausoleumMap},
    {{.chapters = {5}}, roomSeirensenMap},   {{.chapters = {6}}, roomVododirorMap},
};

// The dance goes by its song until the reward lies there, the sandbox by nothing, and a won level is over: none can be
// taken up again.
bool can_be_saved() {
  constexpr OnLevels sandbox{special_level::sandbox};
  const LevelMain* level = level_main();
  if (!level || level->victory || sandbox()) return false;
  return level->stage != stage::dance_hall || NamedKind("ClearItem").exists();
}

// The saved level holds all that stands in the room, so the windows go first.
void remove_windows() {
  for (const Kind* kind : {&kind::MenuDialog, &kind::PauseDialog, &kind::Dialog})
    world().each(*kind, [](Instance& window) { window.remove(); });
  world().each<Button>(kind::Button, [](Button& button) {
    const bool of_window =
        button.is(kind::MediumButton) || button.is(kind::SmallButton) || button.is(kind::VolumeSlider);
    if (of_window || (button.is(kind::LargeButton) && button.type != ButtonType::StartBattle)) button.remove();
  });
}

std::string question_when_leaving(const Dialog&) {
  return can_be_saved() ? global::strBackToTheMapQuery : global::strBackToTheMapWithoutSaveQuery;
}

void leave(Dialog&) {
  const SideGame* game = side_game();
  if (!game) return leave_level();
  global::ps_above.clear();
  world().go_to(game->way_out());
}
const Question leave_for_menu{DialogType::LeaveForMenu, question_when_leaving, leave};
const Question leave_for_map{DialogType::LeaveForMap, question_when_leaving, leave};

// --- Again

const ButtonAction restart_room{ButtonType::RestartRoom, [](Button&) { world().restart_room(); }};
const ButtonAction ask_to_restart{ButtonType::AskToRestart, [](Button&) { dialog_create(DialogType::Restart); }};

void restart(Dialog&) {
  if (!side_game()) {  // those are never saved; a level that waits to be taken up is another one
    const std::string saved = get_save_path(global::level);
    if (file_exists(saved)) delete_file(saved);
  }
  global::ps_above.clear();
  music_stop_all();
  world().restart_room();
}
const Question restart_question{DialogType::Restart, [](const Dialog&) { return global::strRestartQuery; }, restart};

const ButtonAction resume_saved{ButtonType::ResumeSavedLevel, [](Button&) { resume_saved_level(); }};

}  // namespace

// False: it should have been saved and wasn't.
static bool put_away(LevelMain& level) {
  remove_windows();
  if (!level.pausing) {
    level_pause();
    level.pausing = LevelMain::Paused;
  }
  return !can_be_saved() || save_level();
}

void leave_level() {
  LevelMain& level = *level_main();
  global::ps_above.clear();
  if (!level.choosing && !put_away(level) && !level.told_unsaved) {
    level.told_unsaved = true;
    show_message("这一局没能存下来：游戏的文件夹写不进去。\n先不走。再离开一次，这一局就不要了。");
    return open_menu();
  }
  world().go_to(maps.find(situation(), roomMainMenu));
}

// Whoever closes the window in the middle of a battle finds it again, as if he had left by the menu.
static const bool answered = hook::keep_battle.answer([] {
  LevelMain& level = *level_main();
  if (!level.choosing && !level.death && !level.awaits_resuming && !put_away(level))
    fail("这一局没能存下来：游戏的文件夹写不进去。");
});

// One that was saved between two rounds stays until the next round begins.
void resume_saved_level() {
  LevelMain& level = *level_main();
  if (level.delete_save) delete_file(get_save_path(global::level));
  level.delete_save = true;
  world().each(kind::ContinueDialog, [](Instance& question) { question.remove(); });
  level_resume();
  level.awaits_resuming = false;
}
