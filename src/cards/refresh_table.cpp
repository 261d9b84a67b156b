/*
 * Draws a replacement for a card from the weighted deck of the current level. The table pairs
 * levels with decks, the number beside a card being its weight, and refreshed_card looks up the
 * present situation in it. To give another level a deck, a row is enough.
 */
#include "refresh_table.h"

#include "core/card_numbers.h"
#include "core/weighted_cards.h"
#include "level/level_table.h"

using namespace card;

// clang-format off
static const FirstMatch<Deck> refresh_table{
    {{.levels = {2.11_lv}},
     {Glowstone, {TNT, 2}, {LilyPad, 10}, {Drivenser, 10}, {GravityBlock, 5}, {VortexHopper, 10}, {Pistenser, 5},
      {Totenser, 10}, {DreamCrystal, 9}, {DreamSilk, 5}}},
    {{.levels = {2.15_lv}},
     {Glowstone, Impiston, TNT, Magichest, {LilyPad, 5}, {GravityBlock, 2}, {VortexHopper, 2}, {Pistenser, 6},
      {DreamCrystal, 4}, DreamSilk, {SpikeBlock, 2}, {TeslaCoil, 5}, {StoneFence, 4}, {NoteBlock, 4},
      GravitationBomb, {Devourer, 9}, DesirePot, {Tripenser, 3}, {WoodenFan, 2}, {FireWorkDispenser, 3}}},
    {{.levels = {3.18_lv}}, {DesirePot}},
    {{.levels = {6.11_lv}},
     {{Glowstone, 2}, TNT, {SoulForge, 3}, Magichest, Drivenser, {TeslaCoil, 4}, {StoneFence, 3}, {LightningOrb, 2},
      Beacon, Pagoda, {PermanentIce, 2}, {FireDispenser, 2}}},
    {{.levels = {6.15_lv}},
     {{Glowstone, 2}, TNT, SoulForge, Magichest, Totenser, {TeslaCoil, 2}, StoneFence, NoteBlock, LightningOrb,
      Beacon, Tripenser, Pagoda, PermanentIce}},
    {{.levels = {6.18_lv}},
     {Dispenser, {Glowstone, 2}, TNT, Magichest, Totenser, StoneDropper, ThunderDrum, {TeslaCoil, 2},
      {StoneFence, 2}, Necrotombstone, LightningOrb, DesirePot, Beacon, Tripenser, {FireWorkDispenser, 2}, Pagoda,
      PermanentIce}},
};
// clang-format on

double refreshed_card(double card) {
  // The old card has no influence on the draw, so it may come up again. In 3.18 the deck holds
  // nothing but DesirePot, which each card becomes; where no row fits, the card is returned
  // unchanged.
  const Deck* cards = refresh_table.find(situation());
  return cards ? draw_card(*cards) : card;
}
