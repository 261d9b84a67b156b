/*
 * Answers the cell hook for the card in hand. use_cell refreshes the cell's placeable flag and its
 * marker; on a left press it lets advise speak and then, if the flag is set, calls place.
 * may_place puts two questions, what already stands on the cell (has_place) and what the ground
 * carries (ground_bears). The placing asks the same small helpers again to learn which machine
 * makes way, so a rule changed in one of them changes both the verdict and the act. The placeable
 * flag must be fresh before advise runs, because advise reads it too.
 */
#include "placement.h"

#include <utility>

#include "assets.h"
#include "card_table.h"
#include "card_texts.h"
#include "combat/factories.h"
#include "combat/machine_sounds.h"
#include "core/card_numbers.h"
#include "core/progress.h"
#include "level/field/cell.h"
#include "level/hud/text_box.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "picking.h"

// The card in hand over a cell: whether it may be placed there, what the player is told when it may not, and the
// placing.

using namespace card;

namespace {

// A card that replaces a machine, and the advice that is given once for all of its group.
struct Upgrade {
  // Both are card numbers. The base is compared with the cell's machine_type: a Snipenser needs a
  // cell where that is Dispenser.
  int card, base;
  bool LevelMain::* advised;
};
// Eviltombstone, GatlingDispenser and GoldenFurnace share told_golden_base with GoldenDropper, so
// advice shown for one of them silences it for the other three.
constexpr Upgrade upgrades[] = {
    {Snipenser, Dispenser, &LevelMain::told_snipenser_base},
    {AntiGravityBlock, GravityBlock, &LevelMain::told_anti_gravity_base},
    {GoldenDropper, WoodenDropper, &LevelMain::told_golden_base},
    {Eviltombstone, Necrotombstone, &LevelMain::told_golden_base},
    {BricksPult, Calypult, &LevelMain::told_other_base},
    {GatlingDispenser, Pulsenser, &LevelMain::told_golden_base},
    {GoldenFurnace, Furnace, &LevelMain::told_golden_base},
    {IcePult, StonePult, &LevelMain::told_other_base},
    {DiamondSpikes, SpikeBlock, &LevelMain::told_other_base},
    {SuperFireWorkDispenser, FireWorkDispenser, &LevelMain::told_other_base},
    {Infectenser, SmallDispenser, &LevelMain::told_other_base},
};
const Upgrade* find_upgrade(double card) {
  const auto* found = std::ranges::find(upgrades, card, &Upgrade::card);
  return found == std::end(upgrades) ? nullptr : found;
}
// A monster's number sits in the same type field as a card's, so places_monster has to be ruled
// out before the number is looked up among the cards.
const Upgrade* upgrade_of(const Picking& hand) { return hand.places_monster ? nullptr : find_upgrade(hand.type); }

// --- Whether it may be placed

bool is_any(double card, std::initializer_list<double> cards) {
  return std::find(cards.begin(), cards.end(), card) != cards.end();
}
// The cast is unchecked: a machine_type above zero is what vouches that the instance in the cell
// is a Machine.
Machine* machine_on(const Cell& cell) {
  return cell.machine_type > 0 ? static_cast<Machine*>(cell.machine.get()) : nullptr;
}

// A new wall for a battered one of the same kind, once the player has learned it.
Machine* wall_to_mend(const Cell& cell, const Picking& hand) {
  if (!global::ObsidianFirstAidGot || hand.places_monster) return nullptr;
  // A fence has its own slot in the cell, beside the machine's, so StoneFence is sought there and
  // the other walls among the machines.
  Machine* wall = hand.type == StoneFence ? static_cast<Machine*>(cell.fence.get()) : machine_on(cell);
  const bool is_wall = is_any(hand.type, {Obsidian, DreamCrystal, LightningOrb, DoubleObsidian, StoneFence});
  const bool mine = wall && wall->type == hand.type && wall->party == global::OwnParty;
  constexpr double new_obsidian = 4000;  // a hardened one has more: it isn't swapped for less
  // An Obsidian hardened to a max_hp of 8000 counts as whole from 4000: at 5000 hp it is kept, at
  // 3900 it may be swapped. A wall that isn't the player's gets 0 here and so never passes the
  // last test.
  const double whole = mine && hand.type == Obsidian ? std::min(wall->max_hp, new_obsidian) : mine ? wall->max_hp : 0;
  return is_wall && mine && wall->hp < whole ? wall : nullptr;
}

// Asks the machines themselves, by position and row. A Devourer at height 80 still occupies the
// cell, one at 81 has left it free for another.
bool devourer_stands_on(const Cell& cell) {
  constexpr double flying = 80;
  return world().any<Machine>(kind::Machine, [&](Machine& machine) {
    return machine.type == Devourer && cell.holds(machine.x, machine.row) && machine.height <= flying;
  });
}

// A Drivenser on the player's own Drivenser builds nothing: has_place lets it through and place
// raises the power of the one that stands there. From 4 it goes to 5; at 5 this returns null and
// the card is treated like one over an occupied cell.
Machine* drivenser_to_raise(const Cell& cell, const Picking& hand) {
  Machine* machine = machine_on(cell);
  constexpr double most = 5;
  const bool raisable = hand.type == Drivenser && !hand.places_monster && machine && machine->type == Drivenser &&
                        machine->party == global::OwnParty && get_field(*machine, "power").number() < most;
  return raisable ? machine : nullptr;
}

// The first case that returns decides, so the order matters. An upgrade is settled at once and
// never falls through to a free cell. Walls and Drivensers return early just when there is
// something to mend or raise; otherwise they go on to the ordinary rules, which is how a first
// wall gets onto free ground.
bool has_place(const Cell& cell, const Picking& hand) {
  const Machine* machine = machine_on(cell);
  const bool mine = machine && machine->party == global::OwnParty;
  if (const Upgrade* upgrade = upgrade_of(hand)) return cell.machine_type == upgrade->base;
  if (wall_to_mend(cell, hand) || drivenser_to_raise(cell, hand)) return true;
  if (hand.type == DreamSilk) return mine && machine->sleepable && !machine->sleeping && !machine->unable;
  if (hand.type == GlowPowder) return mine && machine->nocturnal;
  if (hand.type == StoneFence) return cell.machine_type >= 0 && !cell.fence;
  if (hand.type == Devourer) return cell.machine_type == Cell::OnlyForDevourer && !devourer_stands_on(cell);
  return cell.machine_type == Cell::Free;
}

// Also from a lily pad. A ballista drives off it at once.
bool sinks(double card) { return is_any(card, {MineTNT, GravityBlock, SpikeBlock, Necrotombstone, Ballista}); }
bool swims(double card) { return is_any(card, {LilyPad, VortexHopper}); }
bool floats(double card) { return swims(card) || is_any(card, {DoubleObsidian, ElasticCloud}); }

// On water a card needs either a pad under it or the power to float on bare water, not both. A
// Dispenser wants the pad, a DoubleObsidian wants the water without one, and a MineTNT gets
// neither.
bool ground_bears(const Cell& cell, double card) {
  const bool water = cell.type == Cell::Water;
  if (!water) return !swims(card);
  const bool onto_pad = cell.lily_pad && !floats(card) && !sinks(card);
  const bool onto_water = !cell.lily_pad && floats(card);
  return onto_pad || onto_water;
}

}  // namespace

int upgrade_base(double card) {
  const Upgrade* upgrade = find_upgrade(card);
  return upgrade ? upgrade->base : 0;
}

bool may_place(const Cell& cell, const Picking& hand) {
  // The void is tested before the exemption for monsters. Past this line a monster card passes
  // without a look at the ground or at what stands on it.
  if (cell.over_void && hand.type != ElasticCloud) return false;
  return hand.places_monster || (has_place(cell, hand) && ground_bears(cell, hand.type));
}

namespace {

// --- What the player is told

void advise_once(bool LevelMain::* advised, TextBox::Type advice, double card, double base = 0) {
  LevelMain& level = *level_main();
  // The flag is set after the box has really been shown, so advice that found no room is tried
  // again at a later click. The names are filled in last, since they belong to the box that was
  // just opened.
  if (level.*advised || !show_text_box(advice)) return;
  level.*advised = true;
  text_box()->machine_name = card_get_name(card);
  text_box()->base_name = card_get_name(base);
}

void advise_on_ground(const Cell& cell, double card) {
  const bool water = cell.type == Cell::Water;
  if (!water) {
    if (card == LilyPad) advise_once(&LevelMain::told_lily_pad_on_land, TextBox::CantPutOnLand, card);
    if (card == VortexHopper) advise_once(&LevelMain::told_hopper_on_land, TextBox::CantPutOnLand, card);
  } else if (sinks(card)) {
    // Each sinking card has its own flag, except that Necrotombstone and Ballista share the last
    // one.
    advise_once(card == MineTNT        ? &LevelMain::told_mine_on_water
                : card == GravityBlock ? &LevelMain::told_gravity_block_on_water
                : card == SpikeBlock   ? &LevelMain::told_spikes_on_water
                                       : &LevelMain::told_tombstone_on_water,
                TextBox::CantPutOnWater, card);
  } else if (!floats(card) && !cell.lily_pad) {
    const bool bears_lily_pads = !cell.over_void;  // lava and the open sea don't
    advise_once(&LevelMain::told_lily_pad, bears_lily_pads ? TextBox::PutLilyPad : TextBox::CantPutOnWater, card);
  }
}

// Runs on each press that reaches the cell, also when the card is about to be placed, so every
// branch must test its own reason for a refusal.
void advise(const Cell& cell, const Picking& hand) {
  const double card = hand.type;
  if (hand.places_monster || card <= 0) return;
  const Upgrade* upgrade = upgrade_of(hand);
  if (is_any(card, {DreamSilk, GlowPowder})) {
    if (!cell.placeable)
      advise_once(card == DreamSilk ? &LevelMain::told_dream_silk : &LevelMain::told_glow_powder,
                  TextBox::PutOnSleepableWeapon, card);
  } else if (upgrade && cell.machine_type != upgrade->base) {
    advise_once(upgrade->advised, TextBox::OnlyOnBase, card, upgrade->base);
  } else {
    advise_on_ground(cell, card);
  }
  const bool for_devourer = cell.machine_type == Cell::OnlyForDevourer;
  if (for_devourer && card != Devourer) advise_once(&LevelMain::told_only_devourer, TextBox::CantPutOnSpawner, card);
  if (!for_devourer && card == Devourer) advise_once(&LevelMain::told_only_spawner, TextBox::OnlyOnSpawner, card);
}

// --- The placing

void raise_power(Machine& machine) {
  set_field(machine, "power", get_field(machine, "power").number() + 1);
  for (int i = 0; i < 20; ++i)
    world().create(kind::GearParticle, machine.x - 10 * machine.image_xscale, machine.y - 10 * machine.image_yscale,
                   machine.depth - 60);
  sound_play(sndMechanism);
}

void place_machine(Cell& cell, const Picking& hand) {
  const double x = cell.x + Cell::width / 2;
  const Instance* on_cell = cell.machine.get();  // before a machine makes way
  // No wall that can be mended is also an upgrade card, so one of the two lookups is enough to
  // find the machine that makes way.
  Machine* replaced = upgrade_of(hand) ? machine_on(cell) : wall_to_mend(cell, hand);
  if (replaced) replaced->die(DeathReason::AtOnce);

  static const NamedKind command_block("CommandBlock");
  const Kind* kind = hand.command ? &command_block.kind() : machine_of_card(hand.type);
  if (!kind) return;
  Machine& machine = machine_create(x, cell.z, *kind);
  if (replaced)
    machine.must_survive = std::exchange(replaced->must_survive, false);  // it is the new one that must be guarded
  // A command card builds a CommandBlock whatever its number; the number is handed on in
  // change_into.
  if (hand.command) set_field(machine, "change_into", hand.type);
  else if (hand.type == Devourer && on_cell) set_field(machine, "spawner", on_cell->id());
}

void place(Cell& cell, Picking& hand) {
  // Instance and CardSource are unrelated classes, so the cast goes across and gives null when the
  // source is gone or is something else. Hence the checks below; without a source nothing is
  // charged.
  auto* source = dynamic_cast<CardSource*>(hand.card_source.get());
  Machine* raised = drivenser_to_raise(cell, hand);
  if (raised) raise_power(*raised);
  else if (hand.places_monster)
    monster_card_create(cell.x + Cell::width / 2, cell.z, MonsterId{static_cast<int>(hand.type)});
  else place_machine(cell, hand);

  // The splash takes the place of the machine's placing sound. A raised Drivenser doesn't get that
  // sound either, because raise_power has already played one.
  const bool splashes = cell.type == Cell::Water && hand.type != ElasticCloud;
  if (splashes) sound_play(sndWater);
  else if (source && !raised) play_machine_sound(source->placing_sound(), MachineSound::Placed);
  if (source) source->card_placed();
  picking_reset();
}

void use_cell(Cell& cell) {
  Picking* hand = picking();
  if (!hand) return;
  // Worked out on each call, even when the mouse is elsewhere, so the flag follows a change of
  // card or of what stands on the cell.
  cell.placeable = may_place(cell, *hand);
  const bool under_card = hand->holds_card() && cell.under_mouse();
  // Also called with false: that is what takes the marker away when the mouse moves on or the card
  // is gone.
  cell.show_marker(under_card);
  // Without the frame_lock test, the press that took the card could place it in a cell under the
  // mouse within the same frame.
  if (!under_card || !mouse_pressed(MouseButton::Left) || hand->frame_lock) return;
  advise(cell, *hand);
  if (cell.placeable) place(cell, *hand);
}

// The bool is there to have the hook filled while the program's static objects are set up.
const bool answered = hook::use_cell.answer(use_cell);

}  // namespace
