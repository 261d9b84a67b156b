/*
 * Matches typed keys against a table of doors and goes through the first that fits. A row joins a
 * key sequence, a condition on progress, name or debugging, and a goal. open_hidden_door() walks
 * the rows from the top, and the Way of the row settles whether the music stops and whether a
 * level is set along with the room.
 */
#include "hidden_doors.h"

#include "assets.h"
#include "audio/music.h"
#include "core/found.h"
#include "core/game_controller.h"
#include "core/game_state.h"
#include "level/course/entry.h"
#include "runtime/world.h"

namespace {

// --- For whom they open

using Condition = bool (*)();
bool after_all() { return global::AllCleared; }
bool late_in_chapter_4() { return get_next_level(4) >= 9; }
bool after_extra_levels_of_chapter_4() { return get_next_extra_level(4) >= 5; }
bool after_chapter_5() { return get_next_level(5) >= 12; }
bool in_chapter_5() { return get_next_level(5) >= 4 || global::DebugMode; }
bool for_rilka() { return late_in_chapter_4() && global::Name == "Rilka"; }

bool debugging() { return global::DebugMode; }
// Without a controller nothing counts as announced, nor does any value of announces but 1.
bool announced() {
  const auto* controller = world().first<GameController>(kind::GameController);
  return controller && controller->announces == 1;
}
bool debugging_announced() { return debugging() && announced(); }

// --- Where they lead

enum class Way {
  Straight,  // into a level that nobody leaves unfinished; the music plays on
  Map,
  Level
};
struct Door {
  std::string_view keys;  // arrows are small letters
  Condition open;
  Way way;
  RoomId room;  // none: any battlefield
  // Straight and Level use it; a Map row leaves it empty, and global::level then stays as it was.
  LevelCode level;
};

// Order matters where a key stands twice: S opens the sandbox while debugging, and only otherwise
// can it reach the later row that asks for a player's name.
constexpr Door doors[] = {
    {"rruullddVG", after_all, Way::Straight, roomSandbox2, special_level::sandbox},
    {"S", debugging, Way::Straight, roomSandbox2, special_level::sandbox},
    {"C", debugging_announced, Way::Straight, roomMausoleumChess, 4.06_lv},
    {"D", announced, Way::Straight, roomSandbox3, special_level::sandbox},
    {"F", debugging_announced, Way::Straight, roomSandbox4, special_level::sandbox},
    {"Q", late_in_chapter_4, Way::Map, roomMainMap, {}},
    {"W", late_in_chapter_4, Way::Map, roomHalloweenMap, {}},
    {"E", late_in_chapter_4, Way::Map, roomDreamlandMap, {}},
    {"R", late_in_chapter_4, Way::Map, roomDavirovavurMap, {}},
    {"T", late_in_chapter_4, Way::Map, roomMausoleumMap, {}},
    {"Y", after_extra_levels_of_chapter_4, Way::Map, roomSeirensenMap, {}},
    {"U", after_chapter_5, Way::Map, roomVododirorMap, {}},
    {"H", late_in_chapter_4, Way::Level, roomPrologue, 0.02_lv},
    {"X", late_in_chapter_4, Way::Level, roomPrologue, 0.03_lv},
    {"S", for_rilka, Way::Level, roomMausoleum, 2.16_lv},
    {"P", for_rilka, Way::Level, roomPrologue, 0.15_lv},
    {"|", always, Way::Level, roomVododiror, 15.54_lv},
    {"M", late_in_chapter_4, Way::Level, roomDavirovavur, 3.18_lv},
    {"K", always, Way::Level, roomHalloween, 15.60_lv},
    {"?", late_in_chapter_4, Way::Level, roomDreamland, 14.49_lv},
    {" ", late_in_chapter_4, Way::Level, roomPrologue, 13.06_lv},
    {"'", late_in_chapter_4, Way::Level, roomHakugyokurou, 10.01_lv},
    {"=", late_in_chapter_4, Way::Level, roomLibrary, 11.01_lv},
    {"@", late_in_chapter_4, Way::Level, roomLibrary, 13.12_lv},
    {"#", late_in_chapter_4, Way::Level, roomLibrary, 15.50_lv},
    {"<", in_chapter_5, Way::Level, {}, special_level::random},
};

}  // namespace

bool open_hidden_door(std::string_view keys) {
  for (const Door& door : doors) {
    // The keys may stand anywhere in what was typed, and the order of the table decides, not that
    // of the typing: with both doors open, WQ opens Q, whose row stands above W. A closed door is
    // passed over, so a later row can still match.
    if (keys.find(door.keys) == keys.npos || !door.open()) continue;
    if (door.way != Way::Straight) music_stop_all();
    if (door.way == Way::Level) {
      // The last row names no room, so level_room() supplies one for its level.
      level_goto(door.room ? door.room : level_room(door.level), door.level);
    } else {
      // Set ahead of go_to(), so the level is in place before the room changes.
      if (door.way == Way::Straight) global::level = door.level;
      world().go_to(door.room);
    }
    return true;
  }
  return false;
}
