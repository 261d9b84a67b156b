/*
 * Keeps up the look and the boss music of a level, frame by frame. atmosphere_light() picks the
 * scenery, turns the view, deepens the darkness and lights the lamps, and it does so during a
 * pause too. atmosphere_weather() runs the music and the weather only while the level isn't
 * paused. Most choices are tables matched against the current situation: some take the first
 * fitting row, others apply every fitting one. What has to build up over frames, such as
 * dark_alpha and the counters of the view, is kept in LevelMain.
 */
#include "atmosphere.h"

#include "assets.h"
#include "audio/music.h"
#include "core/easing.h"
#include "core/layers.h"
#include "core/progress.h"
#include "level/dance.h"
#include "level/enemy_controller.h"
#include "level/energy.h"
#include "level/field/battle_rooms.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/levels.h"
#include "level/named_kind.h"
#include "lighting.h"
#include "runtime/sound.h"

namespace {

constexpr Colour lamp_light{255, 205, 90};
struct Light {
  double x, y, size;
  Colour colour = lamp_light;
  double height = 0;  // 0: as wide
};
// Draws for this frame only, so a light that is to stay on has to be shone in every frame.
void shine(const Light& light) {
  draw_light(light.x, light.y, light.size, light.height ? light.height : light.size, light.colour, 1);
}

// --- Scenery: which of a room's backgrounds are seen

struct Scene {
  // A background named in neither list keeps the visibility it had. Scenes that share a room
  // therefore have to hide each other's layers, as yard hides Lava and lava_hall hides Outside.
  std::vector<const char*> shown{}, hidden{};
  std::vector<Light> lights{};
};
const Scene nightmare{{"Background", "Nightmare"}, {"Night"}};
const Scene yard{{"Background", "Outside"}, {"Lava", "Room2"}};
const Scene lava_hall{{"Background", "Lava"}, {"Outside", "Room2"}};
const Scene inner_hall{
    {"Background", "Room2"}, {"Outside", "Lava"}, {{1265, 360, 240}, {370, 280, 120}, {370, 440, 120}}};
const Scene lamp_hall{{"Background"},
                      {"Outside", "Lava", "Room2"},
                      {{370, 280, 120},
                       {370, 440, 120},
                       {1220, 200, 240, colour::blue},
                       {1220, 550, 120, colour::orange},
                       {820, 570, 240, colour::red},
                       {420, 570, 240, colour::green},
                       {1330, 570, 240, colour::purple}}};
const Scene clear_sky{{"Background"}, {"Cloudy"}}, clouds{{"Cloudy"}, {"Background"}};

// Rows with levels or minigames stand before the general row of their stage. With {stage::village}
// alone moved to the top, 1.11 would get a clear sky instead of clouds.
const FirstMatch<Scene> scenes{
    {{.stages = {stage::village}, .minigames = {minigame::storm}}, clouds},
    {{.levels = {1.11_lv, 1.15_lv, 14.17_lv, 14.03_lv, 1.10_lv, 15.06_lv}, .stages = {stage::village}}, clouds},
    {{.stages = {stage::village}}, clear_sky},
    {{.levels = dark_dreams, .stages = {stage::dream}}, {{"Night"}, {"Background", "Nightmare"}}},
    {{.stages = {stage::dream}}, {{"Background"}, {"Night", "Nightmare"}}},
    {{.levels = {{6.01_lv, 6.03_lv}, 6.12_lv, 15.27_lv, 13.07_lv, {15.31_lv, 15.32_lv}, 16.06_lv},
      .stages = {stage::temple}},
     yard},
    {{.levels = {{6.08_lv, 6.11_lv}, 6.14_lv, 15.21_lv, 13.09_lv, 15.34_lv, 16.08_lv, 15.39_lv, {15.54_lv, 15.55_lv}},
      .stages = {stage::temple}},
     lava_hall},
    {{.levels = {{6.19_lv, 6.25_lv}}, .stages = {stage::temple}}, inner_hall},
    {{.stages = {stage::temple}}, lamp_hall},
    {{.levels = {5.15_lv, 15.22_lv, 5.14_lv}, .rooms = {roomSeirensenNight}}, clouds},
    {{.rooms = {roomSeirensenNight}}, clear_sky},
};

// Null means that no row fits, and the backgrounds then stay as they are. A bad dream outranks the
// table, but only on the dream stage; NightmareBoxOpen counts only on 2.11.
const Scene* scene_of(const LevelMain& level) {
  constexpr OnLevels nightmare_is_kept{2.11_lv};
  const bool bad_dream = level.nightmare || (global::NightmareBoxOpen && nightmare_is_kept());
  if (level.stage == stage::dream && bad_dream) return &nightmare;
  if (level.stage == stage::temple) {  // as the random level rolled it
    // If more than one of these were set, the first would win: yard, then lava hall, then inner
    // hall.
    if (level.rolled_yard) return &yard;
    if (level.rolled_lava_hall) return &lava_hall;
    if (level.rolled_inner_hall) return &inner_hall;
  }
  return scenes.find(situation());
}

void set_scene(const LevelMain& level) {
  const Scene* scene = scene_of(level);
  if (!scene) return;
  const auto set_visible = [](const std::vector<const char*>& names, bool visible) {
    for (const char* name : names)
      if (Background* layer = world().background(name)) layer->visible = visible;
  };
  set_visible(scene->shown, true);
  set_visible(scene->hidden, false);
  for (const Light& light : scene->lights) shine(light);
}

// --- The view upside down, until the level is lost: what the loss window says is to be read

void turn_view(LevelMain& level) {
  constexpr OnLevels upside_down{14.18_lv};
  constexpr double frames = 30;
  View& view = world().view;
  // A loss that has begun turns the view back even while the satellite or the level still asks for
  // it.
  if (!level.loss_begun && (NamedKind("ReverseSatellite").exists() || upside_down())) {
    level.view_reset_time = 0;
    if (view.angle >= 180) {
      level.view_reverse_time = 0;
      return;
    }
    level.view_reverse_time = std::min(level.view_reverse_time + 1, frames);
    view.angle = ease_in_and_out(0, 180, frames, level.view_reverse_time);
  } else {
    level.view_reverse_time = 0;
    if (view.angle == 0) {
      level.view_reset_time = 0;
      return;
    }
    // Has to stand before the counter moves: 0 marks the first frame of turning back, so the sound
    // is heard once.
    if (level.view_reset_time == 0) sound_play(sndBoon);
    level.view_reset_time = std::min(level.view_reset_time + 1, frames);
    view.angle = ease_in_and_out(180, 0, frames, level.view_reset_time);
  }
}

// --- Darkness

using enum EnemyController::Phase;

// These levels get one wide red light from atmosphere_light().
const LevelSet red_sky{.levels = {15.01_lv, {15.13_lv, 15.14_lv}, {15.19_lv, 15.20_lv}, {15.23_lv, 15.24_lv}}};

// A most of 0 is a signal to darken(): it sets the darkness back to nothing instead of deepening
// it.
constexpr Darkness lifts{0, 0};
// Four rows below share these levels and split them by difficulty: up to easy, normal, hard, and
// hardest upwards.
const std::vector<LevelRange> dungeon = {{6.04_lv, 6.05_lv}, 6.07_lv, 6.15_lv, 6.13_lv, 13.08_lv, 16.07_lv};

// Every fitting row is applied, from top to bottom. Each gives the limit and the step a frame:
// {0.8, 0.02} takes about 40 frames. The limits are squared before drawing, so 0.85 shows as about
// 0.72 and 0.2 as only 0.04. The row with lifts wipes out what the rows above it added in that
// frame, while rows below it may add again.
const EveryMatch<Darkness> darkness{
    {{.minigames = {minigame::storm}}, {0.85, 0.02}},
    {{.minigames = {minigame::falling_cards}}, {0.8, 0.02}},
    {{.levels = dungeon, .from_difficulty = difficulty::hardest}, {0.97, 0.08}},
    {{.levels = dungeon, .from_difficulty = difficulty::hard, .to_difficulty = difficulty::hard}, {0.96, 0.08}},
    {{.levels = dungeon, .from_difficulty = difficulty::normal, .to_difficulty = difficulty::normal}, {0.85, 0.08}},
    {{.levels = dungeon, .to_difficulty = difficulty::easy}, {0.75, 0.08}},
    {{.levels = {13.02_lv, 15.28_lv}}, {0.85, 0.02}},
    {{.levels = {6.24_lv, 15.42_lv}}, {0.95, 0.02}},
    {{.levels = {5.11_lv, {5.17_lv, 5.18_lv}, 15.16_lv}, .from_wave = BossIsDue, .to_wave = BossFights}, {0.2, 0.004}},
    {{.levels = {{2.07_lv, 2.09_lv}}}, {0.55, 0.05}},
    {{.levels = {{7.14_lv, 7.15_lv}}}, {0.85, 0.02}},
    {{.levels = {{2.10_lv, 2.11_lv}, 2.13_lv}, .to_wave = BossIsBeaten}, {0.85, 0.02}},
    {{.except = {15.20_lv}, .waves = {DreamTalks}, .bosses = {"Nightmare"}}, lifts},
    {{.levels = {5.08_lv, 5.14_lv}, .from_wave = 19}, {0.9, 0.02}},
    {{.levels = {14.08_lv, 15.38_lv}}, {1, 0.003}},
    {{.levels = {{6.19_lv, 6.23_lv}, 6.25_lv}}, {1, 0.003}},
    {{.levels = {{15.23_lv, 15.24_lv}}}, {0.9, 0.02}},
    {{.levels = {15.01_lv, {7.02_lv, 7.03_lv}, 7.08_lv, {7.10_lv, 7.11_lv}}}, {0.85, 0.02}},
    {{.levels = {1.15_lv, {14.17_lv, 14.18_lv}}, .to_wave = BossIsBeaten}, {0.85, 0.02}},
};

// Several sources that fit at once add their steps together, each until its own limit. When none
// fits, nothing is drawn, but dark_alpha keeps its value and a later source goes on from there.
void darken(LevelMain& level) {
  bool dark = false;
  const auto deepen = [&](const Darkness& one) {
    dark = true;
    if (one.most == 0) level.dark_alpha = 0;
    else if (level.dark_alpha < one.most) level.dark_alpha += one.a_frame;
  };
  const Situation now = situation();
  darkness.each(now, deepen);
  // Rows from the level's own entry, which are tied to waves only.
  for (const Darkness& own : this_level().darkness)
    if (own.waves.hold(now.wave)) deepen(own);
  if (level.rolled_darkness > 0) deepen({level.rolled_darkness, 0.02});
  constexpr double blackest = 0.89;  // cells and guests can always be told apart
  // The square makes darkness set in gently. The cap matters for high limits: 0.97 squared is 0.94
  // and is held at 0.89.
  if (dark) draw_darkness(std::min(level.dark_alpha * level.dark_alpha, blackest));
}

// --- Lamps

const EveryMatch<Light> lamps{
    {{.chapters = {1}}, {60, 320, 120}},
    {{.levels = {{14.03_lv, 14.04_lv}, 14.09_lv, {14.16_lv, 14.17_lv}, 14.64_lv, 17.18_lv, 13.01_lv}}, {60, 320, 120}},
    {{.rooms = {roomSeirensenNight, roomEternityHouse}}, {10, 320, 240}},
    {{.rooms = {roomSeirensenNight}}, {1400, 0, 240}},  // the moon
};

// --- Music: before a boss it dies away; while he comes there is silence, and it returns with him

struct BossMusic {
  // At 0 no track is started after the victory.
  Stream returns = 0;          // what plays when he is beaten
  bool static_screen = false;  // the picture breaks up in the silence
  bool evening_ends = false;   // the shafts of light go out
};
// On 3.18 a boss comes in the middle of the level, at wave 16. play_for_boss() maps waves 16 and
// 17 to BossIsDue and the value after it.
constexpr int earlier_boss_is_due = 16;
const LevelSet earlier_boss{.levels = {3.18_lv}, .from_wave = earlier_boss_is_due, .to_wave = earlier_boss_is_due + 1};

// A boss that isn't listed leaves the music alone. An empty entry is different: the music still
// fades out and stops, but nothing follows the victory.
const FirstMatch<BossMusic> boss_music{
    {{.bosses = {"Frankenstein"}}, {global::mscMinigame2}},
    {{.bosses = {"Nightmare"}}, {global::mscAttheSpeedofLight, true}},
    {{.bosses = {"Wither", "Giant"}}, {.evening_ends = true}},
    {{.except = {15.27_lv}, .bosses = {"MiracleMallet", "MageChest"}}, {}},
};

// Called in every frame while the boss is due. Until the fade reaches 0 it only keeps the music
// sinking; from then on it holds the silence and, if asked, the static.
void fade_out(LevelMain& level, const BossMusic& music) {
  if (FieldLight* light = music.evening_ends ? field_light() : nullptr; light && light->light_alpha > 0)
    light->light_alpha -= 1.0 / 30;
  if (global::music_fade > 0) {
    global::music_fade_speed = -0.01;
    return;
  }
  global::music_fade_speed = 0;
  music_stop(global::music);
  if (!music.static_screen) return;
  level.snow_screen = true;
  // Without this test the sound would start anew in every frame of the silence.
  if (!sound_is_playing(sndStare)) sound_play(sndStare);
}

void fade_in(Stream track) {
  // This runs in every frame after the victory. The track starts only while the fade is at 0, so
  // it isn't restarted once the volume has begun to rise.
  if (global::music_fade == 0) music_play(track);
  if (global::music_fade < 1) global::music_fade_speed = 0.01;
}

void play_for_boss(LevelMain& level) {
  const Situation now = situation();
  const BossMusic* music = boss_music.find(now);
  if (!music) return;
  // Waves outside the three phases fall through the switch and change nothing.
  switch (earlier_boss.hold(now) ? now.wave - earlier_boss_is_due + BossIsDue : now.wave) {
    case BossIsDue: return fade_out(level, *music);
    case BossFights: return music_set_fade(1, 0);
    case BossIsBeaten:
      if (music->returns) fade_in(music->returns);
  }
}

}  // namespace

// The backgrounds come first and the lamps last. The energy is topped up on each call as well, so
// on levels where it is endless it refills during a pause.
void atmosphere_light(LevelMain& level) {
  set_scene(level);
  turn_view(level);
  if (red_sky.hold(situation())) shine({700, 20, 800, colour::red, 600});
  darken(level);
  if (endless_energy()) energy_add(9990);
  lamps.each(situation(), shine);
}

void atmosphere_weather(LevelMain& level) {
  if (!level.pausing) {
    play_for_boss(level);
    rain_cards(level);
    shake_the_earth(level);
    let_it_rain(level);
    blow(level);
    count_to_dance_music(level);
    flash(level);
  }
  constexpr OnLevels no_wind{15.58_lv};
  // Comes after blow() and outside the test for a pause, so on this level no wind set earlier in
  // the frame remains.
  if (no_wind()) level.wind_force = 0;
}
