/*
 * Creates the pieces of the battle, puts them on the grid and finds them again. Familiars and
 * heroes share a parent kind, so one search can go through both. A cell holds the position for the
 * rules, while x and z follow from it for drawing and for measuring shots; familiar_place sets
 * them together and they must not drift apart. The height of the rows depends on the battle's row
 * count, which has to be known before a familiar is placed.
 */
#include "pieces.h"

#include "battle.h"
#include "core/card_numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"

const Kind kind::Chess{"Chess", nullptr, nullptr, {.visible = false}};
const Kind kind::Familiar{"Familiar", &kind::Chess, make<::Familiar>, {.visible = false}};
const Kind kind::Hero{"Hero", &kind::Chess, make<::Hero>, {.visible = false}};
const Kind kind::HeroPower{"HeroPower", nullptr, make<::HeroPower>, {.visible = false}};

// A hero's type tells which hero he is and is no card number, so he gets row 0 of the table
// instead.
const ChessCardRow& Chess::card() const { return chess_card(is_hero() ? 0 : type); }

bool next_to(ChessCell a, ChessCell b) { return std::abs(a.rank - b.rank) <= 1 && std::abs(a.row - b.row) <= 1; }

// A full moon income of 0 means that the card has none, and the usual income stays even after five
// turns.
int Familiar::income() const {
  return card().full_moon_income && moon_phase >= full_moon ? card().full_moon_income : card().income;
}

double cell_x(int rank) { return 40 + cell_size * rank; }
// Keeps the board centred on 320 for any number of rows: five run from 160 to 480, six from 120 to
// 520.
double cell_y(int row) { return (rank_count - chess_battle().row_count) * 40 + cell_size * (row - 1) + 40; }

void familiar_place(Familiar& familiar, ChessCell cell) {
  familiar.cell = cell;
  familiar.x = cell_x(cell.rank);
  familiar.z = cell_y(cell.row) + above_ground;
}

// Some dispensers come with more force than others. On the hardest difficulty only the opponent's do, and all of them.
static int lucky_attack(int card, int side) {
  // The extra 2 goes into buffed_attack, so base_attack still matches the card.
  if (card != card::Dispenser) return 0;
  const bool lucky = chess_battle().difficulty == difficulty::hardest ? side != own_side : chance(1, 2);
  return lucky ? 2 : 0;
}

Familiar& familiar_create(int card, ChessCell cell, int side) {
  auto& familiar = world().create<Familiar>(kind::Familiar, 0, 0);
  const ChessCardRow& row = chess_card(card);
  familiar.type = card;
  familiar.side = side;
  familiar_place(familiar, cell);
  familiar.base_attack = row.attack;
  familiar.buffed_attack = lucky_attack(card, side);
  familiar.max_health = familiar.current_health = row.health;
  familiar.stealth = row.stealth;
  familiar.mirror_shield = row.mirror_shield;
  // Added up here so that the familiar has its strength from the start.
  familiar.attack = familiar.base_attack + familiar.buffed_attack;
  return familiar;
}

Hero& hero_create(int side, int type) {
  constexpr double left = 40, right = 760, ground = 352;
  constexpr int health = 30;
  auto& hero = world().create<Hero>(kind::Hero, side == own_side ? left : right, ground - above_ground);
  hero.type = type;
  hero.side = side;
  hero.z = ground;
  // Row 0 lies off the board, so no cell there ever equals a hero's. His x, 40 or 760, is what
  // cell_x gives for rank 0 or 9, so ranges at him are measured like those at familiars.
  hero.cell = {side == own_side ? 0 : rank_count + 1, 0};
  hero.max_health = hero.current_health = health;
  return hero;
}

HeroPower& hero_power_create(int type, Hero& owner) {
  constexpr double above_its_hero = 100;
  auto& power = world().create<HeroPower>(kind::HeroPower, owner.x, owner.y - above_its_hero);
  power.type = type;
  power.owner = &owner;
  power.side = owner.side;
  return power;
}

Familiar* familiar_at(ChessCell cell) {
  Familiar* found = nullptr;
  world().each<Familiar>(kind::Familiar, [&](Familiar& familiar) {
    if (familiar.cell == cell) found = &familiar;
    // Returning false ends the search at the first match.
    return !found;
  });
  return found;
}

int count_familiars(int card, int side) {
  int number = 0;
  world().each<Familiar>(kind::Familiar,
                         [&](const Familiar& familiar) { number += familiar.type == card && familiar.side == side; });
  return number;
}
