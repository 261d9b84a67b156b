#include "story_ending.h"

#include "core/progress.h"
#include "core/saves.h"
#include "level/course/pausing.h"
#include "level/course/progress_after_win.h"
#include "level/level_main.h"
#include "level/level_table.h"

bool ends_story() {
  constexpr OnLevels last_levels{2.11_lv, 3.11_lv};
  return last_levels() && get_next_level(global::level.chapter()) <= global::level.level();
}

void end_story() {
  LevelMain& level = *level_main();
  hide_gui();
  save_best_result(global::level.chapter(), global::level.level(), level.difficulty + 1);
  progress_keep(progress_after_win(progress_now(), global::level));
  level.victory = LevelMain::Won;
}
