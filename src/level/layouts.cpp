/*
 * Puts the starting objects on the field. A table leads from sets of levels to lists of kinds and
 * places, and the first row that holds gives the whole list. Each entry passes through place(),
 * which makes the object and then writes the fields that differ from the usual. A lesson, where
 * one is due, takes the place of the table. The sandbox, the paddle and the fog bank don't use the
 * table but call place() themselves.
 */
#include "assets.h"
#include "atmosphere.h"
#include "core/card_numbers.h"
#include "core/progress.h"
#include "hooks.h"
#include "level_table.h"
#include "named_kind.h"
#include "phases.h"
#include "runtime/random.h"

// What stands on the field from the start, by level. Whole boards of machines are in minigames/boards.cpp.

namespace {

// Rows fill this in by position as well as by name, so the order of the fields matters:
// {"LightningOrb", 620, 0, 34} ends with the type.
struct Placed {
  KindName kind;
  double x, y;
  int type = 0;          // of a machine: the number of its card
  double depth = 0;
  bool pausable = true;  // false: it moves while cards are chosen
};
using Layout = std::vector<Placed>;

// Copies the first object once for each row and overwrites its y, so the y it is given doesn't
// count.
Layout column(const Placed& first, const std::vector<double>& rows) {
  Layout layout;
  for (const double y : rows) {
    layout.push_back(first);
    layout.back().y = y;
  }
  return layout;
}
// Overwrites both x and y, which is why {"Fog"} alone is enough. Two columns with five rows give
// ten objects.
Layout grid(const Placed& first, const std::vector<double>& columns, const std::vector<double>& rows) {
  Layout layout;
  for (const double x : columns)
    for (const double y : rows) {
      layout.push_back(first);
      layout.back().x = x, layout.back().y = y;
    }
  return layout;
}
// Appends without looking for duplicates: objects named on both sides are made twice, which
// fog_field() relies on.
Layout operator+(Layout a, const Layout& b) {
  a.insert(a.end(), b.begin(), b.end());
  return a;
}

// These must stand above the table: its rows read them while it is being built, and globals of one
// file are built in the order of their definition.
const std::vector<double> five_rows = {200, 280, 360, 440, 520}, six_rows = {120, 200, 280, 360, 440, 520};

Layout decks(const std::vector<double>& rows) {
  return grid({.kind = "Deck", .pausable = false}, {660, 740, 820, 900}, rows);
}

// 15 columns by 6 rows make 90, and 4 by 5 more in the middle make 110. The top row at 120 isn't
// doubled.
Layout fog_field() {  // twice as thick in the middle
  const std::vector<double> columns = {300, 380, 460,  540,  620,  700,  780, 860,
                                       940, 1020, 1100, 1180, 1260, 1340, 1400};
  return grid({"Fog"}, columns, six_rows) + grid({"Fog"}, {620, 700, 780, 860}, five_rows);
}

const FirstMatch<Layout> layouts{
    {{.levels = {15.50_lv}}, grid({"WeaponRoom"}, {460, 700}, five_rows) + grid({"WeaponRoom"}, {540, 620}, {200, 520})},
    {{.levels = {14.21_lv}}, {{"RandomPot", 620, 320}}},
    {{.levels = {15.42_lv}}, column({.kind = "Fog", .x = 1400, .pausable = false}, six_rows)},
    {{.levels = {15.14_lv}}, column({"LightningOrb", 620, 0, 34}, six_rows)},
    {{.levels = {15.31_lv}}, column({"BrainInVat", 620, 0, 53}, {280, 440})},
    {{.levels = {15.49_lv}}, fog_field()},
    {{.levels = {6.10_lv}},
     {{"Dispenser", 620, 360, 1, 11}, {"Warning", 620, 360, 0, 11}, {"FireRoom2", 540, 360}, {"FireRoom2", 700, 360}}},
    {{.levels = {14.13_lv}},
     column({.kind = "SuperFireWorkDispenser", .x = 300, .type = card::SuperFireWorkDispenser, .pausable = false},
            six_rows)},
    {{.levels = {7.12_lv}}, decks({280, 360, 440})},
    {{.levels = {7.13_lv}}, decks({200, 360, 520})},
    {{.levels = {7.14_lv}}, decks({280, 360, 520})},
    {{.levels = {7.15_lv}}, decks(five_rows)},
    {{.levels = {5.06_lv}}, {{"FireWorkDispenserPro", 300, 160}}},
    {{.levels = {6.24_lv}}, {{"SuperDispenser", 300, 360}}},
    {{.levels = {7.06_lv}}, {{"SuperDispenser", 300, 520}}},
    {{.levels = {15.43_lv}}, {{"Devourer", 300, 360, 32}}},
    {{.levels = {5.19_lv}},
     column({.kind = "Obsidian", .x = 300, .type = card::Obsidian, .pausable = false}, {160, 480})},
};

// The fields are written by name once the object has been made, so its creation can't read them
// yet. A type of 0 is not written, and the object keeps its own.
Instance& place(const Placed& placed) {
  Instance& made = NamedKind(placed.kind).create(placed.x, placed.y, placed.depth);
  if (placed.type) set_field(made, "type", int64_t(placed.type));
  if (!placed.pausable) set_field(made, "pausable", int64_t(0));
  return made;
}

// The lessons of two levels begin with a machine to try them on.
bool lay_lesson(LevelMain& level) {
  // The first test wins: while both are unknown, only the Dispenser is laid.
  if (star_shard_unknown()) place({"Dispenser", 620, 320, 1});
  else if (drive_unknown()) place({"TNT", 700, 320, 9});
  else return false;
  level.ReadySetWeapon = false;
  return true;
}

// Follows the table, because the Dispenser it marks in 6.10 is one of the table's objects.
void finish_layout() {
  if (global::level == 15.31_lv)
    if (Instance* guest = hook::summon_zombie(MonsterId::Berserker, 3, 1)) guest->x = 320;
  if (global::level == 6.10_lv) NamedKind("Dispenser").set("danger", int64_t(1));  // its loss loses the level
}

}  // namespace

// After a lesson neither the table nor finish_layout() has a turn. A level without a row gets an
// empty list.
void lay_level_objects(LevelMain& level) {
  if (lay_lesson(level)) return;
  for (const Placed& placed : layouts.find(situation(), {})) place(placed);
  finish_layout();
}

void lay_sandbox(LevelMain& level) {
  // Counted from 1 like i below, so the third to the tenth card, NoteBlock to Drivenser, become
  // commands.
  constexpr int first_command = 3;
  using namespace card;
  constexpr int cards[] = {Dispenser, Furnace, NoteBlock, GravitationBomb, Doublenser,
                           Devourer,  LilyPad, DreamSilk, StoneFence,      Drivenser};
  for (int i = 1; i <= 10; ++i) {
    Instance& card = place({"Card", 220.0 + 48 * i, 0, cards[i - 1]});
    if (i >= first_command) set_field(card, "command", int64_t(1));
  }
  // One step of 48 beyond the tenth card: 220 + 48 * 11 = 748.
  place({"PickaxeSlot", 748, 0});
  place({.kind = "Button4", .x = 1020, .y = 0, .depth = -780});
  place({.kind = "StarShardSlot", .x = 508, .y = 560, .depth = -760});
  place({"Energy", 220, 0});
  if (world().room() == roomSandbox3) place({"Wither", 800, 392});
  level.shard_count = 10000;
}

void lay_paddle() {
  NamedKind("Mine").set("open", int64_t(0));
  place({.kind = "BoundBoard", .x = 260, .y = 300, .depth = -700});
}

void lay_fog_bank() {
  // One value for each of the 18 columns; change the loop's bound along with it.
  constexpr double thickness[] = {0.82, 0.87, 0.87, 0.9, 0.9, 0.9, 0.9, 0.92, 0.92,
                                  0.9, 0.9, 0.9, 0.87, 0.87, 0.87, 0.82, 0.82, 0.82};
  for (int column = 1; column <= 18; ++column)
    for (int row = 1; row <= 9; ++row) {
      // Columns and rows are 55 apart, each puff shifted by up to 10: the first column begins at
      // 1215, the last at 2150.
      const double x = 1160 + 55 * column + random_whole(0, 10);
      const double y = 70 + 55 * row + random_whole(0, 10);
      Instance& puff = place({.kind = "SmokeCloud", .x = x, .y = y, .depth = -600});
      set_field(puff, "expand_size",
                choose({-0.1, -0.08, -0.05, -0.03, 0.03, 0.05, 0.08, 0.1, 0.12, 0.15, 0.18, 0.2}));
      set_field(puff, "max_alpha", thickness[column - 1]);
      puff.image_angle = random_range(0, 360);
    }
}
