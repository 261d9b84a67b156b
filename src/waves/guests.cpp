#include "assets.h"
#include "audio/music.h"
#include "combat/factories.h"
#include "core/field_names.h"
#include "core/progress.h"
#include "core/saves.h"
#include "hooks.h"
#include "level/camera.h"
#include "level/screen_colours.h"
#include "level/talk.h"
#include "phases.h"
#include "runtime/random.h"
#include "summon.h"

// Monsters, bosses and banners that a level keeps for set moments.

namespace {

using namespace monster_flag;

struct Group {
  MonsterId type;
  std::vector<int> rows;  // 0: any
  int each = 1;
};
using Groups = std::vector<Group>;
const std::vector<int> everywhere = {1, 2, 3, 4, 5};

const EveryMatch<Groups> groups{
    {{.levels = {1.10_lv}, .waves = {19}}, {{MAGE, {3}}}},
    {{.levels = {1.10_lv}, .waves = {27}}, {{MAGE, {1, 5}}}},
    {{.levels = {1.10_lv}, .waves = {36}}, {{MAGE, {2, 3, 4}}}},
    {{.levels = {1.11_lv}, .waves = {16, 30}}, {{MAGE, {2, 4}}}},
    {{.levels = {1.11_lv}, .waves = {24}}, {{MAGE, {1, 3, 5}}}},
    {{.levels = {1.11_lv}, .waves = {32}}, {{MAGE, {1, 5, 2, 3, 4}}}},
    {{.levels = {1.11_lv}, .waves = {EnemyCtrl::BossIsDue}}, {{MAGE, {2, 4}}}},
    {{.levels = {1.15_lv}, .waves = {EnemyCtrl::BossIsDue}}, {{NECR, everywhere}}},
    {{.levels = {14.17_lv}, .waves = {EnemyCtrl::BossIsDue}}, {{KING, {2}}, {KING, {3}, 3}, {KING, {4}}}},
    {{.levels = {2.10_lv}, .waves = {20, 33}}, {{MAGE, {1, 6}}}},
    {{.levels = {2.16_lv}, .waves = {30}}, {{MISS, {0}}}},
    {{.levels = {5.07_lv}, .waves = {33}}, {{SHIP, {2, 3, 4}, 3}}},
    {{.levels = {5.08_lv}, .waves = {36}}, {{MAGE, {2, 3, 4}}}},
    {{.levels = {5.14_lv}, .waves = {33}}, {{MAGE, {2, 3, 4}}}},
    {{.levels = {5.19_lv}, .waves = {1}}, {{MAGE, {1, 5}, 6}}},
    {{.levels = {6.14_lv}, .waves = {12, 24, 36}}, {{MAGE, everywhere}}},
    {{.levels = {6.23_lv}, .waves = {35}}, {{WMAG, {1, 3, 5}}}},
    {{.levels = {15.01_lv}, .waves = {EnemyCtrl::BossFights}}, {{MAGE, {1, 2, 3, 4, 5, 6}}, {REVK, {1, 6}, 2}}},
    {{.levels = {15.02_lv}, .waves = {52}}, {{WMAG, {1, 3, 5}}}},
    {{.levels = {15.13_lv}, .waves = {10}}, {{MAGE, {1, 2, 3, 4, 5, 6}}}},
    {{.levels = {15.13_lv}, .waves = {20}}, {{MAGE, {1, 2, 3, 4, 5, 6}, 2}}},
    {{.levels = {15.13_lv}, .waves = {30}}, {{MAGE, {1, 2, 3, 4, 5, 6}, 3}}},
    {{.levels = {15.14_lv}, .waves = {10, 20}}, {{MAGE, {2, 3, 4, 5}}}},
    {{.levels = {15.14_lv}, .waves = {30}}, {{MAGE, {2, 5}, 2}, {MAGE, {3, 4}}}},
    {{.levels = {15.60_lv}, .waves = {2, 5}}, {{RandomZ, {3}}}},
};
const EveryMatch<Groups> late_groups{
    {{.levels = {0.03_lv}, .waves = {1}},
     {{SPID, {1}}, {DISP, {2}}, {LEAD, {3}}, {REVE, {4}}, {FLYH, {5}}, {REFL, {2}}}},
    {{.levels = {2.14_lv}, .waves = {14}}, {{HOSM, {2}}}},
    {{.levels = {2.14_lv}, .waves = {20, 28}}, {{MAGE, {1, 6}}}},
    {{.levels = {3.13_lv}, .waves = {3}}, {{DPRO, {3}}}},
    {{.levels = {15.46_lv}, .waves = {18, 27, 36}}, {{MAGE, everywhere}}},
};

void bring(const EveryMatch<Groups>& table) {
  table.each(situation(), [](const Groups& groups) {
    for (const Group& group : groups)
      for (const int row : group.rows) summon_zombie(group.type, row, group.each);
  });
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

const LevelSet nights[] = {
    {.levels = {5.10_lv, 7.13_lv, 18.02_lv, 18.03_lv}, .waves = {15}},
    {.levels = {5.07_lv}, .waves = {12}},
    {.levels = {5.08_lv}, .waves = {11}},
    {.levels = {5.09_lv}, .waves = {13}},
    {.levels = {18.01_lv}, .waves = {10}},
    {.levels = {5.11_lv}, .waves = {16}},
};
const LevelSet copied_racks[] = {
    {.levels = {4.12_lv, 4.14_lv, {18.01_lv, 18.03_lv}}, .waves = {6, 13, 18, 25, 32}},
    {.levels = {4.13_lv}, .waves = {6, 10, 15, 27, 30}},
    {.levels = {1.14_lv}, .waves = {13, 18, 25, 32, 36}},
    {.levels = {4.15_lv}, .waves = {6, 8, 10, 13, 26}},
    {.levels = {4.02_lv}, .waves = {4, 12, 16}},
    {.levels = {4.03_lv}, .waves = {7, 12, 16}},
    {.levels = {4.04_lv, 4.07_lv}, .waves = {8, 16, 24}},
    {.levels = {4.05_lv}, .waves = {8, 16, 24, 32}},
    {.levels = {4.08_lv}, .waves = {8, 11, 15}},
    {.levels = {4.09_lv}, .waves = {8, 16, 24, 26}},
    {.levels = {4.10_lv}, .waves = {7, 10, 16, 28, 31}},
    {.levels = {4.11_lv}, .waves = {7, 9, 13, 19, 23}},
};
const LevelSet raids[] = {
    {.levels = {7.13_lv}, .waves = {11, 14, 20, 24}},
    {.levels = {{7.14_lv, 7.15_lv}}, .waves = {11, 22, 30}},
};

template <size_t count>
bool now_is_one_of(const LevelSet (&moments)[count]) {
  const Situation now = situation();
  return std::ranges::any_of(moments, [&](const LevelSet& moment) { return moment.hold(now); });
}

void show_banners(EnemyCtrl& waves) {
  if (now_is_one_of(nights) && !waves.title_created) {
    world().create(kind::LevelTitle4, 620, 300, -810);
    waves.title_created = true;
  }
  const Camera* camera = ::camera();
  if (!camera) return;
  if (now_is_one_of(copied_racks)) NamedKind("CopyingGuys").create(camera->x, camera->y, -810);
  if (now_is_one_of(raids)) {
    for (const int row : everywhere) summon_zombie(MonsterId::Raiding, row, 1);
    NamedKind("RaidingParty").create(camera->x, camera->y, -810);
  }
}

// --- Bosses

const std::vector<LevelRange> chest_levels{6.11_lv, 6.15_lv, 6.18_lv, 6.25_lv, 15.27_lv};

void bring_marked_monster(const EnemyCtrl& waves) {
  if (waves.wave != EnemyCtrl::BossIsDue || !marked_monster.hold(situation())) return;
  if (Enemy* monster = summon_zombie(REGU, 3, 1)) monster->special = true;
}

bool create_boss(const NamedKind& kind, double x, double y) {  // unless he is there
  if (kind.exists()) return false;
  kind.create(x, y);
  return true;
}

void bring_bosses(EnemyCtrl& waves) {
  static const LevelSet wither{.levels = {3.11_lv, 3.15_lv}, .waves = {EnemyCtrl::BossIsDue}},
      early_wither{.levels = {14.19_lv}, .waves = {36}}, giant{.levels = {4.11_lv, 4.15_lv, 14.20_lv, 15.38_lv}},
      chest{.levels = chest_levels}, mallet{.levels = {3.18_lv}, .waves = {16}};
  const Situation now = situation();
  LevelMain& level = *level_main();
  if (wither.hold(now) || early_wither.hold(now)) create_boss("Wither", 1100, 392);
  if (giant.hold(now) && waves.wave == 15) level.fly_timer = 1;
  if (giant.hold(now) && waves.wave == EnemyCtrl::BossIsDue) {
    level.fly_timer = 0;
    constexpr int entrance = 4;
    if (create_boss("Giant", 1404, 355)) hook::giant_action_play(entrance);
  }
  if (chest.hold(now) && waves.wave == EnemyCtrl::BossIsDue)
    if (Enemy* falling = enemy_create(920, 392, EXMG)) falling->position_init(392, 800);
  static const NamedKind miracle_mallet("MiracleMallet");
  if (mallet.hold(now) && miracle_mallet.exists()) {
    constexpr int strikes = 3;
    miracle_mallet.set("action_type", int64_t(strikes));
    music_play(global::mscOnslaughtofBeasts);
  }
}

// --- The end of the dream

void wake_up(EnemyCtrl& waves) {
  waves.wave = EnemyCtrl::DreamTalks;
  veil_white(ColorScreen::until_stopped, 0, 1.0 / 15);
  LevelMain& level = *level_main();
  level.blood_rain_timer = 0;
  level.rain_timer = 1;
}

void run_dream(EnemyCtrl& waves) {
  if (!nightmares.hold(situation())) return;
  const Camera* camera = ::camera();
  switch (waves.wave) {
    case 1:
      if (camera) NamedKind("Nightmare").create(camera->x, camera->y);
      break;
    case EnemyCtrl::BossIsDue:
      if (!sound_is_playing(sndSnowScreen)) waves.snowscreen_sound = sound_play(sndSnowScreen, {.loop = true});
      break;
    case EnemyCtrl::BossFights:
      sound_stop(waves.snowscreen_sound);
      break;
    case EnemyCtrl::DreamEnds:
      wake_up(waves);
      break;
    case EnemyCtrl::DreamTalks:
      waves.wave = EnemyCtrl::DreamIsOver;
      character_start(2, 11, after_victory);
      level_main()->nightmare = false;
      break;
  }
}

}  // namespace

// A monster that nobody has killed in time turns out to be somebody else.
void surprise(EnemyCtrl& waves) {
  if (!marked_monster.hold(situation())) return;
  Enemy* marked = nullptr;
  NamedKind("Zombie").each([&](Instance& zombie) {
    if (!marked && static_cast<Enemy&>(zombie).special) marked = &static_cast<Enemy&>(zombie);
  });
  if (!marked) return;
  music_play(global::mscFrankenstein);
  save_number(global::FrankensteinFound, 1);
  waves.wave = EnemyCtrl::BossFights;
  waves.Bolt = true;
  waves.Boltx = marked->x, waves.Bolty = marked->y;
  marked->remove();
  level_main()->lightning = 1;
  set_field(NamedKind("Frankenstein").create(waves.Boltx, waves.Bolty - 80), "row", int64_t(3));
  sound_play(choose({sndExplosion1, sndExplosion2, sndExplosion3, sndExplosion4}));
  sound_play(sndBolt);
}

void bring_guests(EnemyCtrl& waves) {
  bring_bosses(waves);
  run_dream(waves);
  bring_marked_monster(waves);
  bring(groups);
  if (waves.start == EnemyCtrl::FlagWave)
    if (const MonsterId* type = second_bearers.find(situation())) summon_zombie(*type, 0, 1);
  show_banners(waves);
}

void bring_late_guests(EnemyCtrl& waves) {
  bring(late_groups);
  static const LevelSet strollers{.levels = {15.58_lv}, .from_wave = 11},
      only_line_up{.levels = {0.03_lv}, .waves = {1}},
      falling_chest{.levels = chest_levels, .waves = {EnemyCtrl::BossIsBeaten}};
  const Situation now = situation();
  if (strollers.hold(now) && waves.wave % 2 == 0) summon_zombie(MUTA, choose({2, 3, 4}), 1);
  if (falling_chest.hold(now)) level_main()->fly_timer = 1;
  if (only_line_up.hold(now)) waves.wave = EnemyCtrl::BossIsBeaten;
}
