/*
 * Shows the banner before a flag and looks after its sounds. Tables searched with the current
 * situation give the groans of the horde and, for levels in several parts, the track of the coming
 * part. Once the banner is fully there, stand() plays its sound a single time, then asks for the
 * track and may start a fade of the music. The groans hang on a separate countdown in step(),
 * which does not wait for the banner to stand.
 */
#include <algorithm>

#include "assets.h"
#include "audio/groans.h"
#include "audio/music.h"
#include "banners.h"
#include "core/countdown.h"
#include "level/enemy_controller.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "runtime/sound.h"

// The banner before each flag: the horde is heard, and the music gives way to that of the next part of the level.

namespace {

struct Horde {
  int count;  // of voices at once
  std::vector<Sound> voices;
  int more = 0;  // of the common groans
};

// The first number is how many voices of the place sound together, the last how many common groans
// join them. On the mountain that makes five and five; rows without a last number leave it at 0.
const FirstMatch<Horde> hordes{
    {{.rooms = {roomPirateSea, roomPirateSeaNight}}, {3, groans::sea}},
    {{.stages = {stage::ship}}, {3, groans::sea}},
    {{.stages = {stage::temple}}, {3, groans::temple}},
    {{.stages = {stage::castle}}, {3, groans::castle}},
    {{.rooms = {roomYoukaiMountain, roomYoukaiMountainNight}}, {5, groans::mountain, 5}},
    {{.stages = {stage::tomb, stage::dream, stage::courtyard, stage::home, stage::forecourt}}, {6, groans::elsewhere}},
    {{.stages = {stage::village}}, {3, groans::graveyard}},
};

// --- Music

// Levels in several parts, by the flags they have: the track from each flag on.
const FirstMatch<std::vector<std::vector<Stream>>> parts{
    {{.stages = {stage::forecourt}},
     {{global::mscMausoleum2, global::mscMausoleum4},
      {global::mscMausoleum2, global::mscMausoleum3, global::mscMausoleum4},
      {global::mscMausoleum2, global::mscMausoleum2, global::mscMausoleum3, global::mscMausoleum4}}},
    {{.levels = {{7.12_lv, 7.13_lv}}, .rooms = {roomPirateSea}},
     {{global::mscPirateA, global::mscPirateB, global::mscPirateFinal}}},
};

// Picks the track by whole divisions. With 20 waves and a flag every 10 there are 2 flags, so only
// the list with two tracks fits; wave 10 gives its first track and wave 20 its second. Before wave
// 10 the quotient is 0 and the music stays as it is.
void change_music(const EnemyController& waves) {
  const LevelMain* level = level_main();
  const bool other_music =
      level->minigame == (level->stage == stage::forecourt ? minigame::hungry_devourer : minigame::steered_machine);
  // The test for a positive waves_to_flag must stay ahead of the divisions below.
  if (other_music || NamedKind("Belt").exists() || waves.waves_to_flag <= 0) return;
  const auto* tracks = parts.find(situation());
  if (!tracks) return;
  const size_t flags = waves.total_waves / waves.waves_to_flag, coming = waves.wave / waves.waves_to_flag;
  for (const std::vector<Stream>& part : *tracks)
    if (part.size() == flags && coming >= 1 && coming <= flags) music_play(part[coming - 1]);
}

// Where the music keeps to the waves, it pauses for breath; elsewhere one track plays through.
struct PlaysThrough {
  std::vector<int> chapters;  // none: all others
  std::vector<double> stages;
  std::vector<int> numbers;  // of levels in the chapter
  std::vector<LevelRange> levels;
};
// Rows are tried from the top. The last one names no chapter and so fits all the others; it must
// stay, and stay last, because the search result is used without a test for having found nothing.
const PlaysThrough through[] = {
    {{14}, {4}, {3, 6, 7, 10, 11, 13, 17, 18, 19, 20, 64}, {{14.01_lv, 14.02_lv}, 14.12_lv}},
    {{15},
     {4, 6, 7},
     {5, 6, 7, 9, 11, 12, 13},
     {15.02_lv,
      15.08_lv,
      {15.14_lv, 15.16_lv},
      {15.18_lv, 15.21_lv},
      {15.25_lv, 15.28_lv},
      15.32_lv,
      {15.38_lv, 15.40_lv},
      {15.44_lv, 15.46_lv}}},
    {{}, {4, 6, 9}, {6, 11, 15, 18}, {{2.01_lv, 2.05_lv}, {2.07_lv, 2.08_lv}, 4.01_lv}},
};

// Says whether the music may fade before a flag. Situations with music of their own, puzzles, the
// sea and chapter 0 are ruled out first; then the row for the chapter is found, and a hit in any
// one of its three lists forbids the pause. In chapter 14 level 3 is forbidden by its number,
// while level 5 is in neither the numbers nor the ranges and may pause, unless its stage is 4.
bool music_takes_a_breath(const LevelMain& level) {
  static const LevelSet own_music{.minigames = {minigame::pearl, minigame::steered_machine, minigame::storm,
                                                minigame::hungry_devourer, minigame::brains_in_vats, minigame::beach}},
      any_puzzle{.puzzles = {puzzle::dance, puzzle::monsters_side}}, sea{.rooms = {roomPirateSea, roomPirateSeaNight}};
  const Situation now = situation();
  if (own_music.hold(now) || any_puzzle.hold(now) || sea.hold(now) || now.level.chapter() == 0) return false;
  const auto has = [](const auto& list, auto value) { return std::ranges::find(list, value) != list.end(); };
  const PlaysThrough& rule = *std::ranges::find_if(
      through, [&](const PlaysThrough& one) { return one.chapters.empty() || has(one.chapters, now.level.chapter()); });
  return !has(rule.stages, level.stage) && !has(rule.numbers, now.level.level()) &&
         std::ranges::none_of(rule.levels, [&](const LevelRange& range) { return range.holds(now.level); });
}

class HugeWaveImage : public Banner {
 public:
  bool sound_played = false;
  double groan_timer = 60;
  FIELDS(Banner, sound_played, groan_timer)

  void step() override {
    Banner::step();
    // Banner::step() may just have removed the banner, so its life is tested before the groans go
    // on.
    if (pausing || !alive()) return;
    groan_timer = alarm_go(groan_timer);
    if (!alarm_triggered(groan_timer)) return;
    if (const Horde* horde = hordes.find(situation())) {
      groans::hear(horde->voices, horde->count);
      groans::hear(groans::common, horde->more);
    }
  }

 private:
  void stand() override {
    // The sound needs this mark because stand() runs in every frame; the lines below it are
    // repeated each time.
    if (!sound_played) sound_play(sndHugeWave);
    sound_played = true;
    const LevelMain* level = level_main();
    const EnemyController* waves = enemy_controller();
    if (!level || !waves) return;
    change_music(*waves);
    const NamedKind in_parts("MusicButton");
    const Instance* button = in_parts.first();
    const bool plays_in_parts = button && get_field(*button, "music_in_parts").number() != 0;
    // Without a music button plays_in_parts is false and nothing fades. Once music_fade is down to
    // 0 the speed is no longer set from here.
    if (plays_in_parts && global::music_fade > 0 && music_takes_a_breath(*level)) global::music_fade_speed = -0.01;
  }
};

}  // namespace

// The picture grows opaque by 0.125 a step while its scale moves away from 1.5, so stand() is
// first called at age 8.
const BannerKind kind::HugeWaveImage{
    {"HugeWaveImage", &kind::LevelObject, make<::HugeWaveImage>, {.sprite = sprHugeWave, .depth = -810}},
    {.life = 143, .appears = 8, .alpha = 0, .scale = 1.5, .fades = 8}};
