/*
 * Puts items, monsters and machines on the field for the console. Some commands ask what to bring
 * and where, and act once the answers they need are there; others use fixed places or random
 * draws. Machines come in two stages: place creates them with their row and type, then empower
 * goes over the whole kind and gives it star power. Where a kind has a timer to set as well, that
 * happens in the same pass.
 */
#include "combat/factories.h"
#include "combat/monster_table.h"
#include "commands.h"
#include "deeds.h"
#include "level/enemy_controller.h"
#include "machinery/kinds.h"
#include "prompts.h"
#include "runtime/random.h"
#include "runtime/window.h"
#include "runtime/world.h"
#include "waves/hooks.h"
#include "waves/summon.h"

// --- Things

void summon_item() {
  struct Row {
    std::string_view names;
    KindName item;
  };
  constexpr Row items[] = {
      {"GoldNugget GN 1", "GoldNugget"},   {"CopperIngot CI 2", "CopperIngot"},
      {"IronIngot II 3", "IronIngot"},     {"GoldIngot GI 4", "GoldIngot"},
      {"Redstone RS 5", "Redstone"},       {"Gunpowder GP 6", "Gunpowder"},
      {"Emerald E 7", "Emerald"},          {"Ruby R 8", "Ruby"},
      {"Diamond D 9", "Diamond"},          {"StarShard SS 10", "StarShard"},
      {"ClearItem Clear 11", "ClearItem"}, {"GoldEmerald GE 12", "GoldEmerald"},
  };
  // Case counts in these names, and an unknown word throws nothing.
  const std::string typed = ask_text("请输入要召唤的物品实体(请注意大小写)").value_or("");
  for (const Row& row : items)
    if (is_named(row.names, typed)) return throw_item(row.item);
}

void throw_pot() { item_create(620, 360, 1, "RandomPot"); }

// --- Monsters

static std::optional<MonsterId> ask_monster() {
  // The number is first held to 0 to 9999 and then looked up, so one without an entry in the
  // monster table counts as no answer.
  const std::optional<int> number = ask_whole("生成僵尸类型：", 0, 9999);
  if (!number || !monster_type(MonsterId{*number})) return {};
  return MonsterId{*number};
}

void summon_monsters() {
  const std::optional<MonsterId> type = ask_monster();
  const std::optional<int> row = ask_whole("生成列：", -6, 6, "1");
  const std::optional<int> count = ask_whole("生成数量：", 0, most_at_once, "1");
  // Judged together after the last question, so dismissing the first box still brings up the other
  // two.
  if (!type || !row || !count) return;
  if (Enemy* last = summon_monster(*type, *row, *count)) last->carries_star_shard = false;
}

void summon_monsters_at() {
  const std::optional<MonsterId> type = ask_monster();
  const std::optional<int> x = ask_whole("x轴生成：", 0, 1400, "620"), z = ask_whole("y轴生成：", 0, 600, "360");
  const std::optional<int> count = ask_whole("该位置生成数量：", 0, most_at_once, "1");
  const std::optional<int64_t> star = ask_number("生成的带有星之碎片？", 0);
  const std::optional<int> side = ask_whole("怪物阵营？", 0, 2, "1");
  if (!type || !x || !z || !count || !star || !side) return;
  // Summoned one by one, because summon_monster returns a single monster and each needs its own
  // place, star and side. A count of 0 brings nothing.
  for (int i = 0; i < *count; ++i) {
    // The typed z does nothing but choose the row, while x is taken over as it is.
    Enemy* monster = summon_monster(*type, get_row(*z), 1);
    if (!monster) return;
    monster->x = *x;
    monster->carries_star_shard = *star != 0;
    monster->party = *side;
  }
}

void summon_satellite() { summon_monster(MonsterId::ReverseSatellite, 1, 1); }

// It dies at once, and what was in its pot comes out.
void summon_pot_bearer() {
  // 360 is the height that place gives to row 3, 120 + 80 * 3. With the x of 620 set below, the
  // bearer stands where throw_pot drops its pot.
  Enemy* bearer = summon_monster(MonsterId::DesirePotZombie, get_row(360), 1);
  if (!bearer) return;
  bearer->x = 620;
  // Goes over the whole kind, so bearers that were on the field before die along with the new one.
  world().each<Enemy>(bearer->kind(), [](Enemy& each) {
    each.party = global::nobodys_party;
    each.hp = 0;
  });
}

void summon_engines() {
  for (const MonsterId engine : {MonsterId::HellTroopCarrier, MonsterId::HellChariot})
    for (int row = 1; row <= 5; ++row) summon_monster(engine, row, 1);
}

void summon_ghosts() {
  using enum MonsterId;
  for (int i = 0; i < 10; ++i) {
    // Type, row and column are drawn anew for each of the ten, so repeats can happen.
    const MonsterId ghost = choose(
        {Ghost, WitherGhost, GhostLeader, GhostArcher, SatoriGhost, KoishiSkeleton, SatoriSkeleton, GhostBerserker});
    const int row = random_whole(1, 6);
    summon_monster(ghost, row, random_whole(1, 7));
  }
  show_message("当心你的背后");
}

// No level sends this boss.
void summon_locked_chest() {
  hook::summon_locked_chest(random_whole(1, 3), 3, 5);
  // Moves the wave count to the boss fights and lets the next wave come at once. Without an enemy
  // controller this does nothing, and the summoning stands by itself.
  set_wave(EnemyController::BossFights);
}

// --- Machines, wherever they stand and whatever they cost, with the power of a star shard

static void place(const MachineKind& kind, double x, int row, double type) {
  // Row 1 stands at a y of 200 and row 5 at 520. create gets just the position, so row and type
  // are filled in afterwards.
  auto& machine = world().create<Machine>(kind, x, 120 + 80 * row, 0);
  machine.row = row;
  machine.type = type;
}
template <typename Deed>
static void empower(const MachineKind& kind, Deed&& besides) {
  // Reaches all machines of the kind, also those that stood there before the command. besides runs
  // after star power is set.
  world().each<Machine>(kind, [&](Machine& machine) {
    machine.star_power = 1;
    besides(machine);
  });
}
static void empower(const MachineKind& kind) {
  empower(kind, [](Machine&) {});
}

void place_shooters() {
  for (int row = 1; row <= 5; ++row) {
    // Three shooters share one spot in each row, with a HellFire 80 to the right: twenty machines
    // in all.
    for (const MachineKind* kind : {&kind::Tripenser, &kind::Drivenser, &kind::Pulsenser}) place(*kind, 300, row, 1);
    place(kind::HellFire, 380, row, 1);
  }
  for (const MachineKind* kind : {&kind::HellFire, &kind::Drivenser, &kind::Tripenser}) empower(*kind);
  // Kept out of the loop above because special_timer must be set too. It is written by name, since
  // the machine is known here only as a Machine.
  empower(kind::Pulsenser, [](Machine& machine) { write_field(machine, "special_timer", 200.0); });
}

static void place_in_two_rows(const MachineKind& kind, double type) {
  // Three columns 240 apart, in rows 2 and 4 at a y of 280 and 440, make six machines.
  for (const double x : {380, 620, 860})
    for (const int row : {2, 4}) place(kind, x, row, type);
}
void place_fences() {
  place_in_two_rows(kind::StoneFence, 27);
  empower(kind::StoneFence);
}
void place_coils() {
  place_in_two_rows(kind::TeslaCoil, 26);
  // The timer is written in the same pass as the star power, so coils that stood there before get
  // both as well.
  empower(kind::TeslaCoil, [](Machine& coil) { write_field(coil, "discharging_timer", 200.0); });
}

void place_rockets() {
  for (int row = 1; row <= 5; ++row) place(kind::SuperFireWorkDispenser, 300, row, 1);
  empower(kind::SuperFireWorkDispenser);
}
