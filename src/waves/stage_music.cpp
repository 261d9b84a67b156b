/*
 * Changes the music of certain levels as their flags come, and brings it back after the banner of
 * a huge wave. change_stage_music works out from the wave counter which flag has been reached,
 * then looks for the level in all_parts, whose rows hold one stream per flag. bring_music_back
 * asks plays_through which levels are to be left alone. Both judge by the situation at the moment
 * of the call.
 */
#include "assets.h"
#include "audio/music.h"
#include "cards/kinds.h"
#include "core/field_names.h"
#include "phases.h"

// Levels whose music grows with each flag.

namespace {

struct Parts {
  LevelSet levels;
  // Both ends count, so 2, 2 means exactly two flags. The number compared with them is not
  // rounded: 25 waves with a flag every 10 make 2.5, which fits neither a row for 2 nor one from
  // 3.
  int from_flags, to_flags;     // that the level has
  // Flag 1 has index 0. A flag past the end of the list changes nothing, so the list may be
  // shorter than the level has flags.
  std::vector<Stream> at_flag;  // 0: as it was
};

using namespace global;
constexpr int any_number = 1 << 30;
// all_parts reads these lists while it is being built, and the globals of one file are initialised
// from top to bottom, so they must stay above it.
const std::vector<LevelSet> no_storm = {{.minigames = {minigame::storm}}};
const std::vector<LevelSet> no_steering = {
    {.rooms = {roomSeirensen, roomYoukaiMountain}, .minigames = {minigame::steered_machine}}};
const std::vector<RoomId> ships = {roomSeirensen, roomSeirensenNight},
                          mountains = {roomYoukaiMountain, roomYoukaiMountainNight};
const std::vector<LevelRange> any_halloween = {{1.01_lv, 1.99_lv}, 13.01_lv, 14.04_lv, 14.16_lv, 16.01_lv},
                              any_castle = {{3.01_lv, 3.99_lv}, 13.03_lv, 15.33_lv, 16.03_lv},
                              any_ship = {{5.01_lv, 5.99_lv}, 13.05_lv, 15.22_lv, 15.29_lv, 15.49_lv, 16.05_lv},
                              mountain_nights = {{7.07_lv, 7.10_lv}, 16.10_lv};

// Of several rows the last one is heard, from its beginning.
const Parts all_parts[] = {
    {{.chapters = {1}, .rooms = {roomHalloween}, .but_not = no_storm}, 2, 2, {mscHalloween2, mscHalloween4}},
    {{.levels = any_halloween, .rooms = {roomHalloween}, .but_not = no_storm},
     3,
     any_number,
     {mscHalloween2, mscHalloween3, mscHalloween4}},
    {{.levels = any_halloween, .rooms = {roomHalloween}, .but_not = no_storm},
     4,
     any_number,
     {mscHalloween2, 0, mscHalloween3, mscHalloween4}},
    {{.levels = {{2.09_lv, 2.10_lv}, 2.14_lv, 13.02_lv, 14.08_lv, 15.24_lv, 16.02_lv}, .rooms = {roomDreamland}},
     0,
     any_number,
     {mscNightmare, mscDreamland2, mscDreamland3}},
    {{.chapters = {3}, .rooms = {roomDavirovavur}}, 2, 2, {mscDavirovavur2, mscDavirovavur4}},
    {{.levels = any_castle, .rooms = {roomDavirovavur}},
     3,
     any_number,
     {mscDavirovavur2, mscDavirovavur3, mscDavirovavur4}},
    {{.levels = {15.04_lv, 15.15_lv}, .rooms = {roomDavirovavur}}, 0, any_number, {mscWuding2, mscWuding3, mscWuding4}},
    {{.chapters = {5}, .rooms = ships, .but_not = no_steering}, 2, 2, {mscSeirensen2, mscSeirensen4}},
    {{.levels = any_ship, .rooms = ships, .but_not = no_steering}, 3, 3, {mscSeirensen2, mscSeirensen3, mscSeirensen4}},
    {{.levels = {5.04_lv, {5.08_lv, 5.10_lv}, 16.05_lv}, .rooms = {roomSeirensen}, .but_not = no_steering},
     4,
     any_number,
     {mscSeirensen2, 0, mscSeirensen3, mscSeirensen4}},
    {{.levels = {5.13_lv}, .rooms = {roomSeirensenNight}},
     4,
     any_number,
     {mscSeirensen2, 0, mscSeirensen3, mscSeirensen4}},
    {{.levels = {{7.01_lv, 7.02_lv}}, .rooms = {roomYoukaiMountain}, .but_not = no_steering},
     2,
     2,
     {mscYoukaiMountain2, mscYoukaiMountain4}},
    {{.levels = {{7.03_lv, 7.05_lv}, 16.09_lv}, .rooms = mountains, .but_not = no_steering},
     3,
     3,
     {mscYoukaiMountain2, mscYoukaiMountain3, mscYoukaiMountain4}},
    {{.levels = mountain_nights, .rooms = {roomYoukaiMountainNight}},
     3,
     any_number,
     {mscYoukaiMountainNight2, mscYoukaiMountainNight3, mscYoukaiMountainNight4}},
    {{.levels = mountain_nights, .rooms = {roomYoukaiMountainNight}},
     4,
     any_number,
     {mscYoukaiMountainNight2, 0, mscYoukaiMountainNight3, mscYoukaiMountainNight4}},
};

// The banner of a huge wave fades the music out on most levels; there it comes back with the monsters.
const LevelSet plays_through[] = {
    {.minigames = {minigame::pearl, minigame::storm, minigame::brains_in_vats, minigame::beach}},
    {.puzzles = {puzzle::dance, puzzle::monsters_side}},
    {.chapters = {0}},
    {.stages = {stage::temple}, .but_not = {{.chapters = {chapter::minigames}}}},
    {.numbers = {11, 15, 18}, .but_not = {{.chapters = {chapter::minigames, chapter::more_minigames}}}},
    {.levels = {{14.01_lv, 14.03_lv}, 14.10_lv, {14.12_lv, 14.13_lv}, {14.17_lv, 14.20_lv}, 14.64_lv}},
    {.levels = {15.02_lv, {15.05_lv, 15.09_lv}, {15.11_lv, 15.15_lv}, {15.18_lv, 15.21_lv}}},
    {.levels = {{15.25_lv, 15.28_lv}, 15.32_lv}},
};

}  // namespace

void change_stage_music(const WaveController& waves) {
  static const NamedKind in_parts("MusicButton");
  const Instance* button = in_parts.first();
  if (!button || get_field(*button, "music_in_parts").number() == 0 || world().exists(kind::Belt)) return;
  // The first test keeps the remainder from dividing by zero. The second keeps out wave 0, which
  // is a multiple of everything and would give flag 0, an index before the first stream.
  if (waves.waves_to_flag <= 0 || waves.wave <= 0 || waves.wave % waves.waves_to_flag != 0) return;
  const double flags = double(waves.total_waves) / waves.waves_to_flag;
  const size_t flag = static_cast<size_t>(waves.wave / waves.waves_to_flag);
  const Situation now = situation();
  // The loop must run to its end, for later rows override earlier ones. In roomHalloween on 1.05
  // with 40 waves and a flag every 10, wave 30 is flag 3: the row from 3 flags starts
  // mscHalloween4, then the row from 4 replaces it with mscHalloween3. A 0 starts nothing, but
  // doesn't undo an earlier row either.
  for (const Parts& parts : all_parts) {
    if (flags < parts.from_flags || flags > parts.to_flags || !parts.levels.hold(now)) continue;
    if (flag <= parts.at_flag.size() && parts.at_flag[flag - 1]) music_play(parts.at_flag[flag - 1]);
  }
}

void bring_music_back() {
  const Situation now = situation();
  // One matching set is enough. Elsewhere only the speed of the fade is set, and only while
  // music_fade is below 1.
  const bool never_left = std::ranges::any_of(plays_through, [&](const LevelSet& set) { return set.hold(now); });
  if (!never_left && global::music_fade < 1) global::music_fade_speed = 1;
}
