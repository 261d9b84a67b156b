/*
 * Answers the hook that asks who stands on a cell. The cell is cleared, filled from the machines,
 * then overruled by the things that block it, and last its ground is changed if a deck lies there.
 * The order matters, because a later finding writes over an earlier one.
 */
#include "combat/factories.h"
#include "core/card_numbers.h"
#include "level/field/cell.h"
#include "level/named_kind.h"

// Who stands on a cell.

namespace {

// A command block counts as what it turns into, but nobody can stand on it yet.
void take(Cell& cell, Machine& machine) {
  static const NamedKind command_block("CommandBlock");
  const bool turning = machine.is(command_block.kind());
  const double card = turning ? get_field(machine, "change_into").number() : machine.type;
  if (card == card::LilyPad && !turning) {
    cell.lily_pad = machine;
  } else if (card == card::StoneFence) {
    cell.fence = machine;
  } else if (card == card::DreamSilk || card == card::GlowPowder || card == card::LilyPad ||
             (card == card::Devourer && machine.star_power)) {
    // These leave the cell as it was. A command block that is turning into a lily pad ends here
    // too, so it isn't yet offered as something to stand on.
    return;
  } else {
    cell.machine = machine;
    cell.machine_type = machine.type;
  }
}

struct BlockingKind {
  NamedKind kind;
  double machine_type;
};
constexpr BlockingKind blocking_kinds[] = {
    {"Coffin", Cell::Blocked},
    {"GargoyleStatue", Cell::Blocked},
    {"Bound", Cell::Blocked},
    {"MonkStatue", Cell::Blocked},
    {"BomberStatue", Cell::Blocked},
    {"BigIce", Cell::Blocked},
    {"WeaponRack", Cell::OnlyForDevourer},
    {"GoldenFloor", Cell::Blocked},
    {"Spawner", Cell::OnlyForDevourer},
    {"Ice", Cell::OnlyForDevourer},
};

bool stands_on(const Cell& cell, const Instance& thing) {
  // The right edge belongs to the next cell, so a thing on the border isn't counted twice.
  return thing.x >= cell.x && thing.x < cell.x + Cell::width && get_field(thing, "row").number() == cell.row;
}

void find_occupants(Cell& cell) {
  cell.machine = cell.lily_pad = cell.fence = nullptr;
  cell.machine_type = Cell::Free;
  constexpr double flying = 70;
  world().each<Machine>(kind::Machine, [&](Machine& machine) {
    // A machine higher than 70 doesn't occupy the cell below it.
    if (cell.holds(machine.x, machine.row) && machine.height <= flying) take(cell, machine);
  });
  for (const BlockingKind& blocking : blocking_kinds)
    blocking.kind.each([&](Instance& thing) {
      if (!stands_on(cell, thing)) return;
      cell.machine = thing;
      cell.machine_type = blocking.machine_type;
    });
  world().each(kind::Deck, [&](Instance& deck) {
    if (stands_on(cell, deck)) cell.type = cell.over_void = 0;
  });
}

const bool answered = hook::find_occupants.answer(find_occupants);

}  // namespace
