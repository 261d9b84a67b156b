/*
 * Stops and restarts the level's moving objects, and clears the field when cards are to be chosen
 * or the level is lost. A pause records the motion of each pausable object, stops it and restores
 * it later; alarms are kept back separately by hold_alarms. LevelMain.pausing ties the parts
 * together: listen_for_pause changes it, and the other functions called in every frame read it.
 * record_motion refreshes the record only while the level runs, so what was recorded at the pause
 * lasts until level_resume.
 */
#include "pausing.h"

#include "assets.h"
#include "audio/music.h"
#include "core/countdown.h"
#include "core/progress.h"
#include "core/saves.h"
#include "level/camera.h"
#include "level/enemy_controller.h"
#include "level/level_object.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "phases.h"
#include "runtime/window.h"

namespace {

template <typename Visit>
void each_pausable(Visit&& visit) {
  world().each([&](Instance& instance) {
    if (!instance.is(kind::LevelObject)) return;
    if (auto& object = static_cast<LevelObject&>(instance); object.pausable) visit(object);
  });
}

void hold_alarms_of(Instance& instance) {
  for (Alarm& alarm : instance.alarm) alarm.hold();
}

}  // namespace

// --- For everyone

void level_pause() {
  stream_pause(global::music);
  pause_object_all();
}

void pause_object_all() {
  each_pausable([](LevelObject& object) {
    // Motion must be recorded before it is stopped; the other way round, restore_motion would
    // bring the objects back standing still.
    object.record_motion();
    object.stop_motion();
  });
}

void level_resume() {
  stream_resume(global::music);
  // listen_while_paused has silenced the rain, so it must be started again here;
  // level_resume_without_music alone doesn't do it.
  sound_resume(level_main()->rain_sound);
  level_resume_without_music();
}

void level_resume_without_music() {
  level_main()->pausing = LevelMain::Running;
  each_pausable([](LevelObject& object) { object.restore_motion(); });
  NamedKind("PauseDialog").remove_all();
}

void hide_gui() {
  for (const NamedKind kind :
       {NamedKind("GUI"), NamedKind("MenuButton"), NamedKind(kind::TextBox), NamedKind(kind::FlagMeter)})
    kind.remove_all();
  NamedKind("Mine").set("open", int64_t(0));
  NamedKind("Picking").set("type", int64_t(-1));
}

void die() {
  if (level_main()->death != LevelMain::ObjectiveFailed)  // its message has buttons already
    for (const NamedKind kind : {NamedKind("Button"), NamedKind("GUI"), NamedKind(kind::Cell), NamedKind("Picking")})
      kind.remove_all();
  NamedKind(kind::TextBox).remove_all();  // nobody needs that advice any more
  music_stop(global::music);
  if (EnemyController* waves = enemy_controller()) hold_alarms_of(*waves);
}

// --- In every frame

// Who types a certain word meanwhile hears some machines speak from then on, or no more.
void listen_while_paused(LevelMain& level) {
  if (!level.pausing) {
    level.typed_letters.clear();
    return;
  }
  music_wait();
  sound_pause(level.rain_sound);
  for (const char letter : typed_text())
    level.typed_letters += static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
  // Otherwise the same text would be appended again in the next frame.
  set_typed_text("");
  if (level.typed_letters.find("QUILLMARK") == std::string::npos) return;
  // The sound is picked by the old setting, so it has to come before the switch in the next line.
  // Clearing the letters afterwards keeps the word from being found again one frame later and
  // switching back.
  sound_play(global::MachinesSpeak ? sndYouLookTired : sndWarihumQuwitak, {.priority = 1000});
  save_number(global::MachinesSpeak, !global::MachinesSpeak);
  level.typed_letters.clear();
}

static void pause_with_window(LevelMain& level) {
  level_pause();
  level.pausing = LevelMain::Paused;
  show_in_view("PauseDialog", 160, 160, -1000);
}

static bool menu_waits_for_answer() {
  bool waits = false;
  NamedKind("MenuDialog").each([&](Instance& menu) { waits |= get_field(menu, "on_hold").number() != 0; });
  return waits;
}

void listen_for_pause(LevelMain& level) {
  static const LevelSet no_rest{
      .levels = {2.11_lv, 2.15_lv, 14.18_lv, 15.01_lv, 15.13_lv, 6.11_lv, 6.15_lv, 6.18_lv, 6.25_lv, 15.27_lv}};
  static const LevelSet no_rest_at_hardest{.levels = {1.06_lv}, .from_difficulty = difficulty::hardest};
  // Where the level waits when the player turns to another window
  static const LevelSet waits_for_player{.chapters = {-1, 8, 17, 19, 20}};
  if (level.choosing || level.death || global::TimeStopping || level.victory || level.snow_screen ||
      level.awaits_resuming)
    return;

  const Situation now = situation();
  // While either set holds, the space bar neither pauses nor resumes. Elsewhere it toggles; in a
  // state that is neither Running nor Paused it also closes the menus, unless one of them is on
  // hold.
  if (key_pressed(key::space) && !no_rest.hold(now) && !no_rest_at_hardest.hold(now)) {
    if (level.pausing == LevelMain::Running) {
      pause_with_window(level);
      sound_play(sndPause);
    } else if (level.pausing == LevelMain::Paused) {
      level_resume();
    } else if (!menu_waits_for_answer()) {
      level_resume();
      NamedKind("MenuDialog").remove_all();
    }
  }
  // Doesn't depend on the key, so it works in the no_rest levels too. Getting the focus back
  // resumes nothing here.
  if (!window::has_focus() && level.pausing == LevelMain::Running && waits_for_player.hold(now))
    pause_with_window(level);
}

void record_motion(const LevelMain& level) {
  if (level.pausing) return;
  each_pausable([](LevelObject& object) { object.record_motion(); });
}

void hold_alarms(const LevelMain& level) {
  if (level.death)
    each_pausable([](LevelObject& object) {
      hold_alarms_of(object);
      object.stop_motion();
    });
  // This branch reaches pausable machines along with everything else, so the one for victory is
  // needed only without it. After a win alone, machines are held and other objects are left to go
  // on.
  if (global::TimeStopping || level.choosing || level.pausing)
    each_pausable([](LevelObject& object) { hold_alarms_of(object); });
  else if (level.victory)
    NamedKind("Machine").each([](Instance& machine) {
      if (static_cast<LevelObject&>(machine).pausable) hold_alarms_of(machine);
    });
}

bool window_open() {
  static const NamedKind first("FirstDialog"), second("SecondDialog");
  return first.exists() || second.exists();
}
