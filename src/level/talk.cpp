/*
 * Starts talks and decides how the level goes on after them. With a presenter hooked in,
 * character_start passes the talk on; otherwise end_at_once works out the ending within the same
 * call. character_over then turns to the portal, the card choice, the monsters' side or straight
 * to the battle.
 */
#include "talk.h"

#include "audio/music.h"
#include "camera.h"
#include "core/progress.h"
#include "phases.h"

// Until the game has a presenter every talk is over at once, with what its last line would do.
static void end_at_once(int order) {
  LevelMain& level = *level_main();
  constexpr int after_level = 51;
  if (order >= after_level) return character_over(TalkEnd::LeaveLevel);
  const bool leads_to_lesson = order == 1 && ((global::level == 1.02_lv && !global::StarShardFound) ||
                                              (global::level == 1.07_lv && !global::DriveFound));
  if (leads_to_lesson) {
    // The lesson begins by this alarm alone and skips character_over.
    level.alarm[LevelMain::StartBattle] = 60;
    return;
  }
  if (global::level == 0_lv) level.branch = 1;
  level.ReadySetWeapon = true;
  // Later talks, and levels without a plot, go straight to the cards.
  const bool before_preview = order <= 10 && level_has_plot(global::level);
  character_over(before_preview ? TalkEnd::ToMonsters : TalkEnd::ToCardChoice);
}

void character_start(int place, int time, int order, const Cast& cast) {
  if (hook::show_talk) hook::show_talk(place, time, order, cast);
  else end_at_once(order);
}

void character_over(TalkEnd end) {
  LevelMain& level = *level_main();
  music_set_volume(-1, 1.0 / 60);
  if (end == TalkEnd::LeaveLevel) {
    level.portal = 2;
  } else if (end == TalkEnd::ToCardChoice) {
    open_card_chooser();
  } else if (level.stage == 13 || (global::level == 2.06_lv && level.stage != 4.5)) {
    level.alarm[LevelMain::StartBattle] = 60;  // nothing to choose
  } else {
    go_to_monsters(level);
    music_play(level.stage == 4.5 ? global::mscMausoleumChoose : global::mscChoosing);
  }
}
