/*
 * Decides which machines can be driven, what it costs and what it does to them. A machine is
 * matched by the name of its kind to a row of one table, whose `offered` tells whether the drive
 * applies now and whose `drive` carries it out. The outcome is mostly left in the machine's
 * `times_driven` or in fields reached by name. The two questions are separate: drive() does not
 * ask `offered` itself, so a caller has to ask can_be_driven() first.
 */
#include "drive_table.h"

#include "assets.h"
#include "card_table.h"
#include "combat/factories.h"
#include "kinds.h"
#include "level/energy.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "runtime/sound.h"

namespace {

double field(const Machine& machine, FieldName name) { return get_field(machine, name).number(); }
void set(Machine& machine, FieldName name, double value) { set_field(machine, name, value); }

// Where the frame has a gear in place of the counter there is nothing to pay with.
bool has_energy_counter() { return world().exists(kind::Energy); }
// Takes the price only if it can be met in full, and leaves the energy alone otherwise. Without a
// counter it fails; pay_if_asked() is the variant that lets the drive through for nothing there.
bool pay(const Machine& machine) {
  const int price = card_get_drive_price(machine.type);
  if (!has_energy_counter() || level_main()->energy < price) return false;
  energy_add(-price);
  return true;
}
bool pay_if_asked(const Machine& machine) { return !has_energy_counter() || pay(machine); }

struct Drive {
  std::vector<const char*> machines;
  bool (*offered)(const Machine& machine, const Drive& row);
  // True means that the drive was used up.
  bool (*drive)(Machine& machine, const Drive& row);
  int steps = 1;                        // how often it can be driven
  std::vector<LevelRange> free_levels;  // where the first step costs nothing
};

// Bombs burn down for good once they are lit.
bool is_awake(const Machine& machine, const Drive&) { return !machine.resting; }
bool light(Machine& machine, const Drive&) {
  const bool burns = field(machine, "ready") != 0;
  // Burning is tested before paying, so a lit bomb costs nothing more. Without a counter neither
  // test applies, and the fuse is lit free of charge.
  if (has_energy_counter() && (burns || !pay(machine))) return false;
  machine.light_fuse();
  return true;
}

bool has_step_left(const Machine& machine, const Drive& row) { return machine.times_driven < row.steps; }
// Can climb two steps in one call. Take RealSmallDispenser, with 2 steps, at 0 in level 2.15: the
// first step is free, and the second is taken if the price can be paid. If it can't, the machine
// stays at 1 and the call still succeeds. In other levels a call buys one step or is refused.
bool step_up(Machine& machine, const Drive& row) {
  const int before = machine.times_driven;
  if (!row.free_levels.empty() && LevelSet{.levels = row.free_levels}.hold(situation())) ++machine.times_driven;
  if (has_step_left(machine, row) && pay(machine)) ++machine.times_driven;
  return machine.times_driven > before;
}

bool is_ready(const Machine& machine, const Drive&) { return field(machine, "ready") == 1 && !machine.star_power; }
bool release(Machine& machine, const Drive&) {
  // Payment comes first, so a refusal leaves the machine ready.
  if (!pay_if_asked(machine)) return false;
  set(machine, "ready", 0);
  machine.times_driven = 1;
  return true;
}

bool always(const Machine&, const Drive&) { return true; }
bool turn_cloud(Machine& cloud, const Drive&) {
  if (!has_energy_counter()) return false;
  if (field(cloud, "can_drive") != 1 || !pay(cloud)) {
    sound_play(sndBuzzer);
    return false;
  }
  // Switches between 0 and 1, so turning the cloud back costs the price again.
  cloud.times_driven = !cloud.times_driven;
  return true;
}

bool has_stored(const Machine& bowl, const Drive&) { return field(bowl, "shards") >= 1; }
// Takes one shard from the bowl and costs no energy. has_stored() must have held, or the count
// would fall below 0.
bool serve(Machine& bowl, const Drive&) {
  set(bowl, "shards", field(bowl, "shards") - 1);
  star_shard_create(bowl.x, bowl.y);
  return true;
}

const Drive drive_table[] = {
    {{"TNT", "Nuke", "GravitationBomb", "PermanentIce", "FireTNT"}, is_awake, light},
    {{"ThunderDrum", "EnvyDetonator", "MagnetBlock", "WoodenFan"}, is_ready, release},
    {{"ElasticCloud"}, always, turn_cloud},
    {{"GiantBowl"}, has_stored, serve},
    {{"Snipenser"}, has_step_left, step_up},
    {{"GoldenDropper", "BricksPult"},
     has_step_left,
     step_up,
     1,
     {3.11_lv, 3.15_lv, 5.11_lv, 5.15_lv, 6.22_lv, 15.32_lv}},
    {{"RealSmallDispenser", "FireDispenser", "NoteBlock"},
     has_step_left,
     step_up,
     2,
     {2.15_lv, 3.11_lv, 3.15_lv, 4.11_lv, 4.15_lv, 5.15_lv, 6.11_lv, 6.15_lv, 6.18_lv, 6.22_lv, 7.15_lv, 9.06_lv,
      9.11_lv, 14.07_lv, 15.13_lv, 15.32_lv, 15.38_lv}},
    {{"RandomDispenser"},
     has_step_left,
     step_up,
     4,
     {2.15_lv, 3.15_lv, 4.11_lv, 4.15_lv, 5.15_lv, 5.18_lv, 6.15_lv, 6.18_lv, 6.22_lv, 7.15_lv, 9.06_lv, 14.07_lv,
      15.32_lv, 15.38_lv, 16.11_lv}},
};

const Drive* drive_of(const Machine& machine) {
  // Names are compared by their characters, not by address. The first row with the name counts, so
  // a kind should stand in only one.
  for (const Drive& row : drive_table)
    for (const char* name : row.machines)
      if (machine.kind().name == std::string_view(name)) return &row;
  return nullptr;
}

}  // namespace

bool can_be_driven(const Machine& machine) {
  const Drive* row = drive_of(machine);
  return row && row->offered(machine, *row);
}

bool drive(Machine& machine) {
  const Drive* row = drive_of(machine);
  // `unable` is looked at here and not in can_be_driven(), so a machine may be offered the drive
  // and still refuse it.
  return row && !machine.unable && row->drive(machine, *row);
}
