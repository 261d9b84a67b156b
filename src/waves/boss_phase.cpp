#include "assets.h"
#include "audio/music.h"
#include "combat/enemy.h"
#include "core/countdown.h"
#include "core/field_names.h"
#include "core/progress.h"
#include "hooks.h"
#include "level/camera.h"
#include "level/lighting.h"
#include "level/talk.h"
#include "phases.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "summon.h"

// What happens once the waves are over and a boss is due, and where a level holds its breath in between.

namespace {

using namespace monster_flag;

const NamedKind character("Character");
bool somebody_talks() {
  const Instance* presenter = character.first();
  return presenter && get_field(*presenter, "talking").number() != 0;
}

// --- How bosses come

constexpr Stream as_it_was = 0;
constexpr int saucer = -1;
constexpr MonsterId nobody{};

struct Entrance {
  MonsterId escort;  // a monster in the middle row; none: `nobody`
  Stream music;
  KindName boss{};
  double x = 0, y = 392;  // `saucer`: he comes down over the field
};
const FirstMatch<Entrance> entrances{
    {{.levels = {3.03_lv}}, {REVE, global::mscRodezuzureze, "Rodezuzureze", 900}},
    {{.levels = {3.05_lv, 14.10_lv}}, {REVE, global::mscVezidevad, "Vezidevad", 1000}},
    {{.levels = {3.07_lv}}, {REVE, global::mscDozudor, "Dozudor", 1000}},
    {{.levels = {3.09_lv}}, {nobody, global::mscZuraz, "Zuraz", 800, -100}},
    {{.levels = {3.12_lv}}, {ANGR, global::mscRodezuzureze, "Rodezuzureze", 900}},
    {{.levels = {3.13_lv, 15.12_lv}}, {ANGR, global::mscVezidevad, "Vezidevad", 1000}},
    {{.levels = {3.14_lv}}, {nobody, global::mscZuraz, "Zuraz", 800, -100}},
    {{.levels = {14.19_lv, 15.13_lv, 15.15_lv}}, {ANGR, as_it_was}},  // their boss has come before
    {{.levels = {0.15_lv}}, {ANGR, global::mscAlien, "GiantUFO", saucer}},
    {{.levels = {5.11_lv, 5.15_lv, 5.18_lv}}, {nobody, global::mscAlien, "GiantUFO", saucer}},
};

void enter(const Entrance& entrance) {
  if (entrance.music) music_play(entrance.music);
  if (entrance.x == saucer)
    hook::summon_GiantUFO(random_whole(1, 3), 3, 5);
  else if (entrance.boss)
    NamedKind(entrance.boss).create(entrance.x, entrance.y);
}

void enter_with_escort(const Entrance& entrance) {
  if (Enemy* escort = entrance.escort != nobody ? summon_zombie(entrance.escort, 3, 1) : nullptr)
    set_field(*escort, "summoner", int64_t(1));
  if (global::level == 3.14_lv)
    for (const int row : {3, 2, 4}) summon_zombie(ANGR, row, 1);
  enter(entrance);
}

// Bosses that come between two waves: the counter goes on from another number.
struct Interlude {
  int wave_after;
  Entrance entrance;
};
const FirstMatch<Interlude> interludes{
    {{.levels = {3.15_lv}, .waves = {2}}, {31, {nobody, global::mscRovezezidadeZoveduz1, "Rodezuzureze", 900}}},
    {{.levels = {3.15_lv}, .waves = {32}}, {21, {nobody, global::mscRovezezidadeZoveduz1, "Vezidevad", 1000}}},
    {{.levels = {3.15_lv}, .waves = {33}}, {22, {nobody, global::mscRovezezidadeZoveduz1, "Dozudor", 1000}}},
    {{.levels = {3.15_lv}, .waves = {34}}, {23, {nobody, global::mscRovezezidadeZoveduz2, "Zuraz", 800, -100}}},
    {{.levels = {14.19_lv, 15.15_lv}, .waves = {20}}, {21, {nobody, as_it_was, "Zuraz", 800, -100}}},
    {{.levels = {15.13_lv}, .waves = {16}}, {17, {nobody, as_it_was, "Zuraz", 800, -100}}},
};

// --- Who talks first

const LevelSet with_boss{.levels = {0.15_lv, 3.03_lv, 3.05_lv, 3.07_lv, 3.09_lv, {3.12_lv, 3.15_lv}, 5.11_lv, 5.15_lv,
                                    5.18_lv, 6.23_lv, 14.10_lv, 14.13_lv, 14.19_lv, 15.01_lv, {15.12_lv, 15.13_lv},
                                    {15.15_lv, 15.16_lv}}};
const LevelSet talk_at_first{.levels = {3.03_lv, 3.05_lv, 3.07_lv, 3.09_lv}},
    always_talk{.levels = {6.23_lv, 15.01_lv, 15.16_lv}}, ends_otherwise{.levels = {3.15_lv, 14.13_lv}};

bool begins_with_talk(const Situation& now) {
  return always_talk.hold(now) || (talk_at_first.hold(now) && get_next_level(3) <= now.level.level());
}

// The ship's guest waits until the castle has been conquered.
bool boss_stays_away(const Situation& now) {
  return now.minigame == minigame::guarded_cells || ends_otherwise.hold(now) ||
         (now.level == 5.11_lv && get_next_level(3) <= now.level.level());
}

}  // namespace

void run_boss_phase(EnemyCtrl& waves) {
  const Situation now = situation();
  if (!with_boss.hold(now) && now.minigame != minigame::guarded_cells) return;
  if (waves.wave == EnemyCtrl::BossIsDue) {
    if (begins_with_talk(now)) {
      if (somebody_talks())
        global::TimeStopping = 1;
      else if (!waves.alarm[EnemyCtrl::BossTalk].running())
        waves.alarm[EnemyCtrl::BossTalk] = 30;
    } else if (!boss_stays_away(now)) {
      waves.wave = EnemyCtrl::BossFights;
      waves.alarm[EnemyCtrl::NextWave] = 1;
      if (const Entrance* entrance = entrances.find(now)) enter_with_escort(*entrance);
    }
  }
  if (const Interlude* interlude = interludes.find(now)) {
    waves.wave = interlude->wave_after;
    enter(interlude->entrance);
  }
  if (waves.wave != EnemyCtrl::BossIsDue) global::TimeStopping = 0;
}

void start_boss_talk(const EnemyCtrl&) {
  const int line = global::level == 3.07_lv ? 21 : 11;
  character_start(global::level.chapter(), global::level.level(), line);
}

// --- The glass before a nightmare

namespace {

const NamedKind nightmare("Nightmare");
constexpr int at_rest = -4;

struct Shard {
  double x, y;
};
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
    const double speed = random_range(0, 15);
    shard.set_motion(random_range(0, 360), speed);
  }
}

}  // namespace

void hold_nightmare(EnemyCtrl& waves) {
  if (waves.wave != EnemyCtrl::BossIsDue || !nightmares.hold(situation())) return;
  Instance* boss = nightmare.first();
  const Camera* camera = ::camera();
  if (!boss || !camera) return;
  if (waves.nightmare_timer == at_rest) waves.nightmare_timer = 330;
  boss->x = camera->x;
  set_field(*boss, "z", camera->y);
  set_field(*boss, "move_timer", int64_t(150));
}

void break_glass(EnemyCtrl& waves) {
  if (waves.nightmare_timer > at_rest) --waves.nightmare_timer;
  const Instance* boss = waves.nightmare_timer == 0 && nightmares.hold(situation()) ? nightmare.first() : nullptr;
  if (!boss) return;
  sound_play(sndGlassBreakBig);
  if (Camera* camera = ::camera()) camera->shake = 15;
  burst_around(*boss);
  scatter_glass();
  music_play(global::mscBeDone);
  level_main()->snow_screen = false;
  waves.wave = EnemyCtrl::BossFights;
}

// --- Where the sky clears before the second half

void clear_weather(EnemyCtrl& waves) {
  static const FirstMatch<const Kind*> titles{
      {{.levels = {3.11_lv, 3.15_lv, 14.19_lv}, .waves = {16}}, &kind::LevelTitle},
      {{.levels = {15.15_lv}, .waves = {19}}, &kind::LevelTitle},
      {{.levels = {4.11_lv, 4.15_lv, 14.20_lv, 15.38_lv}, .waves = {16}}, &kind::LevelTitle3},
      {{.levels = {6.11_lv, 6.15_lv, 6.18_lv, 6.25_lv, 15.27_lv}, .waves = {16}}, &kind::LevelTitle2},
  };
  const Kind* const* title = waves.title_created ? nullptr : titles.find(situation());
  if (!title) return;
  waves.alarm[EnemyCtrl::NextWave] = 2;
  if (waves.remainLife > 0) return;
  FieldLight* light = field_light();
  if (light) light->dispersing = true;
  constexpr double half_clear = 300;
  if (light && light->cloud_x > half_clear) return;
  world().create(**title, 620, 300, -810);
  waves.title_created = true;
}
