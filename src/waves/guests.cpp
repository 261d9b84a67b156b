/*
 * Brings in what a level keeps for set moments: bosses, the stages of the dream, a marked zombie,
 * extra bearers and banners. bring_guests works through them in a fixed order, and since run_dream
 * may write waves.wave, the steps after it see the new value. surprise later looks for the zombie
 * that bring_marked_monster made immortal and puts Frankenstein in his place. bring_late_guests
 * handles a few levels apart from these.
 */
#include "assets.h"
#include "audio/music.h"
#include "combat/factories.h"
#include "core/field_names.h"
#include "core/progress.h"
#include "core/saves.h"
#include "hooks.h"
#include "level/camera.h"
#include "level/course/talk.h"
#include "level/effects/screen_colours.h"
#include "level/levels.h"
#include "phases.h"
#include "runtime/random.h"
#include "summon.h"

// Monsters, bosses and banners that a level keeps for set moments.

namespace {

using enum MonsterId;

// Several entries may name the same wave; each of them is summoned in each of its rows.
void bring_kept_guests(const WaveController& waves) {
  for (const Guests& guests : this_level().guests)
    if (std::ranges::find(guests.waves, waves.wave) != guests.waves.end())
      for (const int row : guests.rows) summon_monster(guests.type, row, guests.each);
}

// Beside the bearer of every huge wave
const FirstMatch<MonsterId> second_bearers{
    {{.levels = {{1.12_lv, 1.15_lv}}}, MonsterId::RallySkeletonServant},
    {{.levels = {{2.12_lv, 2.15_lv}, {4.12_lv, 4.15_lv}, {5.12_lv, 5.15_lv}, {7.12_lv, 7.15_lv}}},
     MonsterId::RallyZombie},
    {{.levels = {{3.12_lv, 3.15_lv}}}, MonsterId::RallyWitherSkeleton},
    {{.levels = {{6.12_lv, 6.15_lv}}}, MonsterId::RallyGhost},
};

// --- Banners

void show_banners(WaveController& waves) {
  const Level& level = this_level();
  const auto is_one_of = [&](const std::vector<int>& moments) {
    return std::ranges::find(moments, waves.wave) != moments.end();
  };
  // title_created is shared with clear_weather, so once one of them has made its title the other
  // makes none.
  if (waves.wave == level.night_falls && !waves.title_created) {
    world().create(kind::NightFall, 620, 300, -810);
    waves.title_created = true;
  }
  const Camera* camera = ::camera();
  // Without a camera the raid is left out altogether, its five monsters as well as its banner.
  if (!camera) return;
  if (is_one_of(level.racks_copied)) NamedKind("CopyingGuys").create(camera->x, camera->y, -810);
  if (is_one_of(level.raids)) {
    for (int row = 1; row <= 5; ++row) summon_monster(MonsterId::Raiding, row, 1);
    NamedKind("RaidingParty").create(camera->x, camera->y, -810);
  }
}

// --- Bosses

void bring_marked_monster(const WaveController& waves) {
  if (waves.wave != WaveController::BossIsDue || !marked_monster.hold(situation())) return;
  // surprise recognises him by this flag.
  if (Enemy* monster = summon_monster(Zombie, 3, 1)) monster->immortal = true;
}

// The result tells the caller whether the boss is new; the Giant's entrance is played only then,
// not on a later call.
bool create_boss(const NamedKind& kind, double x, double y) {  // unless he is there
  if (kind.exists()) return false;
  kind.create(x, y);
  return true;
}

void bring_bosses(WaveController& waves) {
  // On 14.19 the Wither comes at wave 36 instead of at BossIsDue, hence the exception in the first
  // set.
  static const LevelSet wither{.except = {14.19_lv}, .waves = {WaveController::BossIsDue}, .bosses = {"Wither"}},
      early_wither{.levels = {14.19_lv}, .waves = {36}}, giant{.bosses = {"Giant"}}, chest{.bosses = {"MageChest"}},
      mallet{.waves = {16}, .bosses = {"MiracleMallet"}};
  const Situation now = situation();
  LevelMain& level = *level_main();
  if (wither.hold(now) || early_wither.hold(now)) create_boss("Wither", 1100, 392);
  // The timer is started one wave ahead and put back to 0 when the Giant himself is due.
  if (giant.hold(now) && waves.wave == 15) level.spirits_timer = 1;
  if (giant.hold(now) && waves.wave == WaveController::BossIsDue) {
    level.spirits_timer = 0;
    constexpr int entrance = 4;
    if (create_boss("Giant", 1404, 355)) hook::giant_action_play(entrance);
  }
  if (chest.hold(now) && waves.wave == WaveController::BossIsDue)
    if (Enemy* falling = enemy_create(920, 392, MageChest)) falling->position_init(392, 800);
  // He is not created here: at wave 16 an existing mallet is told to strike, and if there is none
  // the music stays as it was.
  static const NamedKind miracle_mallet("MiracleMallet");
  if (mallet.hold(now) && miracle_mallet.exists()) {
    constexpr int strikes = 3;
    miracle_mallet.set("action_type", int64_t(strikes));
    music_play(global::mscOnslaughtofBeasts);
  }
}

// --- The end of the dream

void wake_up(WaveController& waves) {
  // The next call of run_dream finds DreamTalks and opens the talk. The switch reads the wave
  // once, so the two stages never fall into the same call.
  waves.wave = WaveController::DreamTalks;
  veil_white(ColorScreen::until_stopped, 0, 1.0 / 15);
  LevelMain& level = *level_main();
  level.blood_rain_timer = 0;
  level.rain_timer = 1;
}

void run_dream(WaveController& waves) {
  if (!nightmares.hold(situation())) return;
  const Camera* camera = ::camera();
  switch (waves.wave) {
    case 1:
      if (camera) NamedKind("Nightmare").create(camera->x, camera->y);
      break;
    case WaveController::BossIsDue:
      // BossIsDue can last for several calls; without this test each would start another loop, and
      // the one handle kept here could stop only the last.
      if (!sound_is_playing(sndSnowScreen)) waves.snowscreen_sound = sound_play(sndSnowScreen, {.loop = true});
      break;
    case WaveController::BossFights: sound_stop(waves.snowscreen_sound); break;
    case WaveController::DreamEnds: wake_up(waves); break;
    case WaveController::DreamTalks:
      waves.wave = WaveController::DreamIsOver;
      talk_start(2, 11, after_victory);
      level_main()->nightmare = false;
      break;
  }
}

}  // namespace

// The monster that nobody could kill turns out to be somebody else.
void surprise(WaveController& waves) {
  if (!marked_monster.hold(situation())) return;
  Enemy* marked = nullptr;
  NamedKind("Zombie").each([&](Instance& zombie) {
    // Only the first immortal zombie counts, even if there are more.
    if (!marked && static_cast<Enemy&>(zombie).immortal) marked = &static_cast<Enemy&>(zombie);
  });
  if (!marked) return;
  music_play(global::mscFrankenstein);
  save_number(global::FrankensteinFound, 1);
  waves.wave = WaveController::BossFights;
  waves.bolt_due = true;
  // The place is copied before the zombie is removed, because Frankenstein and the bolt still need
  // it afterwards.
  waves.bolt_x = marked->x, waves.bolt_y = marked->y;
  // With the marked zombie gone, another call finds nobody and returns early, so the change
  // happens once.
  marked->remove();
  level_main()->lightning = 1;
  // Row 3 is also where bring_marked_monster summoned the zombie.
  set_field(NamedKind("Frankenstein").create(waves.bolt_x, waves.bolt_y - 80), "row", int64_t(3));
  sound_play(choose({sndExplosion1, sndExplosion2, sndExplosion3, sndExplosion4}));
  sound_play(sndBolt);
}

void bring_guests(WaveController& waves) {
  bring_bosses(waves);
  run_dream(waves);
  bring_marked_monster(waves);
  bring_kept_guests(waves);
  if (waves.turn == WaveController::FlagWave)
    if (const MonsterId* type = second_bearers.find(situation())) summon_monster(*type, 0, 1);
  show_banners(waves);
}

void bring_late_guests(WaveController& waves) {
  static const LevelSet strollers{.levels = {15.58_lv}, .from_wave = 11},
      only_line_up{.levels = {0.03_lv}, .waves = {1}},
      falling_chest{.waves = {WaveController::BossIsBeaten}, .bosses = {"MageChest"}};
  const Situation now = situation();
  // Even waves from 12 on: 12, 14, 16 and so forth, one MutantZombie in a middle row.
  if (strollers.hold(now) && waves.wave % 2 == 0) summon_monster(MutantZombie, choose({2, 3, 4}), 1);
  if (falling_chest.hold(now)) level_main()->spirits_timer = 1;
  // This level has a single wave and goes straight from it to BossIsBeaten.
  if (only_line_up.hold(now)) waves.wave = WaveController::BossIsBeaten;
}
