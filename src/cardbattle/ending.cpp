/*
 * Carries a finished battle from its last blow to the map. show_end moves fades, scales and the
 * timer on, while go_on_after_battle answers presses by switching flags that show_end reads. A win
 * passes from result to reward, if one was earned, and then to the exit; a defeat opens a dialog
 * instead.
 */
#include "assets.h"
#include "audio/music.h"
#include "core/countdown.h"
#include "core/progress.h"
#include "level/course/entry.h"
#include "level/course/progress_after_win.h"
#include "level/course/talk.h"
#include "menus/dialog.h"
#include "runtime/sound.h"
#include "story/presenter.h"
#include "weapon_chess.h"

// From the fall of a hero to the map: the result, what the first win brings, and a talk about it.

static void approach(double& scale, bool shown) { scale = std::clamp(scale + (shown ? 1 : -1) / 3.0, 0.0, 1.0); }

void WeaponChess::show_end() {
  talking = presenter().talking;
  if (game_over && !rewarded) {
    // game_over stays true on later calls, so this flag keeps progress from being stored twice.
    rewarded = true;
    if (victory && first_battle()) {
      progress_keep(progress_after_win(progress_now(), global::level));
      rewards = 1;
    }
  }
  if (game_over && !animation_playing) music_set_fade(-1, -0.1);
  game_over_timer = timer_go(game_over_timer, animation_speed);
  if (alarm_triggered(game_over_timer)) {
    show_game_over_screen = true;
    sound_play(victory ? sndChessVictoryScreenStart : sndChessDefeatScreenStart);
  }
  // It darkens to 0.5 in five calls; the outer max keeps an already darker veil from growing
  // lighter.
  if (show_game_over_screen) black_alpha = std::max(black_alpha, std::min(0.5, black_alpha + 0.1));
  approach(game_over_screen_scale, show_game_over_screen);
  approach(reward_scale, showing_reward);
  if (!exiting) return;
  // From 0.5 this takes 63 calls, and only full black changes the world.
  black_alpha = std::min(1.0, black_alpha + 0.008);
  if (black_alpha >= 1) world().go_to(get_last_map());
}

// Each press shows the next thing.
void WeaponChess::go_on_after_battle() {
  const bool waits = (show_game_over_screen && game_over_screen_scale >= 1) || showing_reward;
  if (!waits || talking) return;
  // With this cleared, a further press after a defeat finds nothing waiting and opens no second
  // dialog.
  show_game_over_screen = false;
  if (!victory) {
    dialog_create(DialogType::Defeat);
  } else if (rewards > 0) {
    --rewards;
    showing_reward = true;
    sound_play(sndChessReward);
    talk_start(4, 6, after_victory);
  } else {
    showing_reward = false;
    exiting = true;
  }
}
