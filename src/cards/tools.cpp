/*
 * Finds the one machine that the tool in hand would act on, lights it up, and uses the tool there
 * on a left press. machine_under_mouse filters the machines by state, side, tool and mouse
 * position, then keeps the one in front. Each tool has its own action, and the hand is emptied
 * only when that action goes through.
 */
#include "tools.h"

#include "assets.h"
#include "card_table.h"
#include "combat/machine.h"
#include "combat/machine_sounds.h"
#include "core/countdown.h"
#include "core/field_names.h"
#include "drive_table.h"
#include "level/level_main.h"
#include "picking.h"
#include "runtime/sound.h"
#include "runtime/world.h"

namespace {

// Compares the exact name: a kind that descends from the named one doesn't match.
bool is(const Machine& machine, const char* kind) { return machine.kind().name == std::string_view(kind); }
double field(const Machine& machine, FieldName name) { return get_field(machine, name).number(); }

// --- Which machines a tool can be used on

bool can_be_removed(const Machine& machine) {
  if (is(machine, "LilyPad")) return !machine.passenger;
  return !is(machine, "WoodenFan") || (!machine.star_power && !machine.takes_no_star_shard);
}
bool takes_star_shard(const Machine& machine) {
  return !machine.unable && !machine.star_power && !machine.takes_no_star_shard && !is(machine, "Anvil") &&
         !(is(machine, "LilyPad") && machine.passenger);
}

bool is_offered(const Machine& machine, double tool) {
  if (tool == Picking::Pickaxe) return can_be_removed(machine);
  if (tool == Picking::StarShard) return takes_star_shard(machine);
  return tool == Picking::DriveHand && can_be_driven(machine);
}

// Low ones don't look out of their fence: they are found above it.
bool is_pointed_at(const Machine& machine) {
  const Machine* fence = is(machine, "LilyPad") ? nullptr : machine.protector.get();
  // The mouse is moved down by the fence's height before the test, which is the same as moving the
  // fence's box up. A fence from y 300 to 380 is thus answered for between 220 and 300.
  return machine.under_mouse() || (fence && fence->box().holds(mouse_x(), mouse_y() + fence->box().height()));
}

// The one in front.
Machine* machine_under_mouse(double tool) {
  Machine* chosen = nullptr;
  double nearest = std::numeric_limits<double>::infinity();
  world().each<Machine>(kind::Machine, [&](Machine& machine) {
    if (machine.is_pausing() || !machine.on_players_side() || machine.cursed) return;
    if (!is_offered(machine, tool) || !is_pointed_at(machine)) return;
    // A smaller depth is nearer to the viewer. At equal depths the later machine replaces the
    // earlier one.
    if (machine.depth > nearest) return;
    chosen = &machine;
    nearest = machine.depth;
  });
  return chosen;
}

// --- What they do

void remove_machine(Machine& machine) {
  picking_reset();
  // `ready` is read only after the kind is known to be MineTNT, and before the machine is removed.
  const bool leaves_hole = is(machine, "LilyPad") || (is(machine, "MineTNT") && field(machine, "ready") == 1);
  if (leaves_hole) play_machine_sound(machine.sound, MachineSound::Placed);
  machine.remove();
}

void give_star_shard(Machine& machine) {
  // These return before anything is spent: the shard stays in the hand and the count is unchanged.
  for (const char* unmoved : {"PurpleFlag", "BrainInVat", "RandomChina", "Pagoda"})
    if (is(machine, unmoved)) return;
  picking_reset();
  --level_main()->shard_count;
  // From here on takes_star_shard refuses the machine, until star_power is 0 again.
  machine.star_power = 1;
  sound_play(sndStarShardUse);
  world().create(kind::StarEffect, machine.x, machine.y, -731);
}

}  // namespace

void use_tool(const Picking& hand) {
  if (global::TimeStopping || hand.type == Picking::Nothing || hand.holds_card()) return;
  Machine* machine = machine_under_mouse(hand.type);
  if (!machine) return;
  // Set before the press is asked for, so that merely pointing lights the machine up.
  machine->choosing_white_alpha = 0.5;
  if (!mouse_pressed(MouseButton::Left)) return;
  if (hand.type == Picking::Pickaxe) remove_machine(*machine);
  else if (hand.type == Picking::StarShard) give_star_shard(*machine);
  else if (drive(*machine)) picking_reset();
}
