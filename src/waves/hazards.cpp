/*
 * Decides which extras come with a wave and sets them off. Two tables pair a LevelSet with a
 * Coming, a stored function that does the work; one table serves huge waves, the other ordinary
 * ones. bring_hazards picks the table by waves.turn, and bring runs each row whose levels hold or
 * whose dice the random level has rolled. Rows do not exclude one another, so one wave may bring
 * several hazards. The slope, the scheduled guests and the lava of one level are handled outside
 * the tables.
 */
#include <functional>

#include "assets.h"
#include "cell_guests.h"
#include "combat/factories.h"
#include "combat/field.h"
#include "core/field_names.h"
#include "level/camera.h"
#include "level/field/water_column.h"
#include "nightmare_portal.h"
#include "phases.h"
#include "placement.h"
#include "runtime/random.h"
#include "summon.h"

// What comes to the field with the waves besides monsters from the right: coffins, racks, saucers, darkness.

namespace {

using enum MonsterId;
using Coming = std::function<void(WaveController&)>;

// --- What can come

constexpr double right_edge = 9;  // the mean column of all that grows from the ground

// Gives back a function for the tables: nothing grows until bring calls it. The arguments are
// copied into it, as they must outlast this call.
Coming grow(void (*obstacles)(double column, double spread, int count), int count, double spread = 1) {
  return [=](WaveController&) { obstacles(right_edge, spread, count); };
}
void open_spawners(WaveController& waves) { waves.spawner_release_timer = 60; }
// With 0 racks summon_weapon_rack is not called at all. The release timer starts anew each time,
// also for spawners already on the field.
Coming grow_spawners(int spawners, int racks) {
  return [=](WaveController& waves) {
    summon_spawner(right_edge, 1, spawners);
    open_spawners(waves);
    if (racks) summon_weapon_rack(right_edge, 1, racks);
  };
}
void grow_two_racks(WaveController&) {  // one after the other, so that fewer racks on the field hold them back
  summon_weapon_rack(right_edge, 1, 1);
  summon_weapon_rack(right_edge, 1, 1);
}

// The number is drawn inside the stored function, so it differs from wave to wave; drawn outside,
// it would be fixed once when the table is built.
Coming guests(CellGuests::Who who, int from, int to) {
  return [=](WaveController&) { bring_to_cells({who, random_whole(from, to)}); };
}
void bring_some_slimes(WaveController&) {
  bring_to_cells({CellGuests::SlimeSaucers, random_whole(2, 3), {6, 9}, {1, level_main()->row_count}});
}
Coming satellites(int count) {
  return [=](WaveController&) { summon_monster(ReverseSatellite, 1, count); };
}
// Holds a reference to the veil, not a copy, so pass only a Kind that lives as long as the tables.
Coming darkness(const Kind& veil) {
  return [&veil](WaveController&) { world().create(veil, world().view.x - 100, world().view.y, -770); };
}
Coming lava_columns(int count) {
  return [=](WaveController&) { raise_lava_columns(count); };
}

// Ten charges spread over x 580 to 1000 and z 150 to 600. They belong to nobody's party.
void rain_fire(WaveController&) {
  for (int i = 0; i < 10; ++i) {
    const double x = random_range(580, 1000), z = random_range(150, 600);
    Instance& charge = NamedKind("FallingFireCharge").create(x, z, -820);
    set_field(charge, "height", 500.0);
    set_field(charge, "party", int64_t(global::nobodys_party));
  }
}
// Sets off statues that already stand on the field; it brings no new ones.
void wake_statues(WaveController&) {
  NamedKind("GargoyleStatue").each([](Instance& statue) { statue.alarm[0] = 60; });
}

void drop_monster(MonsterId type, double x, double ground, double height) {
  ground = std::min(ground, row_ground(last_row()));  // below it nobody could reach him
  if (Enemy* monster = enemy_create(x, ground, type)) monster->position_init(ground, height);
}
void show_in_middle(KindName banner) {
  if (const Camera* camera = ::camera()) NamedKind(banner).create(camera->x, camera->y, -810);
}
// The ghost in the row at 392 starts 80 lower than the others. Where the last row lies above 552,
// drop_monster moves the GhostLeader up to it.
void return_the_dead(WaveController&) {
  constexpr double x = 1040;
  drop_monster(Ghost, x, 392, 800);
  drop_monster(WitherGhost, x, 312, 880);
  drop_monster(GhostArcher, x, 232, 880);
  drop_monster(Ghost, x, 472, 880);
  drop_monster(GhostLeader, x, 552, 880);
}
// One surprise for each ground listed, with x and type drawn separately; as with the ghosts, the
// one at 392 falls from 800 and the rest from 880.
void drop_surprises(WaveController&) {
  for (const double ground : {392, 312, 232, 472, 152}) {
    const double x = random_range(580, 940);
    drop_monster(choose({Skeleton, NetherArcher, NetherWarrior, SkeletonWarrior, Necromancer}), x, ground,
                 ground == 392 ? 800 : 880);
  }
}
// Only the row is chosen here; summon_fireroom draws the column.
void light_fire(WaveController&) { summon_fireroom(choose({2, 3, 4})); }
void open_portals(WaveController&) {
  for (int row = 1; row <= last_row(); ++row) open_nightmare_portal(920, row);
}
void board(WaveController&) {
  for (int row = 1; row <= 5; ++row) summon_monster(MonsterId::BarrelThrower, row, 1);
  show_in_middle("FlyBarrel");
}
// With waves_to_flag at 9 the first racks can come at wave 10.
void grow_rack_after_flag(WaveController& waves) {
  if (waves.wave > waves.waves_to_flag) summon_weapon_rack(right_edge, 1.5, 2);
}

// --- When

const LevelSet nowhere{.to_wave = -1};
// Used twice below, once to keep plain saucers away and once to send slime saucers. It must stay
// above the tables, since objects in one file are initialised from top to bottom.
const std::vector<LevelRange> slime_ships = {
    5.08_lv, 5.11_lv, 5.15_lv, 5.17_lv, {6.04_lv, 6.07_lv}, 6.13_lv, 6.15_lv, 13.08_lv, 15.06_lv, 15.25_lv, 15.29_lv};
// Takes the list by value, so adding a level leaves slime_ships unchanged. That is how 5.05 gets
// no plain saucers without being given slime ones.
std::vector<LevelRange> and_also(std::vector<LevelRange> levels, LevelRange one) {
  levels.push_back(one);
  return levels;
}

// Either condition is enough. Rows with `nowhere` depend on the dice alone, and rows without
// `rolled` on the levels alone.
struct Hazard {
  LevelSet levels;
  Coming comes;
  double RandomLevel::* rolled = nullptr;  // the random level has it too when its dice say so
};
// Rows are tried from top to bottom and add up: 17.18 gets two racks from one row and three
// spawners from another, whose 0 adds no racks.
const Hazard with_huge_waves[] = {
    {{.levels = {{6.04_lv, 6.05_lv}, 6.07_lv, 6.13_lv, 6.15_lv, 13.08_lv, 15.06_lv, 15.25_lv, 15.28_lv, 16.07_lv}},
     rain_fire},
    {{.stages = {stage::village}}, wake_statues},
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
     lava_columns(3),
     &RandomLevel::rolled_lava_hall},
    {{.levels = {6.23_lv, 6.25_lv}}, return_the_dead, &RandomLevel::rolled_inner_hall},
    {{.stages = {stage::garden}}, drop_surprises},
    {{.except = {1.01_lv, 15.45_lv, 17.18_lv},
      .stages = {stage::village},
      .but_not = {{.minigames = {minigame::storm}}}},
     grow(summon_coffin, 3)},
    {{.levels = {{15.45_lv, 15.46_lv}, 15.60_lv}}, grow(summon_gargoyle_statue, 3)},
    {{.levels = {{6.16_lv, 6.18_lv}}}, light_fire},
    {{.except = {2.06_lv, 14.13_lv, 15.05_lv, 15.17_lv, 18.11_lv}, .stages = {stage::dream}},
     darkness(kind::Blindness)},
    {nowhere, darkness(kind::Blindness), &RandomLevel::rolled_blindness},
    {nowhere, guests(CellGuests::Saucers, 3, 5), &RandomLevel::rolled_saucers},
    {nowhere, bring_some_slimes, &RandomLevel::rolled_slime_saucers},
    {{.except = {3.06_lv, 15.04_lv}, .stages = {stage::castle}}, satellites(1)},
    {nowhere, satellites(1), &RandomLevel::rolled_satellites},
    {{.levels = {5.14_lv}}, satellites(5)},
    {nowhere, grow(summon_coffin, 3), &RandomLevel::rolled_coffins},
    {{.except = {2.16_lv, 4.01_lv, 4.06_lv, 15.10_lv, 15.38_lv}, .stages = {stage::tomb}}, grow_spawners(2, 2)},
    {nowhere, grow_spawners(2, 1), &RandomLevel::rolled_spawners},
    {{.stages = {stage::forecourt}}, grow_two_racks},
    {{.levels = {1.14_lv, 17.18_lv}}, grow_two_racks},
    {{.levels = {5.13_lv}}, grow_spawners(3, 4)},
    {{.levels = {17.18_lv}}, grow_spawners(3, 0)},
    {{.levels = {5.09_lv}}, open_spawners},
    {{.levels = {5.08_lv, 5.12_lv, 5.14_lv, 6.20_lv}}, darkness(kind::Blindness)},
    {{.levels = {5.16_lv, {6.01_lv, 6.03_lv}, 6.12_lv, 13.07_lv, 15.27_lv, {15.31_lv, 15.32_lv}, 16.06_lv}},
     darkness(kind::DarkVeil),
     &RandomLevel::rolled_yard},
    {{.stages = {stage::courtyard}}, open_portals},
    {{.rooms = {roomPirateSea, roomPirateSeaNight}}, board, &RandomLevel::rolled_pirates},
    {{.except = and_also(slime_ships, 5.05_lv), .stages = {stage::ship}}, guests(CellGuests::Saucers, 3, 3)},
    {{.levels = slime_ships, .stages = {stage::ship}}, guests(CellGuests::SlimeSaucers, 3, 3)},
};

// With ordinary waves, the last one included
constexpr int later = 15;
// Rolled rows carry no from_wave here, because `nowhere` never holds; their start at wave 15 comes
// from the argument that bring_hazards passes. The big coffin waves of 14.16 come on top of
// whatever its other rows bring.
const Hazard with_waves[] = {
    {{.except = {{1.01_lv, 1.02_lv}, 15.45_lv, 17.18_lv}, .stages = {stage::village}, .from_wave = later},
     grow(summon_coffin, 1, 1.5)},
    {{.except = {4.01_lv}, .stages = {stage::tomb}}, grow_rack_after_flag},
    {{.stages = {stage::forecourt}}, grow_rack_after_flag},
    {nowhere, grow(summon_coffin, 1, 1.5), &RandomLevel::rolled_coffins},
    {{.levels = {14.16_lv}, .stages = {stage::village}, .from_wave = 5}, grow(summon_coffin, 2, 1.5)},
    {{.levels = {{15.45_lv, 15.46_lv}}, .from_wave = later}, grow(summon_gargoyle_statue, 2, 1.5)},
    {nowhere, grow(summon_gargoyle_statue, 2, 1.5), &RandomLevel::rolled_gargoyles},
    {{.levels = {1.14_lv}, .from_wave = later}, grow_two_racks},
    {nowhere, grow_two_racks, &RandomLevel::rolled_racks},
    {{.levels = {14.16_lv}, .waves = {12, 32}}, grow(summon_coffin, 20, 1.5)},
    {{.levels = {14.16_lv}, .waves = {23}}, grow(summon_coffin, 25, 1.5)},
};

// The size of the table is deduced from the array, so rows can be added freely. rolled_from_wave
// delays only the dice; a LevelSet keeps its own waves.
template <size_t count>
void bring(const Hazard (&hazards)[count], WaveController& waves, int rolled_from_wave) {
  // Taken once, so a hazard that changes something cannot alter how the rows after it are judged.
  const Situation now = situation();
  const LevelMain& level = *level_main();
  for (const Hazard& hazard : hazards) {
    // The null test must come first, as many rows have no dice. A row that holds both ways still
    // comes once.
    const bool rolled = hazard.rolled && level.*hazard.rolled != 0 && waves.wave >= rolled_from_wave;
    if (rolled || hazard.levels.hold(now)) hazard.comes(waves);
  }
}

// The slope gives way under the last wave, unless something heavy holds it.
void slide(const WaveController& waves) {
  static const LevelSet slope{.except = {7.06_lv, 15.36_lv},
                              .stages = {stage::mountain},
                              .but_not = {{.rooms = {roomPirateSea, roomPirateSeaNight}}}};
  // The machines move only at the very last wave, and a single DoubleObsidian anywhere on the
  // field stops them all.
  if (waves.wave != waves.total_waves || !slope.hold(situation()) || NamedKind("DoubleObsidian").exists()) return;
  world().each<Machine>(kind::Machine, [](Machine& machine) { machine.push_on(); });
}

}  // namespace

void bring_hazards(WaveController& waves) {
  slide(waves);
  if (waves.turn == WaveController::FlagWave) bring(with_huge_waves, waves, 0);
  // The limit matters because boss phases also use wave numbers, and those lie above total_waves.
  if (waves.turn == WaveController::Wave && waves.wave <= waves.total_waves) bring(with_waves, waves, later);
  // Tested with == and not with >, so only the one wave after the last is left out: with 30 waves
  // 31 brings no scheduled guests, while phase 40 still does.
  const bool all_came = waves.wave == waves.total_waves + 1;  // a boss counts his phases from 40
  if (!all_came) bring_scheduled_guests();
  // Depends on neither turn nor wave, so these two columns are added to any that the tables raise.
  constexpr OnLevels lava_rises_always{6.18_lv};
  if (lava_rises_always()) raise_lava_columns(2);
}
