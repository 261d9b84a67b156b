/*
 * Gives the numbers of the battle's cards and hero powers, and the names of its heroes. `cards` is
 * indexed by card number, and its empty row 0 also answers for numbers outside the table. Price
 * and load time come from a row's own columns where these aren't 0, and otherwise from card_row().
 */
#include "chess_table.h"

#include <algorithm>
#include <iterator>

#include "cards/card_table.h"
#include "core/texts.h"

using enum AttackMode;

namespace {

// Short names for the table. RangeShape, Race and ChessTarget can't be opened with `using enum`
// beside AttackMode, because each has a None of its own and these would clash.
constexpr auto Spell = ChessCardKind::Spell;
constexpr auto Line = RangeShape::Line, Area = RangeShape::Area;
constexpr auto Mech = Race::Mech;
// Columns left out of a row keep the defaults of ChessCardRow: the furnace is a familiar with 3
// health, no attack and an income of 25. Columns that are given must follow the order of the
// struct's fields. A new row also needs a higher last_chess_card, which the static_assert compares
// with the table.
constexpr auto Place = ChessTarget::Place, Friendly = ChessTarget::Friendly, AnyFamiliar = ChessTarget::AnyFamiliar;

// clang-format off
constexpr ChessCardRow cards[] = {
    {},
    /* dispenser */        {.attack = 2, .health = 4, .mode = Ranged, .shape = Line, .race = Mech},
    /* furnace */          {.income = 25},
    /* obsidian */         {.health = 10, .taunt = true},
    /* mine TNT */         {.kind = Spell, .own_price = 25, .face = 3, .target = Place},
    /* small dispenser */  {.own_price = 50, .attack = 3, .mode = Ranged, .range = 3, .shape = Line, .taunt = true,
                            .terrestrial = true, .race = Mech},
    /* moonlight sensor */ {.stealth = true, .race = Mech, .income = 15, .full_moon_income = 25},
    /* glowstone */        {.attack = 1, .mirror_shield = true, .glows = true},
    /* impiston */         {.own_price = 200, .attack = 3, .health = 5, .mode = Melee, .range = 1, .pounce = true,
                            .race = Mech},
    /* TNT */              {.own_price = 150, .attack = 3, .mode = Blast, .range = 1, .shape = Area, .taunt = true,
                            .infiltration = true},
    /* soul forge */       {.attack = 4, .mode = Ranged, .shape = Line, .face = 4},
    /* silvenser */        {.attack = 1, .mode = Ranged, .shape = Line, .race = Mech},
    /* magichest */        {.mode = Blast, .range = 1, .shape = Line, .pounce = true},
    /* lily pad */         {.aquatic = true},
    /* drivenser */        {.own_price = 150, .attack = 3, .mode = Ranged, .shape = Line, .race = Mech, .face = 3},
    /* gravity block */    {.stealth = true, .terrestrial = true},
    /* vortex hopper */    {.kind = Spell, .aquatic = true, .target = AnyFamiliar},
    /* pistenser */        {.attack = 3, .mode = Ranged, .shape = Line, .pounce = true, .race = Mech},
    /* totenser */         {.attack = 1, .mode = Ranged, .shape = Line, .race = Mech},
    /* dream crystal */    {.health = 6, .taunt = true},
    /* dream silk */       {.target = Friendly},
    /* wooden dropper */   {.attack = 3, .mode = Ranged, .shape = Line, .race = Mech},
    /* spike block */      {.attack = 1, .mode = Melee, .stealth = true, .infiltration = true, .terrestrial = true},
    /* stone dropper */    {.attack = 1, .mode = Ranged, .shape = Line, .race = Mech},
    /* thunder drum */     {},
    /* golden apple */     {.kind = Spell, .target = AnyFamiliar},
    /* tesla coil */       {.attack = 3, .mode = Electric, .range = 2, .race = Mech},
    /* stone fence */      {.kind = Spell, .target = AnyFamiliar},
    /* giant bowl */       {},
    /* note block */       {.attack = 1, .mode = Ranged, .shape = Line, .race = Mech},
    /* gravitation bomb */ {.mode = Blast, .range = 1, .shape = Area},
    /* doublenser */       {.attack = 3, .mode = Ranged, .shape = RangeShape::None, .race = Mech},
    /* devourer */         {.kind = Spell, .own_price = 150, .own_load_time = 3, .face = 3, .target = AnyFamiliar},
};
// clang-format on
static_assert(std::size(cards) == last_chess_card + 1);

}  // namespace

// Card -1 or 33 yields row 0, whose defaults describe a familiar with 3 health and no attack.
const ChessCardRow& chess_card(int card) { return cards[card >= 0 && card <= last_chess_card ? card : 0]; }

int chess_get_price(int card) {
  const int own = chess_card(card).own_price;
  // 0 stands for not set, so own_price can't make a card free. The small dispenser costs its own
  // 50, while the furnace costs what card_row() says.
  return own ? own : card_row(card).price;
}
int chess_get_load_time(int card) {
  const int own = chess_card(card).own_load_time;
  return own ? own : card_row(card).cooldown;
}

// Any power other than Knowledge costs 25, even one with an unknown number.
int chess_get_power_cost(int power) { return power == Knowledge ? 0 : 25; }
ChessTarget chess_power_target(int power) { return power == IronPickaxe ? Friendly : ChessTarget::None; }

const std::string& chess_get_hero_name(int hero) {
  static const std::string* const names[] = {&global::strVillager, &global::strSteve,   &global::strSteve,
                                             &global::strOrant,    &global::strOrvasel, &global::strArtice,
                                             &global::strMegotten, &global::strAgerz,   &global::strWarphas,
                                             &global::strAnna,     &global::strPlancess};
  // Numbers outside the list go to its nearest end: -1 gives the first name and 20 the last. The
  // size is cast to int because std::clamp needs its three arguments to be of one type.
  return *names[std::clamp(hero, 0, int(std::size(names)) - 1)];
}
