/*
 * Places the machines that certain levels begin with and tells how much energy their battle starts
 * with. Most layouts are text: lay() splits each row into words, the position of a word gives the
 * column, and signs turns the word into a machine. lay_puzzle_board() looks for such a board first
 * and only then tries the two layouts written as code. board_energy() searches the same table by
 * itself, so neither has to run before the other. Both are reached through hooks, answered while
 * the constants here are initialised.
 */
#include <algorithm>
#include <sstream>

#include "combat/factories.h"
#include "kinds.h"
#include "level/energy.h"
#include "level/hooks.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "machinery/kinds.h"

// The machines that stand there already where the player sends the monsters, and those of two other levels.

namespace {

// Each is written by four letters of its name.
struct Sign {
  // Compared as a whole with a word of a board, so the length is free: orb and vat have three
  // letters. A dot can't serve, since lay() takes it for an empty cell.
  std::string_view letters;
  KindName machine;
};
// clang-format off
constexpr Sign signs[] = {
    {"anti", "AntiGravityBlock"}, {"appl", "GoldenApple"}, {"beac", "Beacon"}, {"crys", "DreamCrystal"},
    {"disp", "Dispenser"}, {"dble", "Doublenser"}, {"drop", "StoneDropper"}, {"fire", "HellFire"}, {"furn", "Furnace"},
    {"gatl", "GatlingDispenser"}, {"glow", "Glowstone"}, {"impi", "Impiston"}, {"magi", "Magichest"},
    {"mine", "MineTNT"}, {"note", "NoteBlock"}, {"obsi", "Obsidian"}, {"orb", "LightningOrb"}, {"pist", "Pistenser"},
    {"puls", "Pulsenser"}, {"pult", "StonePult"}, {"real", "RealSilvenser"}, {"rock", "FireWorkDispenser"},
    {"silv", "Silvenser"}, {"smal", "SmallDispenser"}, {"soft", "RealSmallDispenser"}, {"soul", "SoulForge"},
    {"spik", "SpikeBlock"}, {"supr", "SuperFireWorkDispenser"}, {"tomb", "Necrotombstone"}, {"tote", "Totenser"},
    {"trip", "Tripenser"}, {"vase", "RandomChina"}, {"vat", "BrainInVat"},
};

// The two energies go different ways: lay() sets energy_before at once, while energy is only
// handed out by board_energy(). With the vases that is 1500 at first and 2400 for the battle.
struct Board {
  double energy;                     // with which the battle begins
  // The words are split at any run of spaces. Rows of one board may differ in length: on 15.307
  // the first has nine cells, the others five.
  std::array<const char*, 5> rows;   // from the house to the right; a dot is an empty cell
  double energy_before = 150;        // shown while cards are chosen
};
constexpr std::array<const char*, 5> full_of_vases = {
    "vase vase vase vase vase vase vase vase",
    "vase vase vase vase vase vase vase vase",
    "vase vase vase vase vase vase vase vase",
    "vase vase vase vase vase vase vase vase",
    "vase vase vase vase vase vase vase vase"};

// A level without an entry gets null from find(), which both users below test for.
const FirstMatch<Board> boards{
    {{.levels = {6.06_lv}}, {800, {
        "tomb tomb furn tomb orb  .    .    .    dble",
        "trip furn furn glow soft .    .    .    dble",
        "tomb note beac furn soft .    .    .    dble",
        "trip note beac glow soft .    .    .    dble",
        "puls real furn note soft .    .    .    dble"}}},
    {{.levels = {15.301_lv}}, {150, {
        "furn furn real disp",
        "furn magi disp disp",
        "furn disp disp furn",
        "furn disp magi real",
        "furn magi furn furn"}}},
    {{.levels = {15.302_lv}}, {150, {
        "furn furn furn furn",
        "tomb tomb tomb tomb",
        "tomb tomb glow tomb",
        "tomb tomb tomb tomb",
        "furn furn glow furn"}}},
    {{.levels = {15.303_lv}}, {150, {
        "furn real soul real obsi",
        "dble furn soul glow obsi",
        "furn real appl soul obsi",
        "dble soul furn real obsi",
        "furn soul real tomb obsi"}}},
    {{.levels = {15.304_lv}}, {150, {
        "disp furn tote crys",
        "disp disp real crys",
        "furn real furn crys",
        "furn furn furn crys",
        "tote furn disp crys"}}},
    {{.levels = {15.305_lv}}, {150, {
        "disp real real furn",
        "disp furn anti disp",
        "disp furn furn disp",
        "disp furn disp furn",
        "rock furn disp rock"}}},
    {{.levels = {15.306_lv}}, {150, {
        "fire furn spik disp furn",
        "furn furn drop disp disp",
        "disp fire real furn furn",
        "furn magi magi crys spik",
        "furn drop crys spik disp"}}},
    {{.levels = {15.307_lv}}, {150, {
        "furn furn furn impi furn .    .    .    supr",
        "note note note tomb obsi",
        "note note note tomb impi",
        "note note note tomb obsi",
        "furn furn impi furn impi"}}},
    {{.levels = {15.308_lv}}, {150, {
        "drop furn spik real furn",
        "furn furn fire soft real",
        "soft drop trip dble furn",
        "dble glow anti spik spik",
        "dble puls drop soft real"}}},
    {{.levels = {15.309_lv, 15.316_lv}}, {2400, full_of_vases, 1500}},
    {{.levels = {15.311_lv}}, {150, {
        "smal mine magi furn magi tote",
        "furn mine furn furn magi dble",
        "furn dble obsi furn fire disp",
        "beac disp mine furn furn disp",
        "furn magi real mine trip anti"}}},
    {{.levels = {15.312_lv}}, {1500, {
        "dble furn vat rock rock rock",
        "dble furn vat impi impi obsi",
        "dble glow vat furn impi obsi",
        "dble supr vat impi obsi obsi",
        "dble glow vat furn impi obsi"}}},
    {{.levels = {15.313_lv}}, {150, {
        "furn rock dble furn furn anti",
        "furn rock pist pist dble anti",
        "rock rock dble rock glow anti",
        "pist dble rock glow furn anti",
        "furn pist dble dble dble anti"}}},
    {{.levels = {15.314_lv}}, {1800, {
        "pult furn gatl silv real spik",
        "pult silv gatl real real spik",
        "pult furn gatl real real spik",
        "pult silv gatl real furn spik",
        "pult furn gatl silv silv spik"}}},
    {{.levels = {15.315_lv}}, {1500, {
        "rock rock tomb tomb furn spik soft",
        "furn spik tomb rock spik spik smal",
        "furn rock spik furn smal tomb furn",
        "tomb furn rock spik soft rock smal",
        "furn rock spik soft spik spik soft"}}},
};
// clang-format on

const Kind& machine_called(std::string_view letters) {
  // The letters must stand in signs, as the entry found is read at once; a new word in a board
  // needs its entry there first.
  return NamedKind(std::ranges::find(signs, letters, &Sign::letters)->machine).kind();
}

// The first word of a row stands at 300, the ninth at 940. Number 0, at 220, is kept for the
// brain, which stands 20 further right at 240.
constexpr double column(int number) { return 220 + 80 * number; }

void lay(const Board& board) {
  energy_set(board.energy_before);
  for (int row = 1; row <= 5; ++row) {
    const double z = row_ground(row);
    machine_create(column(0) + 20, z, kind::Brain);
    std::istringstream words(board.rows[row - 1]);
    std::string name;
    // A dot still counts as a column and so keeps the machines behind it in place: on 15.307 three
    // dots follow the fifth machine of the first row, and supr lands in column 9. Cells after the
    // last word stay empty.
    for (int number = 1; words >> name; ++number)
      if (name != ".") machine_create(column(number), z, machine_called(name));
  }
}

// Lamps behind fences, on the water.
void lay_lamps() {
  for (const double z : {232, 472})
    for (const KindName part : {KindName("LilyPad"), KindName("StoneFence"), KindName("Glowstone")})
      machine_create(700, z, NamedKind(part).kind());
}

// Three rows behind orbs, which have suffered already: the more, the harder the level is.
void lay_orbs() {
  struct Post {
    double x;
    const Kind& machine;
    double health = 0;  // 0: all of it
  };
  // At least 1, so that the divisions below neither raise the health nor divide by zero. With a
  // difficulty of 2 the orbs at 390 and 550 start with 3500 and 2500.
  const double worn = std::max(1, level_main()->difficulty);
  // Steps of 80, with 630 left free. The orb at 710 has 1 health whatever the difficulty.
  const Post posts[] = {{310, kind::GatlingDispenser},
                        {390, kind::LightningOrb, 7000 / worn},
                        {470, kind::WoodenFan},
                        {550, kind::LightningOrb, 5000 / worn},
                        {710, kind::LightningOrb, 1}};
  for (int row = 2; row <= 4; ++row)
    for (const Post& post : posts) {
      Machine& machine = machine_create(post.x, row_ground(row), post.machine);
      // A post without a health of its own keeps what machine_create() gave it.
      if (post.health) machine.hp = post.health;
    }
}

void lay_puzzle_board() {
  constexpr OnLevels lamps{2.15_lv}, orbs{15.58_lv};
  if (const Board* board = boards.find(situation())) lay(*board);
  else if (lamps()) lay_lamps();
  else if (orbs()) lay_orbs();
}
double board_energy() {
  const Board* board = boards.find(situation());
  return board ? board->energy : 0;
}
// The order counts here: the second hook is answered only if the first call returned true.
const bool answered = hook::lay_puzzle_board.answer(lay_puzzle_board) && hook::board_energy.answer(board_energy);

}  // namespace
