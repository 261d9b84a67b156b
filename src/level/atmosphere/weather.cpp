/*
 * Drives a level's weather: cards dropping from the sky, earthquakes, rain, a fog bank, wind and
 * lightning. Apart from lay_fog_bank, the functions open to other files work on LevelMain, which
 * holds their timers and the wind's force; the timers advance by call, so each function is meant
 * to run once a frame. The wind_force that blow sets also slants the drops let_it_rain creates,
 * and draw_bolt makes flash fire through the lightning timer they share.
 */
#include <algorithm>

#include "assets.h"
#include "atmosphere.h"
#include "core/card_numbers.h"
#include "core/countdown.h"
#include "core/game_state.h"
#include "core/weighted_cards.h"
#include "level/camera.h"
#include "level/enemy_controller.h"
#include "level/field/position.h"
#include "level/hooks.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "runtime/canvas.h"
#include "runtime/random.h"
#include "runtime/sound.h"

namespace {

// By how far the waves have come
struct Pause {
  int to_wave;
  int from, to;  // frames
};
// Takes the first row whose to_wave is not yet passed, so rows must stand in rising order. For
// earthquakes, wave 7 skips the row up to 5 and draws from 200 to 260 frames. A wave beyond the
// last row gives 0, which is why the lists end with `ever`.
double pause_at(int wave, std::initializer_list<Pause> pauses) {
  for (const Pause& pause : pauses)
    if (wave <= pause.to_wave) return random_whole(pause.from, pause.to);
  return 0;
}
constexpr int ever = 1 << 30;

}  // namespace

// --- Odd things that fall and shake

void rain_cards(LevelMain& level) {
  if (level.minigame != minigame::falling_cards || level.death) return;
  level.card_timer = alarm_go(level.card_timer);
  if (level.card_timer > 0) return;
  using namespace card;
  static const Deck cards{{LilyPad, 7},    {Drivenser, 4},    {StoneFence, 4}, {SmallDispenser, 3}, {Pistenser, 3},
                          {NoteBlock, 3},  {Dispenser, 2},    {Impiston, 2},   {SoulForge, 2},      {Silvenser, 2},
                          {Magichest, 2},  {VortexHopper, 2}, {Totenser, 2},   {TeslaCoil, 2},      {Necrotombstone, 2},
                          {Beacon, 2},     Obsidian,          MineTNT,         Glowstone,           TNT,
                          GravityBlock,    DreamCrystal,      DreamSilk,       ThunderDrum,         GoldenApple,
                          GravitationBomb, DesirePot};
  constexpr double high = 450;
  const int z = random_whole(-50, 50), x = random_whole(240, 1000);
  FieldObject& card = *hook::item_create(x, z, 0, "CardItem");
  card.position_init(card.y + high, high);
  set_field(card, "from_sky", int64_t(1));
  set_field(card, "type", int64_t(draw_card(cards)));
  level.card_timer = random_whole(120, 200);
}

void shake_the_earth(LevelMain& level) {
  constexpr OnLevels earthquakes{14.04_lv};
  if (!earthquakes() || level.death) return;
  const int wave = situation().wave;
  if (wave < 2) return;
  // The returns above also hold this countdown still: it does not move before wave 2 or while
  // `death` is set.
  level.thunder_timer = alarm_go(level.thunder_timer);
  if (!alarm_triggered(level.thunder_timer)) return;
  if (Camera* view = camera()) view->shake = 15;
  sound_play(sndLightningAttack);
  hook::earth_quakes();
  level.thunder_timer =
      pause_at(wave, {{5, 300, 350}, {10, 200, 260}, {15, 140, 200}, {20, 80, 120}, {25, 60, 60}, {ever, 30, 30}});
}

// --- Rain

namespace {

// Where each goes on without end
// clang-format off
const LevelSet rain{.levels = {2.14_lv, 3.08_lv, 1.11_lv, 5.08_lv, 2.15_lv, 2.11_lv, 14.18_lv, 1.15_lv, 1.17_lv,
                               14.17_lv, 2.13_lv, 14.07_lv, 1.10_lv, {3.10_lv, 3.11_lv}, 4.11_lv, 15.01_lv, 5.12_lv,
                               15.05_lv, 15.14_lv, {15.19_lv, 15.20_lv}, 15.22_lv, 15.24_lv, {5.14_lv, 5.15_lv},
                               {7.02_lv, 7.03_lv}, 7.08_lv, {7.10_lv, 7.11_lv}, {7.14_lv, 7.15_lv}, 15.60_lv}},
    rain_in_minigames{.minigames = {minigame::storm, minigame::falling_cards}},
    blood_rain{.levels = {{2.10_lv, 2.11_lv}, {2.14_lv, 2.15_lv}, 14.18_lv, 2.18_lv, 5.08_lv, 15.01_lv, 5.12_lv,
                          {15.13_lv, 15.14_lv}, {15.19_lv, 15.20_lv}, 15.24_lv, 13.02_lv, 5.14_lv}},
    spirits{.bosses = {"Giant", "MageChest"}};
// clang-format on

void drop(const Kind& kind, int count) {
  constexpr double above_the_view = -100;
  // The x of 0 does not matter: Drop::create works out its own from this y, the wind and the
  // ground line.
  for (int i = 0; i < count; ++i) world().create(kind, 0, above_the_view);
}

// Where the fall has no end, a timer that fires is set to 1 so that it fires again on the next
// count; elsewhere it fires once. `without_end` alone starts nothing: the timer has to be set
// going first.
bool falls_now(double& timer, bool without_end) {
  timer = timer_go(timer);
  if (!alarm_triggered(timer)) return false;
  if (without_end) timer = 1;
  return true;
}

}  // namespace

void let_it_rain(LevelMain& level) {
  constexpr OnLevels pours{5.08_lv}, pours_blood{5.08_lv, 5.14_lv}, rains_blood{2.15_lv};
  const Situation now = situation();
  // 5.08 stands in both lists, so with both timers running it gets 10 drops of each sort per call;
  // 2.15 gets 3 of rain and 6 of blood. Rolled rain needs no timer and comes on top.
  if (falls_now(level.rain_timer, rain.hold(now) || rain_in_minigames.hold(now))) drop(kind::Rain, pours() ? 10 : 3);
  if (level.rolled_rain == 1) drop(kind::Rain, 3);
  if (level.rolled_rain == 2) drop(kind::BloodRain, 3);
  if (falls_now(level.blood_rain_timer, blood_rain.hold(now)))
    drop(kind::BloodRain, pours_blood() ? 10 : rains_blood() ? 6 : 3);
  if (falls_now(level.spirits_timer, spirits.hold(now))) world().create(kind::Xiaoshenlin, 1100, random_whole(0, 700));
}

// --- Fog

void lay_fog_bank() {
  constexpr double thickness[] = {0.82, 0.87, 0.87, 0.9,  0.9,  0.9,  0.9,  0.92, 0.92,
                                  0.9,  0.9,  0.9,  0.87, 0.87, 0.87, 0.82, 0.82, 0.82};
  // 18 columns of 9 rows make 162 puffs, from x 1215 to 2160 and y 125 to 575 with the random
  // shift. `thickness` is indexed by column, so it needs an entry for each.
  for (int column = 1; column <= 18; ++column)
    for (int row = 1; row <= 9; ++row) {
      const double x = 1160 + 55 * column + random_whole(0, 10);
      const double y = 70 + 55 * row + random_whole(0, 10);
      Instance& puff = NamedKind("SmokeCloud").create(x, y, -600);
      set_field(puff, "shrunk_by", choose({-0.1, -0.08, -0.05, -0.03, 0.03, 0.05, 0.08, 0.1, 0.12, 0.15, 0.18, 0.2}));
      set_field(puff, "max_alpha", thickness[column - 1]);
      puff.image_angle = random_range(0, 360);
    }
}

// --- Wind

void blow(LevelMain& level) {
  constexpr double none = -1e9;
  static const FirstMatch<double> strongest_towards_house{{{.levels = {14.12_lv, 5.19_lv, 15.06_lv, 6.19_lv}}, -25},
                                                          {{.levels = {5.08_lv, 15.11_lv}}, -8},
                                                          {{.levels = {6.06_lv}}, none},
                                                          {{}, -5}};
  static const LevelSet fans_do_nothing{.levels = {14.12_lv, 1.10_lv, 2.13_lv, 14.18_lv, 14.20_lv, 15.24_lv}};
  double& force = level.wind_force;
  // The force drifts by the change speed: from 4.95 at 0.1 it would reach 5.05 and is cut to 5. On
  // a ship the upper limit is 0, so this step leaves no wind away from the house. The last row has
  // no condition, so find() has a row to give to the `*`.
  force = std::clamp(force + level.wind_force_change_speed, *strongest_towards_house.find(situation()),
                     level.stage == stage::ship ? 0.0 : 5.0);
  level.wind_force_change_timer = alarm_go(level.wind_force_change_timer);
  if (alarm_triggered(level.wind_force_change_timer)) {
    level.wind_force_change_speed = random_range(-0.1, 0.1);
    level.wind_force_change_timer = 300;
  }
  constexpr OnLevels too_strong_for_fans{14.12_lv};
  constexpr double driven_wind = 15;  // no other fan calms it
  // The order of the fans does not matter: a plain fan seen before a driven one sets 0 and is
  // overruled, one seen after it finds 15 and leaves it. The clamp above cuts the 15 back on the
  // next call, so a driven fan sets it anew each time.
  NamedKind("WoodenFan").each([&](Instance& fan) {
    const bool driven = get_field(fan, "star_power").number() == 1 && !get_field(fan, "unable").number();
    if (driven && !too_strong_for_fans()) force = driven_wind;
    else if (force < driven_wind && level.stage != stage::ship && !fans_do_nothing.hold(situation())) force = 0;
  });
  if (!level.death && !level.choosing && force != 0) hook::wind_blows(force);
}

// --- Lightning

namespace {

void strike() {
  constexpr double sky = 1280, fall = 128;
  const double x = random_whole(240, 1000), ground = random_whole(150, 600);
  auto& bolt = static_cast<FieldObject&>(NamedKind("LBolt").create(x, ground, sky));
  bolt.position_init(ground, sky);
  bolt.yspeed = -fall;
  set_field(bolt, "party", int64_t(1 - global::OwnParty));
  sound_play(sndBolt);
}

// Some flashes bring a bolt, once the countdown since the last one has run out.
void strike_now_and_then(LevelMain& level) {
  if (level.bolt_timer > 0 || level.death) return;
  const int wave = situation().wave;
  const Instance* boss = NamedKind("Frankenstein").first();
  constexpr int risen_again = 2;
  if (boss && get_field(*boss, "revive").number() == risen_again) {
    strike();
    level.bolt_timer = random_whole(240, 300);
    return;
  }
  constexpr OnLevels bolts_in_a_storm{15.19_lv, 15.24_lv}, bolts{5.15_lv};
  const bool storm = bolts_in_a_storm();
  if (!storm && !bolts()) return;
  strike();
  sound_play(choose({sndExplosion1, sndExplosion2, sndExplosion3, sndExplosion4}));
  // Bolts come only with a flash, so this pause is a minimum. In a storm from wave 21 on it is 30
  // to 60 frames, while flashes there are 50 to 100 apart, so mostly the flashes set the pace.
  level.bolt_timer =
      storm ? pause_at(wave, {{5, 540, 600}, {10, 520, 540}, {15, 480, 500}, {20, 80, 120}, {ever, 30, 60}})
            : pause_at(wave, {{5, 540, 600}, {10, 520, 540}, {15, 480, 500}, {20, 420, 480}, {ever, 300, 420}});
}

}  // namespace

void flash(LevelMain& level) {
  struct Frames {
    int64_t from, to;
  };
  static const FirstMatch<Frames> pauses{{{.levels = {1.06_lv}, .from_difficulty = difficulty::hardest}, {150, 250}},
                                         {{.levels = {5.08_lv}}, {300, 600}},
                                         {{.levels = {2.15_lv}}, {90, 130}},
                                         {{}, {50, 100}}};
  level.lightning = timer_go(level.lightning);
  level.bolt_timer = alarm_go(level.bolt_timer);
  // A negative timer is not running; this starts it. One start is enough, as each flash sets the
  // next pause itself.
  if (level.rolled_thunder && level.lightning < 0) level.lightning = 1;
  if (!alarm_triggered(level.lightning)) return;
  for (const NamedKind ghost : {NamedKind("Ghost"), NamedKind("GloomGhost")})
    ghost.each([](Instance& instance) { instance.image_alpha = 1; });
  level.dark_alpha = 0;
  strike_now_and_then(level);
  const Frames* pause = pauses.find(situation());
  level.lightning = random_whole(pause->from, pause->to);
  sound_play(choose({sndThunderFar, sndThunderFlash1, sndThunderFlash2, sndThunderFlash3}));
}

void draw_bolt(LevelMain& level) {
  EnemyController* waves = enemy_controller();
  if (!waves || !waves->bolt_due) return;
  draw_sprite(sprBolt, 0, waves->bolt_x, waves->bolt_y);
  // A request is drawn once and then cleared. The 1 replaces whatever pause was left, so the flash
  // follows the bolt closely.
  waves->bolt_due = false;
  level.lightning = 1;
}
