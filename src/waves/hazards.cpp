#include "assets.h"
#include "cell_guests.h"
#include "combat/factories.h"
#include "core/progress.h"
#include "level/camera.h"
#include "phases.h"
#include "placement.h"
#include "runtime/random.h"
#include "summon.h"

// What comes to the field with the waves besides monsters from the right: graves, racks, saucers, darkness.

namespace {

using namespace monster_flag;

struct Span {
  int from, to;
  int draw() const { return static_cast<int>(random_whole(from, to)); }
};

// --- Onto cells

struct Guests {
  enum Who { Saucers, SlimeSaucers, Ghosts, GloomGhosts } who;
  int count = 1;
  Span columns{0, 0}, rows{0, 0};  // where they don't keep to their usual ones
};

void bring(const Guests& guests) {
  constexpr Span usual_columns[] = {{2, 8}, {6, 9}, {6, 9}, {3, 9}};
  const Span all_rows{1, level_main()->row_count},
      usual_rows = guests.who == Guests::SlimeSaucers ? Span{2, 4} : all_rows;
  for (int i = 0; i < guests.count; ++i) {
    const CellGuest guest{.colour = Span{1, 3}.draw(),
                          .row = (guests.rows.to ? guests.rows : usual_rows).draw(),
                          .column = (guests.columns.to ? guests.columns : usual_columns[guests.who]).draw(),
                          .kind = guests.who == Guests::Saucers ? 0 : 1};
    if (guests.who == Guests::Ghosts)
      summon_ghost(guest);
    else if (guests.who == Guests::GloomGhosts)
      summon_gloomGhost(guest);
    else
      summon_ufo(guest);
  }
}

const std::vector<LevelRange> saucer_levels = {0.15_lv, 5.06_lv, 6.24_lv}, fleet_levels = {5.11_lv, 5.15_lv, 15.16_lv};
constexpr auto Saucers = Guests::Saucers, SlimeSaucers = Guests::SlimeSaucers, Ghosts = Guests::Ghosts,
               GloomGhosts = Guests::GloomGhosts;

// Whatever holds for a wave adds up.
const EveryMatch<Guests> schedules{
    {{.levels = saucer_levels, .from_wave = 3, .to_wave = 39}, {Saucers}},
    {{.levels = saucer_levels, .from_wave = 7, .to_wave = 39}, {Saucers}},
    {{.levels = saucer_levels, .from_wave = 12, .to_wave = 39}, {Saucers}},
    {{.levels = saucer_levels, .waves = {15}}, {Saucers, 8}},
    {{.levels = saucer_levels, .from_wave = 19, .to_wave = 39}, {Saucers}},
    {{.levels = saucer_levels, .from_wave = 25, .to_wave = 39}, {Saucers}},
    {{.levels = saucer_levels, .waves = {25}}, {Saucers, 5}},
    {{.levels = saucer_levels, .waves = {30}}, {Saucers, 14}},

    {{.levels = fleet_levels, .from_wave = 4, .to_wave = 39, .but_not = {{.waves = {5, 15}}}}, {Saucers}},
    {{.levels = fleet_levels, .from_wave = 11, .to_wave = 39, .but_not = {{.waves = {15}}}}, {Saucers}},
    {{.levels = fleet_levels, .from_wave = 6, .to_wave = 39}, {Saucers}},
    {{.levels = fleet_levels, .from_wave = 21, .to_wave = 39}, {Saucers, 2}},
    {{.levels = fleet_levels, .waves = {5}}, {SlimeSaucers, 1, {8, 9}}},
    {{.levels = fleet_levels, .waves = {15}}, {SlimeSaucers, 3, {7, 9}}},
    {{.levels = fleet_levels, .waves = {21, 23, 25, 27, 29, 31, 33, 35, 37, 39, 41, 43, 45}}, {SlimeSaucers}},
    {{.levels = fleet_levels, .waves = {28}}, {SlimeSaucers, 1, {9, 9}, {1, 1}}},
    {{.levels = fleet_levels, .waves = {28}}, {SlimeSaucers, 1, {9, 9}, {2, 2}}},
    {{.levels = fleet_levels, .waves = {28}}, {SlimeSaucers, 1, {9, 9}, {3, 3}}},
    {{.levels = fleet_levels, .waves = {28}}, {SlimeSaucers, 1, {9, 9}, {4, 4}}},
    {{.levels = fleet_levels, .waves = {28}}, {SlimeSaucers, 1, {9, 9}, {5, 5}}},
    {{.levels = fleet_levels, .waves = {30}}, {Saucers, 9}},

    {{.levels = {5.05_lv}, .waves = {5}}, {SlimeSaucers}},
    {{.levels = {5.05_lv}, .waves = {15}}, {SlimeSaucers, 3}},
    {{.levels = {5.05_lv}, .from_wave = 21, .to_wave = 29}, {SlimeSaucers}},
    {{.levels = {5.05_lv}, .waves = {29}}, {SlimeSaucers, 1, {3, 3}}},
    {{.levels = {5.05_lv}, .waves = {30}}, {SlimeSaucers, 4}},

    {{.levels = {1.06_lv}, .from_wave = 3, .to_wave = 19}, {Ghosts}},
    {{.levels = {1.06_lv}, .from_wave = 3, .to_wave = 19}, {GloomGhosts}},
    {{.levels = {1.06_lv}, .from_wave = 7, .to_wave = 19}, {Ghosts}},
    {{.levels = {1.06_lv}, .to_wave = 4}, {Ghosts}},
    {{.levels = {1.06_lv}, .from_wave = 6, .to_wave = 9}, {Ghosts, 4}},
    {{.levels = {1.06_lv}, .from_wave = 6, .to_wave = 9}, {GloomGhosts, 2}},
    {{.levels = {1.06_lv}, .from_wave = 10, .to_wave = 19}, {GloomGhosts, 4}},
    {{.levels = {1.06_lv}, .from_wave = 10, .to_wave = 14}, {GloomGhosts, 6}},
    {{.levels = {1.06_lv}, .waves = {10}}, {Ghosts, 10, {4, 9}}},
    {{.levels = {1.06_lv}, .waves = {10}}, {GloomGhosts, 6}},
    {{.levels = {1.06_lv}, .waves = {15}}, {Ghosts, 6}},
    {{.levels = {1.06_lv}, .from_wave = 16, .to_wave = 19}, {Ghosts, 7}},
    {{.levels = {1.06_lv}, .from_wave = 14, .to_wave = 19}, {GloomGhosts, 6, {6, 9}}},
    {{.levels = {1.06_lv}, .waves = {17}}, {Ghosts, 7}},
    {{.levels = {1.06_lv}, .waves = {20}}, {Ghosts, 20, {4, 9}}},
    {{.levels = {1.06_lv}, .waves = {20}}, {GloomGhosts, 50}},
};

// --- With a huge wave

constexpr double right_edge = 9;  // the mean column of all that grows from the ground

void rain_fire(EnemyCtrl&) {
  for (int i = 0; i < 10; ++i) {
    const double x = random_range(580, 1000), z = random_range(150, 600);
    Instance* charge = NamedKind("FireCharge2").create(x, z, -820);
    if (!charge) return;
    set_field(*charge, "height", 500.0);
    constexpr int nobodys = 2;
    set_field(*charge, "party", int64_t(nobodys));
  }
}
void wake_statues(EnemyCtrl&) {
  NamedKind("Gargoyle_Statue").each([](Instance& statue) { statue.alarm[0] = 60; });
}
void raise_water(int count) {
  for (int i = 0; i < count; ++i)
    world().create(kind::WaterColumn2, random_range(240, 1000), random_range(150, 600), -711);
}
void raise_three_columns(EnemyCtrl&) {
  raise_water(3);
}

void drop_monster(int type, double x, double ground, double height) {
  if (Enemy* monster = enemy_create(x, ground, type)) monster->position_init(ground, height);
}
void show_in_middle(const char* banner) {
  if (const Camera* camera = ::camera()) NamedKind(banner).create(camera->x, camera->y, -810);
}
void return_the_dead(EnemyCtrl&) {
  constexpr double x = 1040;
  drop_monster(GHOS, x, 392, 800);
  drop_monster(WGHO, x, 312, 880);
  drop_monster(GHAR, x, 232, 880);
  drop_monster(GHOS, x, 472, 880);
  drop_monster(GLEA, x, 552, 880);
  show_in_middle("DeadReturn");
}
void drop_surprises(EnemyCtrl&) {
  for (const double ground : {392, 312, 232, 472, 152})
    drop_monster(choose<int>({SKEL, ARCH, NETH, WARR, NECE}), random_range(580, 940), ground,
                 ground == 392 ? 800 : 880);
}
void raise_graves(EnemyCtrl&) {
  summon_coffin(right_edge, 1, 3);
}
void raise_statues(EnemyCtrl&) {
  summon_gargoyle_statue(right_edge, 1, 3);
}
void light_fire(EnemyCtrl&) {
  summon_fireroom({.colour = Span{1, 3}.draw(), .row = Span{2, 4}.draw(), .column = Span{1, 9}.draw(), .kind = 1});
}
void darken(const Kind& veil) {
  const View& view = world().view;
  world().create(veil, view.x - 100, view.y, -770);
}
void darken_field(EnemyCtrl&) {
  darken(kind::Blindness);
}
void darken_view(EnemyCtrl&) {
  darken(kind::Blindness2);
}
void bring_saucers(EnemyCtrl&) {
  bring({Saucers, 3});
}
void bring_some_saucers(EnemyCtrl&) {
  bring({Saucers, Span{3, 5}.draw()});
}
void bring_slimes(EnemyCtrl&) {
  bring({SlimeSaucers, 3});
}
void bring_some_slimes(EnemyCtrl&) {
  bring({SlimeSaucers, Span{2, 3}.draw(), {6, 9}, {1, level_main()->row_count}});
}
void send_satellite(EnemyCtrl&) {
  summon_zombie(SATE, 1, 1);
}
void send_satellites(EnemyCtrl&) {
  summon_zombie(SATE, 1, 5);
}
void open_spawners(EnemyCtrl& waves) {
  waves.spawner_release_timer = 60;
}
void raise_spawners_and_racks(EnemyCtrl& waves, int spawners, int racks) {
  summon_spawner(right_edge, 1, spawners);
  open_spawners(waves);
  if (racks) summon_weapon_rack(right_edge, 1, racks);
}
void raise_two_and_two(EnemyCtrl& waves) {
  raise_spawners_and_racks(waves, 2, 2);
}
void raise_two_and_one(EnemyCtrl& waves) {
  raise_spawners_and_racks(waves, 2, 1);
}
void raise_three_and_four(EnemyCtrl& waves) {
  raise_spawners_and_racks(waves, 3, 4);
}
void raise_three_spawners(EnemyCtrl& waves) {
  raise_spawners_and_racks(waves, 3, 0);
}
void raise_racks(EnemyCtrl&) {  // one by one: so the second is as likely as the first
  summon_weapon_rack(right_edge, 1, 1);
  summon_weapon_rack(right_edge, 1, 1);
}
void open_portals(EnemyCtrl&) {
  for (double y = 80; y <= 480; y += 80) NamedKind("NightmarePortal").create(920, y);
}
void board(EnemyCtrl&) {
  constexpr int pirate = 278;
  for (int row = 1; row <= 5; ++row) summon_zombie(pirate, row, 1);
  show_in_middle("FlyBarrel");
}

const LevelSet nowhere{.to_wave = -1};
const std::vector<LevelRange> slime_ships = {
    5.08_lv, 5.11_lv, 5.15_lv, 5.17_lv, {6.04_lv, 6.07_lv}, 6.13_lv, 6.15_lv, 13.08_lv, 15.06_lv, 15.25_lv, 15.29_lv};
std::vector<LevelRange> and_also(std::vector<LevelRange> levels, LevelRange one) {
  levels.push_back(one);
  return levels;
}

struct Hazard {
  LevelSet levels;
  void (*comes)(EnemyCtrl& waves);
  double RandomLevel::*rolled = nullptr;  // the random level has it too when its dice say so
};
const Hazard with_huge_waves[] = {
    {{.levels = {{6.04_lv, 6.05_lv}, 6.07_lv, 6.13_lv, 6.15_lv, 13.08_lv, 15.06_lv, 15.25_lv, 15.28_lv, 16.07_lv}},
     rain_fire},
    {{.stages = {1}}, wake_statues},
    {{.levels = {{6.08_lv, 6.09_lv},
                 6.11_lv,
                 6.14_lv,
                 {6.16_lv, 6.18_lv},
                 13.09_lv,
                 15.21_lv,
                 15.27_lv,
                 15.34_lv,
                 15.37_lv,
                 16.08_lv}},
     raise_three_columns,
     &RandomLevel::R2},
    {{.levels = {6.23_lv, 6.25_lv}}, return_the_dead, &RandomLevel::R3},
    {{.stages = {10}}, drop_surprises},
    {{.except = {1.01_lv, 15.45_lv, 17.18_lv}, .stages = {1}, .but_not = {{.minigames = {4}}}}, raise_graves},
    {{.levels = {{15.45_lv, 15.46_lv}, 15.60_lv}}, raise_statues},
    {{.levels = {{6.16_lv, 6.18_lv}}}, light_fire},
    {{.except = {2.06_lv, 14.13_lv, 15.05_lv, 15.17_lv, 18.11_lv}, .stages = {2}}, darken_field},
    {nowhere, darken_field, &RandomLevel::BL},
    {nowhere, bring_some_saucers, &RandomLevel::UF},
    {nowhere, bring_some_slimes, &RandomLevel::UF2},
    {{.except = {3.06_lv, 15.04_lv}, .stages = {3}}, send_satellite},
    {nowhere, send_satellite, &RandomLevel::SAT},
    {{.levels = {5.14_lv}}, send_satellites},
    {nowhere, raise_graves, &RandomLevel::CF},
    {{.except = {2.16_lv, 4.01_lv, 4.06_lv, 15.10_lv, 15.38_lv}, .stages = {4}}, raise_two_and_two},
    {nowhere, raise_two_and_one, &RandomLevel::SPA},
    {{.stages = {4.5}}, raise_racks},
    {{.levels = {1.14_lv, 17.18_lv}}, raise_racks},
    {{.levels = {5.13_lv}}, raise_three_and_four},
    {{.levels = {17.18_lv}}, raise_three_spawners},
    {{.levels = {5.09_lv}}, open_spawners},
    {{.levels = {5.08_lv, 5.12_lv, 5.14_lv, 6.20_lv}}, darken_field},
    {{.levels = {5.16_lv, {6.01_lv, 6.03_lv}, 6.12_lv, 13.07_lv, 15.27_lv, {15.31_lv, 15.32_lv}, 16.06_lv}},
     darken_view,
     &RandomLevel::RO},
    {{.stages = {9}}, open_portals},
    {{.rooms = {roomPirateSea, roomPirateSeaNight}}, board, &RandomLevel::PS},
    {{.except = and_also(slime_ships, 5.05_lv), .stages = {5}}, bring_saucers},
    {{.levels = slime_ships, .stages = {5}}, bring_slimes},
};

// --- With ordinary waves

void raise_grave(EnemyCtrl&) {
  summon_coffin(right_edge, 1.5, 1);
}
void raise_two_graves(EnemyCtrl&) {
  summon_coffin(right_edge, 1.5, 2);
}
void raise_graveyard(EnemyCtrl&) {
  summon_coffin(right_edge, 1.5, 20);
}
void raise_large_graveyard(EnemyCtrl&) {
  summon_coffin(right_edge, 1.5, 25);
}
void raise_two_statues(EnemyCtrl&) {
  summon_gargoyle_statue(right_edge, 1.5, 2);
}
void raise_two_racks(EnemyCtrl& waves) {
  if (waves.wave > waves.waveInterval) summon_weapon_rack(right_edge, 1.5, 2);
}

constexpr int later = 15;
const Hazard with_waves[] = {
    {{.except = {{1.01_lv, 1.02_lv}, 15.45_lv, 17.18_lv}, .stages = {1}, .from_wave = later}, raise_grave},
    {{.except = {4.01_lv}, .stages = {4}}, raise_two_racks},
    {{.stages = {4.5}}, raise_two_racks},
    {nowhere, raise_grave, &RandomLevel::CF},
    {{.levels = {14.16_lv}, .stages = {1}, .from_wave = 5}, raise_two_graves},
    {{.levels = {{15.45_lv, 15.46_lv}}, .from_wave = later}, raise_two_statues},
    {nowhere, raise_two_statues, &RandomLevel::GAR},
    {{.levels = {1.14_lv}, .from_wave = later}, raise_racks},
    {nowhere, raise_racks, &RandomLevel::AP},
    {{.levels = {14.16_lv}, .waves = {12, 32}}, raise_graveyard},
    {{.levels = {14.16_lv}, .waves = {23}}, raise_large_graveyard},
};

template <size_t count>
void bring(const Hazard (&hazards)[count], EnemyCtrl& waves, int rolled_from_wave) {
  const Situation now = situation();
  const LevelMain& level = *level_main();
  for (const Hazard& hazard : hazards) {
    const bool rolled = hazard.rolled && level.*hazard.rolled != 0 && waves.wave >= rolled_from_wave;
    if (rolled || hazard.levels.hold(now)) hazard.comes(waves);
  }
}

// The slope gives way under the last wave, unless something heavy holds it.
void slide(const EnemyCtrl& waves) {
  static const LevelSet slope{
      .except = {7.06_lv, 15.36_lv}, .stages = {7}, .but_not = {{.rooms = {roomPirateSea, roomPirateSeaNight}}}};
  if (waves.wave != waves.totalWave || !slope.hold(situation()) || NamedKind("DoubleObsidian").exists()) return;
  constexpr double one_cell = 80;
  world().each<Weapon>(kind::Weapon, [](Weapon& machine) { machine.x += one_cell; });
}

}  // namespace

void bring_hazards(EnemyCtrl& waves) {
  slide(waves);
  if (waves.start == EnemyCtrl::FlagWave) bring(with_huge_waves, waves, 0);
  if (waves.start == EnemyCtrl::Wave && waves.wave <= waves.totalWave) bring(with_waves, waves, later);
  schedules.each(situation(), [](const Guests& guests) { bring(guests); });
  if (global::level == 6.18_lv) raise_water(2);
}
