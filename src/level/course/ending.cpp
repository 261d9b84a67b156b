/*
 * Ends a level, either by loss or by one of the ways out. lose runs in each step and starts the
 * loss once when death is set; groan then continues it by alarm if a monster got into the house.
 * fade runs with each draw and moves portal_alpha up until the room changes, or down after an
 * entry through a portal. leave_field cleans up when the room ends, whichever way it was left.
 */
#include "assets.h"
#include "audio/music.h"
#include "audio/sounds.h"
#include "core/particle_types.h"
#include "core/progress.h"
#include "core/saves.h"
#include "entry.h"
#include "level/camera.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "pausing.h"
#include "phases.h"
#include "progress_after_win.h"
#include "runtime/random.h"
#include "runtime/sound.h"

// --- Loss

namespace {

// Relies on the order of the stage numbers: all up to castle lose the door by alpha, while the
// tomb switches two backgrounds to their second frame. Other stages change nothing, and a
// background that is not found is skipped.
void break_the_door(const LevelMain& level) {
  if (level.stage <= stage::castle) {
    if (Background* door = world().background("HouseDoor")) door->alpha = 0;
  } else if (level.stage == stage::tomb) {
    for (const char* part : {"HouseDoor", "HouseDoorBack"})
      if (Background* door = world().background(part)) door->frame = 1;
  }
}

void show_loss() {
  sound_play(sndScream);
  show_in_view(kind::LoseImage, 0, 0, -850);
}

void begin_loss(LevelMain& level) {
  switch (level.death) {
    // The scream waits here: the alarm leads to groan, which calls show_loss at the end of its
    // count.
    case LevelMain::MonsterInHouse:
      break_the_door(level);
      camera_move(30, 2);
      level.alarm[LevelMain::Groan] = 150;
      break;
    case LevelMain::LostAtOnce: show_loss(); break;
    case LevelMain::ObjectiveFailed:
      if (Instance* message = show_in_view("Dialog", 128, 64, -1010)) set_field(*message, "type", int64_t(1));
      level.death_alpha = 0.5;
      break;
  }
  sound_play(sndLoseMusic);
  // Keeps lose from coming back here in the next step, as death stays set.
  level.loss_begun = true;
  die();
}

}  // namespace

void lose(LevelMain& level) {
  // Once the loss has begun, a victory no longer clears it.
  if (level.victory && !level.loss_begun) level.death = 0;  // shots that are still in the air take no victory away
  if (!level.death) return;
  if (level.pausing) {  // in the very frame of the loss
    level_resume();
    NamedKind("MenuDialog").remove_all();
  }
  if (!level.loss_begun) begin_loss(level);
}

// Two groans from inside the house, then the scream.
void groan(LevelMain& level) {
  // Counts down over several alarms. From 3 it goes groan, groan, scream, 15 frames apart; at 0 or
  // below nothing sounds and no alarm is set.
  if (level.groans_left >= 2) {
    sound_play(choose({sndLoseGroan1, sndLoseGroan2, sndLoseGroan3}));
    level.alarm[LevelMain::Groan] = 15;
  } else if (level.groans_left == 1) {
    show_loss();
  }
  --level.groans_left;
}

// --- Ways out

namespace {

// Steps of portal_alpha for each draw: 90 draws to leave, 60 to arrive.
constexpr double fade_out = 1.0 / 90, fade_in = 1.0 / 60;

struct WayBack {
  RoomId room;
  Stream music = 0;
};
// The first matching row counts, so the row without conditions must stay last. It also guarantees
// a match, which leave_by_portal relies on when it uses the pointer untested.
const FirstMatch<WayBack> ways_back{
    {{.chapters = {1}}, {roomHalloweenMap}},
    {{.chapters = {2}}, {roomDreamlandMap}},
    {{.chapters = {3}}, {roomDavirovavurMap}},
    {{.chapters = {4}}, {roomMausoleumMap}},
    {{.chapters = {5}}, {roomSeirensenMap}},
    {{.chapters = {6}}, {roomVododirorMap}},
    {{.chapters = {7}}, {roomYoukaiMountainMap}},
    {{.chapters = {9}}, {roomEternityHouseMap}},
    {{.chapters = {chapter::minigames, 17, 18, 19, 20}}, {roomMiniGameMap, global::mscChoosing}},
    {{.chapters = {chapter::more_minigames}}, {roomMiniGameMap2, global::mscChoosing2}},
    {{.chapters = {chapter::survival}}, {roomSurvivalMap, global::mscChoosing}},
    {{}, {roomMainMenu}},  // the others have no map
};

void leave_by_letter(LevelMain& level) {
  level.portal_alpha += fade_out;
  if (level.portal_alpha < 1) return;
  // Set before the room changes, so that it is in place when roomPaper opens.
  global::NextLetter = letter_after_win(global::level);
  world().go_to(roomPaper);
}

void leave_by_portal(LevelMain& level) {
  level.portal_alpha += fade_out;
  if (!level.travel_sound_played) sound_play(sndTravel);
  // This runs again at each draw of the fade; the flag limits the sound to the first.
  level.travel_sound_played = true;
  if (level.portal_alpha < 1) return;
  const WayBack* way = ways_back.find(situation());
  world().go_to(way->room);
  music_play(way->music);
}

}  // namespace

// The wave controller draws what is counted here, also while the level is paused.
void fade(LevelMain& level) {
  if (level.victory == LevelMain::WonWithLetter) leave_by_letter(level);
  if (level.entered_by) {
    level.portal_alpha -= fade_in;
    if (level.portal_alpha <= 0) level.entered_by = 0;
  }
  if (level.left_by == LevelMain::ThroughPortal) leave_by_portal(level);
}

void leave_field(LevelMain& level) {
  sound_stop(level.rain_sound);
  for (const Sound sound : {sndDirtRise, sndRain, sndFlame, sndTorch}) sound_stop(sound);
  music_set_fade(1, 0);  // whatever made it fade stays behind
  sound_pitches_reset();
  global::ps_above.clear();
  NamedKind("Presenter").set("talking", int64_t(0));
  if (global::level == special_level::sandbox)  // its coins are worth nothing elsewhere
    global::Money = save_read_user(global::UserPath, money_key, 0);
}
