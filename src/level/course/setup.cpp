/*
 * Fills in LevelMain for the room just entered and puts up the pictures of the house. The steps of
 * set_up_level feed one another: difficulty goes into the random roll, the bad dream into the
 * nightmare, and the nightmare into the time of day and the cover of the house. lay_out_house can
 * be called by itself, as a resumed level does, once the right room is entered and level.nightmare
 * is settled.
 */
#include "assets.h"
#include "core/countdown.h"
#include "core/game_state.h"
#include "core/particle_types.h"
#include "core/progress.h"
#include "level/field/battle_rooms.h"
#include "level/hooks.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "level/random_level.h"
#include "phases.h"
#include "runtime/random.h"

namespace {

// Some names are a promise.
int difficulty_of_player() {
  for (const std::string_view name : {"QWMT", "Korv482", "Brann", "Rilka"})
    if (global::Name == name) return difficulty::hardest;
  return global::Difficulty;
}

void set_recharge_times(LevelMain& level) {
  constexpr double frames_of_class[] = {0, 1, 600, 1050, 1550};
  // Starts at 1, so the entry of card 0 is left as it is. A cooldown of 3 gives 1050; a value
  // outside 1 to 4 gives 0 and is never used as an index.
  for (size_t card = 1; card < level.card_reload_time.size(); ++card) {
    const int recharge = hook::card_get_cooldown(static_cast<int>(card));
    level.card_reload_time[card] = recharge >= 1 && recharge <= 4 ? frames_of_class[recharge] : 0;
  }
}

// Late in its chapter the dream turns bad, in the levels that were played before as well.
bool is_nightmare(const LevelMain& level) {
  static const LevelSet always{.levels = {{2.09_lv, 2.11_lv},
                                          {2.14_lv, 2.15_lv},
                                          {2.17_lv, 2.18_lv},
                                          13.02_lv,
                                          14.08_lv,
                                          14.18_lv,
                                          {15.13_lv, 15.14_lv},
                                          {15.19_lv, 15.20_lv},
                                          {15.23_lv, 15.24_lv},
                                          16.02_lv}};
  return level.bad_dream || always.hold(situation()) || (global::level.chapter() == 2 && dream_has_gone_bad());
}
bool nightmare_was_chosen() {
  // Past 11 means that the main levels of chapter 2 are through; the open box has no effect before
  // that, nor in other chapters.
  return global::NightmareBoxOpen && get_next_level(2) > 11 && global::level.chapter() == 2;
}

// Some levels are played on a day field at night.
bool is_night(const LevelMain& level) {
  static const LevelSet garden{.levels = {14.07_lv, 14.13_lv, 15.05_lv, 18.11_lv, 15.17_lv, 16.11_lv},
                               .rooms = {roomDreamland}};
  static const LevelSet lake{.levels = {{7.06_lv, 7.11_lv}, 15.01_lv}, .rooms = {roomYoukaiMountain}};
  static const LevelSet lawn{.levels = {15.07_lv, 0.18_lv, 15.12_lv}, .rooms = {roomPrologue}};
  const Situation now = situation();
  const int number = now.level.level();
  const bool late_on_the_lawn = now.room == roomPrologue && (number == 10 || number == 13 || number == 15);
  return (level.nightmare && now.room == roomDreamland) || late_on_the_lawn || garden.hold(now) || lake.hold(now) ||
         lawn.hold(now);
}

void set_battlefield(LevelMain& level) {
  const BattleRoom& room = battle_room(world().room());
  level.stage = room.stage;
  level.branch = room.branch;
  // This can turn a day room to night, but never a night room to day. level.nightmare must be set
  // by now, since is_night reads it.
  level.time = is_night(level) ? daytime::night : room.time;
  if (world().room() == roomDancingRoom && global::level == 5.01_lv)
    level.stage = stage::tomb, level.time = daytime::night;
}

void show_picture(const char* name, Sprite sprite, int frame, double x, double y, double depth) {
  // Without a sprite, a picture already shown under this name stays. With one it is replaced in
  // place, so laying out the house again doesn't pile up backgrounds.
  if (!sprite) return;
  const Background picture{.name = name, .sprite = sprite, .frame = double(frame), .x = x, .y = y, .depth = depth};
  if (Background* shown = world().background(name)) *shown = picture;
  else world().backgrounds.push_back(picture);
}

}  // namespace

void set_up_level(LevelMain& level) {
  constexpr OnLevels endless_dream{13.02_lv}, knives_fall{15.05_lv}, fog_bank{14.07_lv};
  const bool random_level = global::level == special_level::random;
  level.room = world().room();
  level.row_count = battle_room(world().room()).rows;
  level.difficulty = difficulty_of_player();
  // Assigns only the RandomLevel part of the controller; its other fields keep their values. The
  // roll needs the difficulty set just above.
  if (random_level) static_cast<RandomLevel&>(level) = roll_random_level(level.difficulty);
  if (world().room() == roomDreamland && (random_level || endless_dream())) level.bad_dream = chance(1, 2);
  // A global outlives the room: a stop left over from another level would make hold_alarms hold
  // every pausable object in this one. A resumed level puts its own saved value back later.
  global::TimeStopping = 0;
  set_recharge_times(level);
  level.has_fog = fog_bank();
  if (knives_fall() || endless_dream()) level.lightning = 1;
  if (endless_dream()) level.blood_rain_timer = 1;

  level.nightmare = is_nightmare(level) || nightmare_was_chosen();
  set_battlefield(level);
  lay_out_house(level);
  if (global::level == special_level::sandbox) global::ps_above = Particles(-700);
  world().create(kind::Shadow, 0, 0, 10);
  world().create(kind::Shader, 0, 0, -710);
  if (global::DebugMode) NamedKind("DebugOverlay").create(0, 0);
}

void lay_out_house(const LevelMain& level) {
  const House* house = battle_room(world().room()).house;
  if (!house) return;
  static const LevelSet dark{.levels = dark_dreams};
  constexpr int dream_wall = 2, nightmare_wall = 3, night_wall = 7;
  int cover = house->cover;
  // A cover of 2 becomes 3 in a nightmare, or else 7 in the dark dreams; a different one, such as
  // 5, stays. The nightmare is asked first and wins where both hold.
  if (cover == dream_wall && level.nightmare) cover = nightmare_wall;
  else if (cover == dream_wall && dark.hold(situation())) cover = night_wall;
  constexpr double before_the_field = -360;
  show_picture("House", sprHouse, house->frame, 0, 0, 1);
  show_picture("HouseDoorBack", house->door_back, 0, house->door_back_x, house->door_back_y, -201);
  show_picture("HouseDoor", house->door, house->door_frame, house->door_x, house->door_y, before_the_field);
  show_picture("HouseCover", sprHouseCover, cover, 0, 0, before_the_field);
}
