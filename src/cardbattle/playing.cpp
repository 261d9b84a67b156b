/*
 * Carries out a played card or hero power: it takes the energy, changes the battle at once and
 * reports each effect through chess_animate for the screen to show. A card is paid for first, then
 * takes effect, then may cost fatigue, and the auras come last. The play functions refuse nothing
 * except a finished game, so callers must ask beforehand whether the card or power may be used.
 */
#include <algorithm>

#include "battle.h"
#include "core/card_numbers.h"
#include "runtime/world.h"

using enum ChessAnimation;

// Cards and powers of the heroes.

int chess_card_charge(int side, int order) {
  // The result can be negative: a price of 30 with a discount of 50 gives -20.
  const ChessBattle& battle = chess_battle();
  return chess_get_price(battle.hands[side][order]) - battle.discount[side];
}
int chess_card_load_left(int side, int order) {
  const ChessBattle& battle = chess_battle();
  // Turns beyond the load time don't count: a load time of 2 after 3 turns leaves 0, not -1, and
  // chess_card_loaded() tests for exactly 0.
  return std::max(0, chess_get_load_time(battle.hands[side][order]) - battle.turns_loaded[side][order]);
}
bool chess_card_affordable(int side, int order) {
  const ChessBattle& battle = chess_battle();
  // With the floor of 0, a side whose energy is below 0 can afford nothing, however cheap the
  // card.
  return !battle.game_over && battle.energy[side] >= std::max(0, chess_card_charge(side, order));
}
bool chess_card_loaded(int side, int order) {
  return !chess_battle().game_over && chess_card_load_left(side, order) == 0;
}
bool chess_card_playable(int side, int order) {
  return chess_card_affordable(side, order) && chess_card_loaded(side, order);
}

static void play_familiar(int card, int side, int order, int charge, ChessCell cell) {
  constexpr int driven = 3;
  Familiar* there = familiar_at(cell);
  // A Drivenser played onto another Drivenser, of either side, adds 3 attack to the one that
  // stands there and creates no new piece.
  if (there && card == card::Drivenser && there->type == card) {
    there->buffed_attack += driven;
    chess_animate({.animation = DriveGears, .subject = there->id()});
  }
  // A cell holds one familiar, so an occupied one ends the play here.
  if (there) return;
  Familiar& familiar = familiar_create(card, cell, side);
  chess_animate({.animation = SummonDrop, .subject = familiar.id(), .value0 = double(order), .value1 = double(charge)});
  // Follows SummonDrop, so that whatever it reports is told after the arrival.
  trip_mine(familiar);
}

// What the opponent plays is held up first; its effect is seen meanwhile.
static void play_spell(int card, int side, int charge, ChessCell cell) {
  Familiar* target = familiar_at(cell);
  const InstanceId object = target ? target->id() : InstanceId{};
  const bool held_up = side != own_side;
  // A scene marked inside belongs to the preview told just before it. The own side gets no
  // preview, so its scenes must stand alone, and held_up decides both.
  if (held_up)
    chess_animate({.animation = CardPreview, .object = object, .value0 = double(charge), .value1 = double(card)});
  if (card == card::MineTNT) {
    chess_battle().mines.push_back(cell);
    chess_animate(
        {.animation = MineLaying, .value0 = cell_x(cell.rank), .value1 = cell_y(cell.row), .inside = held_up});
  }
  if (card == card::Devourer && target) {
    // Told before the destruction, while the target is certain to exist.
    chess_animate({.animation = Saw, .object = object, .inside = held_up});
    chess_destroy(*target);
  }
}

static void tire(int side) {
  // The count already includes the card being played. At the limit the damage is 0, one card
  // beyond it costs 1, the next 2, and so on.
  const int damage = chess_battle().used_cards_count[side] - fatigue_limit;
  if (damage <= 0) return;
  world().each<Hero>(kind::Hero, [&](Hero& hero) {
    if (hero.side != side) return;
    chess_animate({.animation = FatigueStrike, .object = hero.id(), .value0 = double(damage)});
    chess_deal_damage(hero, damage);
  });
}

void chess_play_card(int side, int order, ChessCell cell) {
  ChessBattle& battle = chess_battle();
  if (battle.game_over) return;
  // The charge must be read before the discount is cleared below, or the card would cost its full
  // price.
  const int card = battle.hands[side][order], charge = chess_card_charge(side, order);
  battle.energy[side] -= charge;
  // Clears the discount of both sides, whichever of them played.
  battle.discount = {};
  battle.turns_loaded[side][order] = 0;
  ++battle.used_cards_count[side];
  chess_animate({.animation = EnergySpend, .value0 = double(charge), .value1 = double(side)});
  chess_animate({.animation = PlayedCardCount, .value0 = double(side)});
  if (chess_card(card).kind == ChessCardKind::Spell) play_spell(card, side, charge, cell);
  else play_familiar(card, side, order, charge, cell);
  tire(side);
  // Comes last because the effect and the fatigue may have changed who is on the board.
  chess_apply_auras();
}

void chess_use_hero_power(HeroPower& power, Familiar* target) {
  constexpr int saving = 50;
  ChessBattle& battle = chess_battle();
  if (battle.game_over) return;
  const int cost = chess_get_power_cost(power.type);
  const InstanceId object = target ? target->id() : InstanceId{};
  const bool held_up = power.side != own_side;
  battle.energy[power.side] -= cost;
  power.used = true;
  chess_animate({.animation = EnergySpend, .value0 = double(cost), .value1 = double(power.side)});
  if (held_up)
    chess_animate({.animation = HeroPowerPreview,
                   .subject = power.id(),
                   .object = object,
                   .value0 = double(cost),
                   .value1 = double(power.type)});
  // Without a target the energy is still spent and the power still counts as used, but nothing is
  // struck.
  if (power.type == IronPickaxe && target) {
    chess_animate({.animation = PickaxeStrike, .object = object, .inside = held_up});
    chess_destroy(*target);
  }
  // Stays until the next card is played by either side, when chess_play_card() clears it.
  if (power.type == Knowledge) battle.discount[power.side] = saving;
  chess_animate({.animation = PowerShutter, .subject = power.id(), .value0 = 1});
}
