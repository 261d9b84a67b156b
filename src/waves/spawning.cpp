/*
 * Runs one tick of the wave clock and sets the alarm for the next. The controller carries all
 * state between runs: the wave number, the turn, the marks for banners and flag bearer, and the
 * chances of luggage. An ordinary run fixes a budget, lets the level's events change it, brings a
 * flag bearer if one is due, and then Draw buys monsters until the budget is gone. The order in
 * bring_wave matters, because several steps read marks that an earlier one sets or a later one
 * clears.
 */
#include "assets.h"
#include "cards/picking.h"
#include "combat/enemy.h"
#include "core/monsters_met.h"
#include "core/progress.h"
#include "level/camera.h"
#include "phases.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "summon.h"
#include "wave_table.h"

// One run of the wave clock. Either the banner of a huge wave comes, or the wave itself: what the level has in store
// for this moment, then monsters until the budget is spent.

namespace {

using enum MonsterId;

void show_banner(const NamedKind& banner) {
  // Without a camera there is nowhere to put the banner, and it is left out.
  if (const Camera* camera = ::camera()) banner.create(camera->x, camera->y, -810);
}

// Takes a run of its own: the wave number doesn't advance, and the run that brings the monsters
// follows 180 later.
void announce_flag_wave(WaveController& waves) {
  show_banner(kind::HugeWaveImage);
  waves.alarm[WaveController::NextWave] = 180;
  waves.turn = WaveController::FlagWave;
  waves.flag_bearer_due = true;
}

void show_wave_meter() {
  // The meter also marks that the opening sound has been played, so neither comes again while it
  // exists.
  if (world().exists(kind::FlagMeter)) return;
  for (int i = 0; i < 5; ++i) sound_play(sndAwooga);
  world().create(kind::FlagMeter, 844, world().view.y + 560);
}

double budget_of_level(WaveController& waves) {
  if (waves.wave > waves.total_waves) return 0;
  const bool more_come =
      waves.wave < waves.total_waves;  // where every wave bears a flag nobody else is to be announced
  // With a flag every 10 of 20 waves, waves 9 and 19 ask for a banner, so that it shows before
  // waves 10 and 20. The distance must not be 0, since it divides.
  if (more_come && (waves.wave + 1) % waves.waves_to_flag == 0) waves.turn = WaveController::Banner;
  show_wave_meter();
  if (waves.wave == waves.total_waves) waves.final_banner_due = true;
  return wave_budget(situation(), {waves.total_waves, waves.waves_to_flag, waves.wave_growth}, waves.total_rounds);
}

void announce_final_wave(WaveController& waves) {
  const LevelMain& level = *level_main();
  const bool last = level.survival ? waves.total_rounds > WaveController::last_survival_round
                                   : !level.endless && level.minigame != minigame::guarded_cells;
  // Where this isn't the last round the mark stays set and nothing is shown.
  if (!waves.final_banner_due || !last) return;
  waves.final_banner_due = false;
  show_banner(kind::FinalWaveImage);
}

// The order decides: the 300 before a marked boss overrides the rest, and a purple flag doesn't
// shorten the long wait before a banner.
double time_to_next(const WaveController& waves) {
  if (waves.wave == WaveController::BossIsDue && marked_monster.hold(situation())) return 300;
  if (waves.turn == WaveController::Banner) return 1650;
  return purple_flag.exists() ? 240 : 870;
}

// --- Who bears the flag

// Where the player has planted a flag of his own the monsters rally round another.
// clang-format off
const FirstMatch<MonsterId> bearers{
    {{.but_not = {{.minigames = {minigame::steered_machine, minigame::storm}},
                  {.puzzles = {puzzle::monsters_side}},
                  {.stages = {stage::village, stage::castle, stage::temple, stage::garden}},
                  {.levels = {0.03_lv, 5.14_lv, 6.06_lv, 14.64_lv, 15.01_lv, 15.06_lv, {15.19_lv, 15.20_lv},
                              {15.22_lv, 15.25_lv}, {15.27_lv, 15.28_lv}, 15.32_lv, 15.36_lv}}}},
     FlagZombie},
    {{.stages = {stage::castle}}, FlagWitherBerserker},
};
// clang-format on
const FirstMatch<MonsterId> rally_bearers{
    {{.stages = {stage::village}}, MonsterId::RallySkeletonServant},
    {{.stages = {stage::castle}}, MonsterId::RallyWitherSkeleton},
    {{.stages = {stage::temple}}, MonsterId::RallyGhost},
    {{}, MonsterId::RallyZombie},
};
// Asked only when the first table found nobody. The rally table ends with a row for everything, so
// with a purple flag this one isn't reached.
const FirstMatch<MonsterId> other_bearers{
    {{.stages = {stage::garden}, .but_not = {{.minigames = {minigame::storm}}}}, MonsterId::FlagSkeletonServant},
    {{.except = {1.06_lv, 14.09_lv}, .stages = {stage::village}}, MonsterId::FlagSkeletonServant},
    {{.except = {{15.27_lv, 15.28_lv}, 15.32_lv},
      .chapters = {chapter::more_minigames},
      .but_not = {{.puzzles = {puzzle::monsters_side}}}},
     FlagWitherSkeleton},
    {{.except = {5.06_lv}, .chapters = {5}}, FlagWitherSkeleton},
    {{.except = {6.06_lv, 6.21_lv, 15.34_lv},
      .stages = {stage::temple},
      .but_not = {{.puzzles = {puzzle::monsters_side}}}},
     FlagGhost},
    {{.except = {14.28_lv}, .chapters = {chapter::minigames}, .but_not = {{.minigames = {minigame::storm}}}},
     FlagGhost},
    {{.stages = {stage::mountain}}, FlagWitherSkeleton},
};

// On a level without any, the siren goes on.
void bring_flag_bearer(WaveController& waves) {
  if (!waves.flag_bearer_due) return;
  const Situation now = situation();
  const MonsterId* type = purple_flag.exists() ? rally_bearers.find(now) : bearers.find(now);
  if (!type) type = other_bearers.find(now);
  const Enemy* bearer = type ? summon_monster(*type, 0, 1) : nullptr;
  // With no bearer the flag stays due, and the next wave tries again.
  if (!bearer) return;
  waves.wave_health += bearer->max_hp;
  waves.flag_bearer_due = false;
}

// --- What monsters carry

void raise_chances(WaveController& waves) {
  const LevelMain& level = *level_main();
  const int times = level.difficulty == difficulty::easy ? 2 : 1;
  // With a growth of 2, wave 10 adds 10 / 2 - 1 = 4, or 8 on easy. The gain shrinks from wave to
  // wave and can turn negative, while the one for redstone doesn't depend on the wave.
  waves.star_shard_chance += times * static_cast<int>(round_even(10 / waves.wave_growth - waves.wave / 10.0));
  if (hands_are_full(level)) waves.redstone_chance += times * static_cast<int>(round_even(10 / waves.wave_growth));
}

void give_luggage(WaveController& waves, Enemy& monster, bool in_line_up) {
  constexpr OnLevels first_money{1.01_lv};
  if (first_money()) {
    if (waves.wave <= 5) monster.leaves_no_money = true;
    if (waves.wave == 6) monster.surely_leaves_money = true;  // the first money of the game
  }
  if (global::StarShardFound) {
    // The draw has 100 outcomes in a line-up but 81 otherwise, so a chance of 50 means 50 or about
    // 62 percent. A hit takes off 124, down to -25 at the lowest: 130 leaves 6, and 50 leaves -25,
    // which later waves must first make up.
    if (random_whole(0, in_line_up ? 99 : 80) < waves.star_shard_chance) {
      monster.carries_star_shard = true;
      waves.star_shard_chance = std::max(waves.star_shard_chance - 124, -25);
    }
    // A hit takes off 100 and keeps the surplus: 130 leaves 30.
    if (random_whole(0, 99) < waves.redstone_chance) {
      monster.carries_redstone = true;
      waves.redstone_chance = std::max(waves.redstone_chance - 100, 0);
    }
  }
  const LevelMain& level = *level_main();
  if (!level.endless && !level.survival) enemy_fought(monster.type);
}

// On some levels everybody walks faster from wave to wave.
void speed_up(const WaveController& waves, bool in_line_up) {
  static const LevelSet with_pearl{
      .levels = {2.06_lv}, .minigames = {minigame::pearl}, .to_difficulty = difficulty::hard};
  static const LevelSet hurried{
      .levels = {14.13_lv, 5.06_lv, 15.03_lv, 15.06_lv, 15.09_lv, 15.13_lv, 6.19_lv, 6.24_lv}};
  const Situation now = situation();
  // The levels in with_pearl speed up whichever way a monster comes, the hurried ones only when it
  // is drawn singly.
  if (!with_pearl.hold(now) && (in_line_up || !hurried.hold(now))) return;
  // Wave 10 of 20 gives 0.5 for a line-up and 0.25 otherwise. It is set on everybody on the field,
  // so the latest arrival decides for all.
  const double boost = double(waves.wave) / waves.total_waves / (in_line_up ? 1 : 2);
  world().each<Enemy>(kind::Enemy, [boost](Enemy& monster) { monster.speed_boost = boost; });
}

// --- The draw

// clang-format off
const MonsterIds heavy = {
    HellChariot, RedMuta, MutantZombie, NetherLeader, MikoZombie, Hostant, AngryReverser, WitherMage, DullahanPro,
    HellTroopCarrier, GhostLeader, SatoriGhost, SatoriSkeleton, GhostChariot, EightbitSpainder, NukeCreeper,
    TripenserZombie, GatlingDispenserZombie, DoubleObsidianZombie, TNTZombie, Enderman, Shulker, PirateMuta,
    GamaThree};
const MonsterIds never_drawn_as_light = {
    EmperorZombie, Imp, ReverseSatellite, NamelessZombie, MiddleSlime, BigSlime, NetherBallista, FlagGhost,
    MageChest, RandomZombie};
const MonsterIds for_the_start = {
    Zombie, CappedZombie, HelmetZombie, Slime, NetherWarrior, WitherBerserker, CappedWitherBerserker,
    HelmetWitherBerserker, WitherSkeleton, CappedWitherSkeleton, HelmetWitherSkeleton, MonkZombie, CappedMonkZombie,
    HelmetMonkZombie};
// clang-format on

MonsterIds all_light() {
  MonsterIds all;
#define ADD_LIGHT(type)                                                                       \
  if (std::ranges::find(heavy, MonsterId::type) == heavy.end() &&                             \
      std::ranges::find(never_drawn_as_light, MonsterId::type) == never_drawn_as_light.end()) \
    all.push_back(MonsterId::type);
  WAVE_MONSTERS(ADD_LIGHT)
#undef ADD_LIGHT
  return all;
}
// Has to stand below heavy and never_drawn_as_light: these constants are initialised from top to
// bottom, and all_light reads both.
const MonsterIds light = all_light();

class Draw {
 public:
  Draw(WaveController& waves, double budget)
      : waves_(waves),
        budget_(budget),
        flag_wave_(waves.brings_flag_wave()),
        starts_(waves.wave <= 5 && waves.sends_any(for_the_start)) {
    static const LevelSet any_size{.levels = {14.02_lv, 3.11_lv, {15.25_lv, 15.26_lv}, 15.36_lv, 15.41_lv, 6.25_lv}};
    spares_end_ =
        waves.sends_any(heavy) && !any_size.hold(situation()) && level_main()->minigame != minigame::steered_machine;
    // The roster is asked once, before the draw; the flags don't follow a change made during it.
    for (int type = 1; type <= EnemyTypeCount; ++type) sends_any_ |= waves.sends(MonsterId{type});
    sends_light_ = waves.sends_any(light);
  }

  // The first pass runs even on an empty budget, so a flag wave still gets one line-up.
  void run() {
    do {
      other_row_than_ = 0;
      if (flag_wave_) bring_line_up();
      // Guards against an endless loop: bring_one may draw types that aren't sent, and if none
      // could come the budget would not fall. On a flag wave the line-up itself spends, so any
      // sent type is enough.
      if (!(flag_wave_ ? sends_any_ : someone_can_come())) return;
      bring_one();
    } while (round_even(budget_) > 0);
  }

 private:
  // The end of a wave is left to light ones, the first waves to beginners.
  bool only_light() const { return spares_end_ && budget_ <= 18; }
  bool someone_can_come() const { return starts_ || (only_light() ? sends_light_ : sends_any_); }

  // Brings one of every sent type without looking at the budget, which can therefore end below
  // zero.
  void bring_line_up() {
    for (int type = 1; type <= EnemyTypeCount; ++type)
      if (waves_.sends(MonsterId{type})) bring(MonsterId{type}, true);
  }

  // Everybody is drawn as often, however much he weighs; who isn't sent today stays away.
  void bring_one() {
    // The type drawn may not be sent; then this pass brings nobody and the next draws again. Where
    // the end is spared, a budget of 19 still draws from all types, 18 only from the light ones.
    const MonsterId type = starts_        ? one_of(for_the_start)
                           : only_light() ? one_of(light)
                                          : MonsterId{random_whole(1, EnemyTypeCount)};
    if (waves_.sends(type) && budget_ > 0) bring(type, false);
  }

  void bring(MonsterId type, bool in_line_up) {
    // Paid before the monster exists, so a failed creation still moves the loop towards its end.
    budget_ -= waves_.enemy_get_weight(type);
    Enemy* monster = summon_monster(type, -other_row_than_, 1);
    if (!monster) return;
    waves_.wave_health += monster->max_hp;
    // Each pass starts again from 0, so this matters only within a line-up and for the one drawn
    // right after it.
    if (waves_.wave > 3) other_row_than_ = monster->row;
    speed_up(waves_, in_line_up);
    give_luggage(waves_, *monster, in_line_up);
  }

  WaveController& waves_;
  double budget_;
  bool flag_wave_, starts_, spares_end_, sends_any_ = false, sends_light_;
  int other_row_than_ = 0;
};

// Who fights with what the level hands out needs no shards.
void take_star_shards_away() {
  const LevelMain& level = *level_main();
  using namespace minigame;
  const bool useless = (level.minigame == pearl && global::level == 2.06_lv) || level.minigame == steered_machine ||
                       level.minigame == hungry_devourer || level.minigame == belt;
  // Runs over everybody on the field, so it has to come after the draw has handed the shards out.
  // The chance spent on them isn't given back.
  if (useless) world().each<Enemy>(kind::Enemy, [](Enemy& monster) { monster.carries_star_shard = false; });
}

}  // namespace

void bring_wave(WaveController& waves) {
  waves.wave_health = 0;
  if (waves.turn == WaveController::Banner) return announce_flag_wave(waves);
  const LevelMain& level = *level_main();
  if ((level.endless || level.survival) && waves.wave == waves.waves_to_flag + 1) ++waves.rounds;

  surprise(waves);
  bring_guests(waves);
  change_weather(waves);
  change_stage_music(waves);
  bring_hazards(waves);

  waves.alarm[WaveController::EarlyWave] = 300;
  // Set before budget_of_level, which may change it to Banner; the other way round the banner
  // would be lost.
  waves.turn = WaveController::Wave;
  double budget = change_waves(waves, budget_of_level(waves));
  bring_late_guests(waves);
  announce_final_wave(waves);
  // Has to be read before bring_flag_bearer, which clears the mark.
  if (waves.flag_bearer_due) {
    bring_music_back();
    if (level.minigame != minigame::storm) sound_play(sndSiren);
  }
  // Depends on the turn that budget_of_level may just have changed, so it can't move above it.
  waves.alarm[WaveController::NextWave] = time_to_next(waves);
  bring_flag_bearer(waves);
  raise_chances(waves);
  Draw(waves, budget).run();
  take_star_shards_away();
  // Stops one past the last wave, where budget_of_level gives 0.
  if (waves.wave < waves.total_waves + 1) ++waves.wave;
}
