/*
 * Answers whether an action is allowed by returning either Allowed or the reason against it, and
 * changes nothing while doing so. Each question runs through its conditions in a fixed order and
 * returns the first that fails, so the order decides which reason the player gets to read. Attacks
 * build on the question whether the piece can act at all, then look at reach, then at stealth. The
 * computer's player asks the same questions, so a change here alters its play too.
 */
#include "legality.h"

#include <algorithm>
#include <cmath>

#include "core/card_numbers.h"
#include "runtime/numbers.h"
#include "runtime/world.h"

using enum ChessAdvice;

static constexpr int actions_in_a_turn = 1;

// The side is asked last, so a piece of the waiting side first gives its own reasons and ends in
// Unknown, never in Allowed. Blast and Electric may act with an attack of 0. Only familiars have
// just_arrived, so the cast needs the is_hero test before it.
ChessAdvice chess_why_not_act(const Chess& piece) {
  const ChessCardRow& card = piece.card();
  const bool resting = !piece.is_hero() && static_cast<const Familiar&>(piece).just_arrived && !card.pounce;
  const bool needs_attack = card.mode != AttackMode::Blast && card.mode != AttackMode::Electric;
  if (piece.actions_taken >= actions_in_a_turn) return JobsDone;
  if (card.mode == AttackMode::None) return UnableAttack;
  if (resting) return NeedOneTurnPreparation;
  if (piece.attack <= 0 && needs_attack) return NoAttack;
  return piece.side == chess_battle().current_side ? Allowed : Unknown;
}

// --- Attacks

static bool strictly_between(double x, double a, double b) { return x > std::min(a, b) && x < std::max(a, b); }

// Heroes are reached from every row, and whoever stands in the way of a shot at them stops it all the same.
static ChessAdvice why_not_along_row(const Chess& attacker, const Chess& defender) {
  if (!defender.is_hero() && defender.cell.row != attacker.cell.row) return OutOfRange;
  // Forward is to the right against the opponent and to the left against the player, so whoever
  // stands behind the attacker gives a negative number. With range 2 the limit is 170: from rank 3
  // at x 280, rank 5 at 440 is 160 ahead and within reach, rank 6 at 520 is not.
  const double ahead = (defender.x - attacker.x) * (defender.side == own_side ? -1 : 1);
  constexpr double tolerance = 10;
  if (ahead <= 0 || ahead > attacker.card().range * cell_size + tolerance) return OutOfRange;
  // A guard has to stand in the attacker's row even when the target is a hero. The target itself
  // doesn't count, so a familiar with taunt can be struck.
  const bool stopped = world().any<Familiar>(kind::Familiar, [&](const Familiar& guard) {
    return guard.card().taunt && guard.side == defender.side && guard.id() != defender.id() &&
           guard.cell.row == attacker.cell.row && strictly_between(guard.x, attacker.x, defender.x);
  });
  return stopped ? BehindTaunt : Allowed;
}

// Hand to hand a hero is only reached from the last rank before him.
static ChessAdvice why_not_nearby(const Chess& attacker, const Chess& defender) {
  // Heroes stand at rank 0 and 9, so this holds at rank 1 or 8. The row plays no part, as a hero's
  // is 0.
  if (defender.is_hero()) return std::abs(defender.cell.rank - attacker.cell.rank) == 1 ? Allowed : OutOfRange;
  const double distance = std::hypot(defender.cell.rank - attacker.cell.rank, defender.cell.row - attacker.cell.row);
  // Rounding lets range 1 cover all eight neighbours: a diagonal one is 1.41 away, which becomes
  // 1. Two ranks and one row away is 2.24 and needs range 2.
  return round_even(distance) <= attacker.card().range ? Allowed : OutOfRange;
}

static ChessAdvice why_not_reached(const Chess& attacker, const Chess& defender) {
  switch (attacker.card().shape) {
    case RangeShape::Line: return why_not_along_row(attacker, defender);
    case RangeShape::Near: return why_not_nearby(attacker, defender);
    default: return InvalidTarget;  // aims at nobody: a bomb goes off where it stands
  }
}

static bool hidden(const Chess& piece) { return !piece.is_hero() && static_cast<const Familiar&>(piece).stealth; }

ChessAdvice chess_why_not_attack(const Chess& attacker, const Chess& defender) {
  if (chess_battle().game_over) return Unknown;
  if (defender.side == attacker.side) return ChooseAnEnemy;
  if (const ChessAdvice advice = chess_why_not_act(attacker); !allowed(advice)) return advice;
  // chess_why_not_act lets Blast and Electric pass without any attack, but striking a single
  // target takes some.
  if (attacker.attack <= 0) return NoAttack;
  if (const ChessAdvice advice = why_not_reached(attacker, defender); !allowed(advice)) return advice;
  // Stealth protects from everything but hand to hand fighting.
  return hidden(defender) && attacker.card().mode != AttackMode::Melee ? Stealth : Allowed;
}

// --- Moves

static bool on_board(ChessCell cell) {
  return cell.rank >= 1 && cell.rank <= rank_count && cell.row >= 1 && cell.row <= chess_battle().row_count;
}

// Straight along a row or a rank. Who has struck may still walk, who has walked may not strike.
ChessAdvice chess_why_not_move(const Familiar& mover, ChessCell cell) {
  const bool straight = cell.row == mover.cell.row || cell.rank == mover.cell.rank;
  // The mover's own cell is refused too, because familiar_at finds the mover there. Whose turn it
  // is isn't asked, so callers offer only familiars of the current side.
  if (!on_board(cell) || familiar_at(cell) || mover.card().mode != AttackMode::Melee || !straight) return InvalidTarget;
  // This passes at 0 and 1 and stops at 2, while chess_why_not_act already stops at 1. The
  // difference is what leaves room for a walk after a strike. Pounce gives no exemption from the
  // wait below, unlike for attacks.
  if (mover.actions_taken > actions_in_a_turn) return JobsDone;
  if (mover.just_arrived) return NeedOneTurnPreparation;
  // Only an enemy with taunt blocks the way; others are walked past.
  const bool stopped = world().any<Familiar>(kind::Familiar, [&](const Familiar& guard) {
    const ChessCell at = guard.cell;
    const bool in_the_way =
        (at.row == cell.row && at.row == mover.cell.row && strictly_between(at.rank, mover.cell.rank, cell.rank)) ||
        (at.rank == cell.rank && at.rank == mover.cell.rank && strictly_between(at.row, mover.cell.row, cell.row));
    return in_the_way && guard.card().taunt && guard.side != mover.side;
  });
  return stopped ? BehindTaunt : Allowed;
}

// --- Cards and powers

static ChessAdvice why_not_on(int card, const Familiar* there) {
  // Drivenser also goes on top of another of its own type, and DreamSilk needs somebody to lie on.
  // All other cards want a free cell.
  if (card == card::Drivenser) return !there || there->type == card ? Allowed : ChooseAnEmptyPlace;
  if (card == card::DreamSilk) return there ? Allowed : InvalidTarget;
  return there ? ChooseAnEmptyPlace : Allowed;
}

ChessAdvice chess_why_not_place(int card, ChessCell cell, bool water) {
  const ChessBattle& battle = chess_battle();
  const ChessCardRow& row = chess_card(card);
  const Familiar* there = familiar_at(cell);
  if (battle.game_over) return Unknown;
  if (row.kind == ChessCardKind::Spell) {
    if (row.target != ChessTarget::Place) return InvalidTarget;
    const bool mined = std::find(battle.mines.begin(), battle.mines.end(), cell) != battle.mines.end();
    return there ? ChooseAnEmptyPlace : mined ? InvalidTarget : Allowed;
  }
  // The last reason counts for most.
  if (water && row.terrestrial) return Terrestrial;
  if (!water && row.aquatic) return Aquatic;
  // The ground is judged before the cell's occupant, and the half of the board comes last: an
  // aquatic card over an occupied dry cell gives Aquatic.
  if (const ChessAdvice advice = why_not_on(card, there); !allowed(advice)) return advice;
  // Ranks 1 to 4 belong to the player, 5 to 8 to the opponent. Sides are 0 and 1, so 1 - own_side
  // is the other one.
  const int half_of = cell.rank <= rank_count / 2 ? own_side : 1 - own_side;
  return half_of == battle.current_side || row.infiltration ? Allowed : ChooseYourPlace;
}

ChessAdvice chess_why_not_target(ChessTarget wanted, const Chess& target) {
  if (target.is_hero()) return ChooseAFamiliar;
  const auto& familiar = static_cast<const Familiar&>(target);
  const bool foreign = familiar.side != chess_battle().current_side;
  // A mirror shield turns away friendly spells as well, whereas stealth hides only from the other
  // side.
  if (familiar.mirror_shield) return MirrorShielded;
  if (familiar.stealth && foreign) return Stealth;
  if (wanted == ChessTarget::Friendly) return foreign ? ChooseAFriendlyFamiliar : Allowed;
  return wanted == ChessTarget::AnyFamiliar ? Allowed : InvalidTarget;
}

ChessAdvice chess_why_not_use(const HeroPower& power) {
  const ChessBattle& battle = chess_battle();
  if (battle.game_over || power.side != battle.current_side) return Unknown;
  if (battle.energy[power.side] < chess_get_power_cost(power.type)) return NotEnoughEnergy;
  return power.used ? HeroPowerOnce : Allowed;
}
