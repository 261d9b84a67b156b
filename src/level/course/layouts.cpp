/*
 * Puts the starting objects on the field. prepare_field calls lay_sandbox for the sandbox and
 * lay_level_objects for other levels, with lay_paddle added for the pearl minigame. Nearly
 * everything goes through place, which turns a Placed record into an instance.
 */
#include "assets.h"
#include "core/card_numbers.h"
#include "level/hooks.h"
#include "level/level_table.h"
#include "level/levels.h"
#include "level/named_kind.h"
#include "phases.h"

// What stands on the field from the start. Whole boards of machines are in minigames/boards.cpp.

namespace {

// Type 0 and pausable true are not written, so the instance keeps what its kind gave it.
Instance& place(const Placed& placed) {
  Instance& made = NamedKind(placed.kind).create(placed.x, placed.y, placed.depth);
  if (placed.type) set_field(made, "type", int64_t(placed.type));
  if (!placed.pausable) set_field(made, "pausable", int64_t(0));
  return made;
}

// The lessons of two levels begin with a machine to try them on.
bool lay_lesson(LevelMain& level) {
  if (star_shard_unknown()) place({"Dispenser", 620, 320, 1});
  else if (drive_unknown()) place({"TNT", 700, 320, 9});
  else return false;
  level.ready_banner_due = false;
  return true;
}

void finish_layout() {
  constexpr OnLevels guest_inside{15.31_lv}, guarded_machine{6.10_lv};  // the loss of the latter loses the level
  if (guest_inside())
    if (Instance* guest = hook::summon_monster(MonsterId::Berserker, 3, 1)) guest->x = 320;
  if (guarded_machine()) NamedKind("Dispenser").set("must_survive", int64_t(1));
}

}  // namespace

void lay_level_objects(LevelMain& level) {
  // A lesson replaces the usual layout: neither the row's objects nor finish_layout follow.
  if (lay_lesson(level)) return;
  for (const Placed& placed : this_level().stands) place(placed);
  finish_layout();
}

void lay_sandbox(LevelMain& level) {
  constexpr int first_command = 3;
  using namespace card;
  constexpr int cards[] = {Dispenser, Furnace, NoteBlock, GravitationBomb, Doublenser,
                           Devourer,  LilyPad, DreamSilk, StoneFence,      Drivenser};
  // Cards stand 48 apart, from x = 268 for i = 1 to 700 for i = 10, and the pickaxe slot takes the
  // next place at 748. Commands start with the third card, NoteBlock.
  for (int i = 1; i <= 10; ++i) {
    Instance& card = place({"Card", 220.0 + 48 * i, 0, cards[i - 1]});
    if (i >= first_command) set_field(card, "command", int64_t(1));
  }
  place({"PickaxeSlot", 748, 0});
  place({.kind = "MenuButton", .x = 1020, .y = 0, .depth = -780});
  place({.kind = "StarShardSlot", .x = 508, .y = 560, .depth = -760});
  place({"Energy", 220, 0});
  if (world().room() == roomSandbox3) place({"Wither", 800, 392});
  level.shard_count = 10000;
}

void lay_paddle() {
  NamedKind("Mine").set("open", int64_t(0));
  place({.kind = "BoundBoard", .x = 260, .y = 300, .depth = -700});
}
