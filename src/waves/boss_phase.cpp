/*
 * Takes the controller from BossIsDue to BossFights and brings the boss in on the way.
 * run_boss_phase either lets a talk come first or sends in escort and boss. On nightmare levels
 * hold_nightmare pins the guest to the camera and starts a countdown; break_glass runs it down and
 * opens the fight at 0. Both ways write BossFights into waves.wave, which keeps the same step from
 * being taken again. clear_weather stands apart: it holds the next wave back until the clouds have
 * thinned and a title is there.
 */
#include "assets.h"
#include "audio/music.h"
#include "combat/enemy.h"
#include "core/countdown.h"
#include "core/field_names.h"
#include "core/progress.h"
#include "hooks.h"
#include "level/atmosphere/lighting.h"
#include "level/camera.h"
#include "level/course/talk.h"
#include "level/levels.h"
#include "phases.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "summon.h"

// What happens once the waves are over and a boss is due, and where a level holds its breath in between.

namespace {

using enum MonsterId;

// --- How bosses come

constexpr int saucer = -1;

// A row without y gets 392, so Vezidevad comes at (1000, 392) while Zuraz sets -100. With `saucer`
// as x, y is not used.
struct Entrance {
  KindName boss;
  Stream music;
  double x, y = 392;  // `saucer`: he comes down over the field
};
const Entrance entrances[] = {
    {"Rodezuzureze", global::mscRodezuzureze, 900}, {"Vezidevad", global::mscVezidevad, 1000},
    {"Dozudor", global::mscDozudor, 1000},          {"Zuraz", global::mscZuraz, 800, -100},
    {"GiantUFO", global::mscAlien, saucer},
};
// Null means that the boss has no row above; is_let_in and enter_with_escort both allow for that.
const Entrance* entrance_of(KindName boss) {
  const Entrance* entrance = std::ranges::find(entrances, boss, &Entrance::boss);
  return entrance == std::end(entrances) ? nullptr : entrance;
}

void enter(const Entrance& entrance, Stream music) {
  if (music) music_play(music);
  if (entrance.x == saucer) hook::summon_giant_saucer(random_whole(1, 3), 3, 5);
  else NamedKind(entrance.boss).create(entrance.x, entrance.y);
}

void enter_with_escort(const LevelBoss& boss) {
  if (Enemy* escort = boss.escort != MonsterId{} ? summon_monster(boss.escort, 3, 1) : nullptr)
    set_field(*escort, "with_boss", int64_t(1));
  constexpr OnLevels with_friends{3.14_lv};
  if (with_friends())
    for (const int row : {3, 2, 4}) summon_monster(AngryReverser, row, 1);
  if (const Entrance* entrance = entrance_of(boss.kind)) enter(*entrance, entrance->music);
}

// --- Who talks first

const LevelSet talk_at_first{.levels = {3.03_lv, 3.05_lv, 3.07_lv, 3.09_lv}},
    always_talk{.levels = {6.23_lv, 15.01_lv, 15.16_lv}};

// The levels of talk_at_first talk only while get_next_level(3) has not passed them: at 3.07 a
// value of 7 still talks, 8 does not.
bool begins_with_talk(const Situation& now) {
  return always_talk.hold(now) || (talk_at_first.hold(now) && get_next_level(3) <= now.level.level());
}

// Others let themselves in; the ship's guest waits until the castle has been conquered.
bool is_let_in(const LevelBoss& boss, const Situation& now) {
  const bool castle_stands = now.level == 5.11_lv && get_next_level(3) <= now.level.level();
  // A boss with neither a row in `entrances` nor an escort is not let in here, and the wave stays
  // at BossIsDue.
  return (entrance_of(boss.kind) || boss.escort != MonsterId{}) && !castle_stands;
}

}  // namespace

void run_boss_phase(WaveController& waves) {
  const Situation now = situation();
  const Level& level = this_level();
  if (begins_with_talk(now)) {
    // This branch leaves the wave as it is. The alarm is set only while idle, since setting it
    // again on a later call would put it back to 30.
    if (waves.wave != WaveController::BossIsDue) global::TimeStopping = 0;
    else if (somebody_talks()) global::TimeStopping = 1;
    else if (!waves.alarm[WaveController::BossTalk].running()) waves.alarm[WaveController::BossTalk] = 30;
  } else if (waves.wave == WaveController::BossIsDue && is_let_in(level.boss, now)) {
    waves.wave = WaveController::BossFights;
    waves.alarm[WaveController::NextWave] = 1;
    enter_with_escort(level.boss);
  }
  // Looked up after the branch above, so an interlude keyed to BossFights is found in the same
  // call. Its boss needs a row in `entrances`, because the result is dereferenced directly; its
  // own music replaces that of the row.
  const auto interlude = std::ranges::find(level.interludes, waves.wave, &Interlude::wave);
  if (interlude == level.interludes.end()) return;
  waves.wave = interlude->wave_after;
  enter(*entrance_of(interlude->boss), interlude->music);
}

void start_boss_talk(const WaveController&) {
  constexpr OnLevels long_talk_before{3.07_lv};
  const int line = long_talk_before() ? 21 : 11;
  talk_start(global::level.chapter(), global::level.level(), line);
}

// --- The glass before a nightmare

namespace {

const NamedKind nightmare("Nightmare");
// The countdown goes on past 0, where the glass breaks, down to -4 and stays there. hold_nightmare
// starts a new one from this value alone.
constexpr int at_rest = -4;

struct Shard {
  double x, y;
};
// Offsets from the corner of the view. The index of a shard is also its image_index, so the order
// must follow the frames of the sprite.
constexpr Shard shards[] = {{205, 0},  {421, 0}, {460, 0}, {423, 22}, {411, 13}, {429, 11}, {440, 244}, {420, 307},
                            {30, 327}, {0, 315}, {0, 272}, {0, 132},  {0, 171},  {77, 220}, {110, 201}, {114, 190},
                            {76, 51},  {0, 5},   {69, 10}, {95, 36},  {175, 0},  {65, 0}};

void burst_around(const Instance& boss) {
  for (int angle = 0; angle < 360; angle += 2)
    NamedKind("DarkParticle")
        .create(boss.x + along_x(15, angle), boss.y + along_y(15, angle), -820)
        .set_motion(angle, 30);
}

void scatter_glass() {
  const View& view = world().view;
  for (size_t i = 0; i < std::size(shards); ++i) {
    Instance& shard = world().create(kind::FacelessShard, view.x + shards[i].x, view.y + shards[i].y, -840);
    shard.image_index = static_cast<double>(i);
    // Drawn in a statement of its own: C++ does not fix the order in which arguments are
    // evaluated, and this way speed comes before direction.
    const double speed = random_range(0, 15);
    shard.set_motion(random_range(0, 360), speed);
  }
}

}  // namespace

void hold_nightmare(WaveController& waves) {
  if (waves.wave != WaveController::BossIsDue || !nightmares.hold(situation())) return;
  Instance* boss = nightmare.first();
  const Camera* camera = ::camera();
  if (!boss || !camera) return;
  if (waves.nightmare_timer == at_rest) waves.nightmare_timer = 330;
  // Written again on each call while the boss is due, so he follows the camera and his move_timer
  // cannot run out in between.
  boss->x = camera->x;
  set_field(*boss, "z", camera->y);
  set_field(*boss, "move_timer", int64_t(150));
}

void break_glass(WaveController& waves) {
  if (waves.nightmare_timer > at_rest) --waves.nightmare_timer;
  // The timer passes 0 in a single call, so the glass breaks once per countdown.
  const Instance* boss = waves.nightmare_timer == 0 && nightmares.hold(situation()) ? nightmare.first() : nullptr;
  if (!boss) return;
  sound_play(sndGlassBreakBig);
  if (Camera* camera = ::camera()) camera->shake = 15;
  burst_around(*boss);
  scatter_glass();
  music_play(global::mscBeDone);
  level_main()->snow_screen = false;
  waves.wave = WaveController::BossFights;
}

// --- Where the sky clears before the second half

void clear_weather(WaveController& waves) {
  static const FirstMatch<const Kind*> titles{
      {{.levels = {15.15_lv}, .waves = {19}}, &kind::CastleTitle},
      {{.waves = {16}, .bosses = {"Wither"}}, &kind::CastleTitle},
      {{.waves = {16}, .bosses = {"Giant"}}, &kind::TombTitle},
      {{.waves = {16}, .bosses = {"MageChest"}}, &kind::TempleTitle},
  };
  const Kind* const* title = waves.title_created ? nullptr : titles.find(situation());
  if (!title) return;
  // Put back to 2 on each call until the title exists, which keeps the next wave waiting while
  // enemies still have health or clouds remain.
  waves.alarm[WaveController::NextWave] = 2;
  if (waves.health_left > 0) return;
  FieldLight* light = field_light();
  if (light) light->dispersing = true;
  // At cloud_x 301 the title still waits, at 300 it comes; without a FieldLight it comes at once.
  constexpr double half_clear = 300;
  if (light && light->cloud_x > half_clear) return;
  world().create(**title, 620, 300, -810);
  waves.title_created = true;
}
