#include "wave_controller.h"

#include "assets.h"
#include "audio/music.h"
#include "cards/energy_items.h"
#include "cards/kinds.h"
#include "combat/factories.h"
#include "core/countdown.h"
#include "core/progress.h"
#include "hooks.h"
#include "level/dance.h"
#include "level/hud/text_box.h"
#include "level/levels.h"
#include "phases.h"
#include "wave_table.h"

const Kind kind::WaveController{
    "WaveController", &kind::EnemyController, make<::WaveController>, {.depth = -845}};  // its fades lie over the field

namespace {

using enum MonsterId;

// --- The first wave

const LastMatch<double> first_delays{
    {{.minigames = {minigame::pearl, minigame::storm}}, 240},
    {{.numbers = {11, 15, 18}}, 240},
    {{.chapters = {chapter::minigames}}, 540},
    {{.minigames = {minigame::steered_machine}}, 60},
};

double first_delay(const WaveController& waves) {
  const Situation now = situation();
  if (now.minigame == minigame::called_waves) return 60;
  if (now.level.chapter() == chapter::endless && waves.total_rounds > 0) return 150;
  if (const int own = level_row(now.level).first_wave) return own;
  return first_delays.find(now, purple_flag.exists() ? 60 : 540);
}

// --- Levels with a boss

// After the last wave comes the boss, or on some levels only a silence.
bool ends_with_boss(const Situation& now) {
  static const LevelSet silence{.levels = {0.03_lv, 1.18_lv, 2.17_lv}};
  return level_row(now.level).boss.kind || silence.hold(now);
}
bool has_boss(const Situation& now) {
  constexpr OnLevels comes_with_the_waves{0.11_lv};
  return ends_with_boss(now) || comes_with_the_waves();
}
bool reopens_for_boss(const Situation& now) {
  constexpr OnLevels over_with_the_waves{3.11_lv, 15.12_lv};
  return has_boss(now) && !over_with_the_waves();
}
bool rewards_for_boss(const Situation& now) {
  constexpr OnLevels boss_rewards{2.11_lv, 3.11_lv};
  return has_boss(now) && !boss_rewards();
}

bool start_is_held(const LevelMain& level) {
  static const NamedKind start_button("StartButton");
  return level.puzzle == puzzle::monsters_side || start_button.exists();
}

}  // namespace

void level_reward_create(double x, double z) {
  const LevelMain* level = level_main();
  if (level && !level->victory && !world().exists(kind::ClearItem)) item_create(x, z, 1, "ClearItem");
}

void WaveController::create() {
  drop_x = 620, drop_z = 320;  // the middle of the field, should nobody leave anything
  alarm[TakeTable] = 1;
  clear_roster();
  if (global::level == special_level::random) return draw_random_roster(*this);
  set_roster(level_roster(global::level), true);
  const int chapter = global::level.chapter();
  if (chapter == chapter::endless || chapter == chapter::survival)
    set_roster({Zombie, CappedZombie, HelmetZombie}, true);
}

double WaveController::enemy_get_weight(MonsterId type) const {
  return ::enemy_get_weight(type, global::level.chapter() == chapter::endless);
}

void WaveController::begin_step() {
  constexpr int hundred_thousand = 100000;
  while (rounds >= hundred_thousand) rounds -= hundred_thousand, ++hundred_thousand_rounds;
  total_rounds = rounds + hundred_thousand * hundred_thousand_rounds;
}

void WaveController::alarm_event(int number) {
  switch (number) {
    case TakeTable: return take_wave_table();
    case ShowLineUp: return show_line_up(*this);
    case NextWave: return bring_wave(*this);
    case EarlyWave: return bring_next_wave_early();
    case BossTalk: return start_boss_talk(*this);
  }
}

void WaveController::take_wave_table() {
  const LevelMain& level = *level_main();
  if (level.endless || level.survival) return draw_endless_roster(*this);
  WaveTable table = wave_table(situation());
  if (global::level == special_level::random)
    table = {static_cast<int>(level.rolled_waves), static_cast<int>(level.rolled_waves_to_flag), level.rolled_growth};
  total_waves = table.waves, waves_to_flag = table.to_flag, wave_growth = table.growth;
}

// Enough of the last wave has fallen.
void WaveController::bring_next_wave_early() {
  if (turn == Wave && health_left <= 0.6 * wave_health) alarm[NextWave] = 30;
  else alarm[EarlyWave] = 1;
}

// --- Every frame

void WaveController::step() {
  LevelMain& level = *level_main();
  if (dances) follow_song();
  if (level.death || level.pausing) return hold();

  spawner_release_timer = alarm_go(spawner_release_timer);
  if (alarm_triggered(spawner_release_timer)) hook::release_spawners();
  hold_nightmare(*this);
  run_boss_phase(*this);
  open_waves();
  break_glass(*this);

  if (!level.choosing)  // who was only shown goes home
    world().each<Enemy>(kind::Enemy, [](Enemy& monster) {
      if (monster.mode == Enemy::OnShow) monster.remove();
    });
  if (level.minigame == minigame::storm)
    world().each<Enemy>(kind::Enemy, [](Enemy& monster) { monster.carries_star_shard = false; });
  obey_the_field();
}

// What stands there can change the waves, or keep them waiting.
void WaveController::obey_the_field() {
  if (purple_flag.exists()) follow_purple_flag();
  if (start_is_held(*level_main())) clock_runs = false;
}

// It makes the level one of 36 waves. Planted after them it ends the level, unless a boss is there.
void WaveController::follow_purple_flag() {
  constexpr int last = 36;
  const bool boss_is_there = wave > total_waves + 1;
  if (wave > last && !boss_is_there) {
    wave = last + 1;
    turn = Wave;  // nor does the huge wave come that was due
    flag_bearer_due = false;
  }
  total_waves = last, waves_to_flag = 9;
}

void WaveController::hold() {
  for (Alarm& alarm : this->alarm) alarm.hold();
  timeline_running = false;
}

void WaveController::open_waves() {
  if (!open || clock_runs) return;
  wave = 1;
  alarm[NextWave] = first_delay(*this);
  clock_runs = true;
}

void WaveController::end_step() {
  LevelMain& level = *level_main();
  whistled = false;
  sound_train(*this);
  if (level.pausing) sound_pause(snowscreen_sound);
  else sound_resume(snowscreen_sound);
  if (level.death || level.pausing) return;

  if (wave < total_waves) round_over = false;
  groan(*this);
  count_monsters();
  drop_reward();
  clear_weather(*this);
  end_round();
  end_level();
  hurry();
  obey_the_field();
}

// Charmed monsters, bosses and what only stands there never keep a level open.
void WaveController::count_monsters() {
  static const Kind& pot = kind_called("Pot");
  health_left = 0, enemies_left = 0;
  world().each<Enemy>(kind::Enemy, [&](const Enemy& monster) {
    const bool counts = !monster.harmless || monster.is(pot);
    if (monster.party == global::OwnParty || monster.dead || !counts) return;
    health_left += std::max(0.0, monster.hp);
    ++enemies_left;
  });
  static const NamedKind satellite("ReverseSatellite");
  if (health_left == 0) satellite.set("leaving", int64_t(1));
}

// A frame late: who was last may have been a carriage, and its crew climbs out.
void WaveController::drop_reward() {
  if (!reward_due) return;
  reward_due = false;
  if (health_left > 0) round_over = false;
  else level_reward_create(drop_x, drop_z);
}

// An endless level goes on with new monsters. The box that says so also leads to the next choice of cards, so the round
// isn't over before it can be shown.
void WaveController::end_round() {
  const LevelMain& level = *level_main();
  if (!level.endless && !(level.survival && total_rounds < last_survival_round)) return;
  if (wave < total_waves) next_round_timer = 1800;
  if (wave != total_waves + 1) return;
  next_round_timer = alarm_go(next_round_timer);
  if (round_over || (health_left > 0 && next_round_timer > 0)) return;
  if (!show_text_box(TextBox::MoreEnemies)) return;
  sound_play(sndHugeWave);
  round_over = true;
  ++rounds;
  alarm[NextWave] = alarm[EarlyWave] = -1;
  draw_endless_roster(*this);
}

void WaveController::end_level() {
  const LevelMain& level = *level_main();
  const Situation now = situation();
  const bool last_round = !level.survival || total_rounds >= last_survival_round;
  const auto reward = [this] { reward_due = round_over = true; };
  const bool cleared = health_left <= 0 && !round_over;
  if (wave == total_waves + 1 && cleared) {
    if (ends_with_boss(now) || level.minigame == minigame::guarded_cells) wave = BossIsDue;
    else if (!level.endless && last_round) reward();
  }
  if (wave == BossFights && reopens_for_boss(now)) round_over = false;
  if (wave == BossIsBeaten && health_left <= 0 && !round_over)
    if (rewards_for_boss(now) || (level.survival && total_rounds > last_survival_round)) reward();
}

// Nobody is left: no need to wait. And when nobody more comes, the machines rest.
void WaveController::hurry() {
  const LevelMain& level = *level_main();
  if (enemies_left > 0) return;
  if (wave != 1 && turn == Wave && alarm[NextWave] > 30) alarm[NextWave] = level.minigame == minigame::storm ? 15 : 30;
  if (wave != 1 && turn == Banner && alarm[NextWave] > 60) alarm[NextWave] = 60;
  if (wave <= total_waves || level.endless) return;
  static const NamedKind furnace("Furnace");
  world().each<Mine>(kind::Mine, [](Mine& mine) { mine.open = false; });
  furnace.each([](Instance& machine) { machine.alarm[0] = 150; });
}

// --- The rhythm level

void WaveController::run_rhythm_chart() {
  dances = true;
  run_timeline();
}

// The monsters keep to the song, whatever happens to the frame rate.
void WaveController::follow_song() {
  timeline_running = true;
  timeline_speed = 1;
  if (!stream_is_active(global::music)) return;
  const double beat = std::floor(stream_position(global::music) * 30 + dance_lead);
  if (timeline_position < beat) timeline_speed = beat - timeline_position;
}

void WaveController::moment(int number) { hook::dance(number); }

void WaveController::clean_up() {
  sound_stop(train_sound);
  sound_stop(snowscreen_sound);
}
