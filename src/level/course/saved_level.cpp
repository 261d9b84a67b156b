#include "saved_level.h"

#include "audio/music.h"
#include "core/countdown.h"
#include "core/progress.h"
#include "core/snapshot.h"
#include "level/camera.h"
#include "level/field/battle_rooms.h"
#include "level/named_kind.h"
#include "phases.h"

const Kind kind::LevelLoader{"LevelLoader", nullptr, make<::LevelLoader>, {.visible = false, .persistent = true}};

bool save_level() {
  LevelMain& level = *level_main();
  level.saved_music = static_cast<double>(global::music);
  level.saved_music_position = stream_position(global::music);
  level.time_stopped = global::TimeStopping;
  return level_save(get_save_path(global::level));
}

static void ask_whether_to_go_on(LevelMain& level) {
  music_stop_all();
  music_set_fade(1, 0);
  global::music = static_cast<Stream>(level.saved_music);  // it goes on when the level does
  stream_set_position(global::music, level.saved_music_position);
  start_storm_sound(level);
  lay_out_house(level);
  if (level.time == daytime::night) show_night(level);
  NamedKind("Wallet").set("shown_money", global::Money);  // some may have been spent meanwhile
  global::TimeStopping = level.time_stopped;
  level.pausing = LevelMain::Paused;
  level.awaits_resuming = true;
  show_in_view("ContinueDialog", 192, 96, -1000);
}

// It is older than all of the room, so the new controller is gone before it begins to set up the level.
void LevelLoader::room_start() {
  if (load && level_load(get_save_path(global::level))) {
    LevelMain& level = *level_main();
    if (level.room != world().room()) return world().go_to(level.room);  // the random level is at home in many rooms
    ask_whether_to_go_on(level);
  }
  remove();
}
