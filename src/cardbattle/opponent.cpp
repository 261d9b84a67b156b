/*
 * Plays a whole turn for the current side. Every piece first gets a number, stored in its danger
 * field, and all later choices compare these numbers: which row a card goes to, whom to strike,
 * where to walk. What a familiar may do is asked of the same legality functions that bind the
 * player. Each attempt reports whether it did something, and the turn goes on in passes over
 * cards, strikes and walks until a pass achieves nothing.
 */
#include <algorithm>
#include <optional>

#include "core/card_numbers.h"
#include "legality.h"
#include "runtime/world.h"

// The computer's way to play. It never looks ahead: it gives everybody on the board a danger, then lays cards, strikes
// at the greatest danger within reach and walks to where it reaches the most of it, until nothing is left to do.

using namespace card;

namespace {

// --- Danger

// Of its strength, by how far it reaches.
double reach_share(const ChessCardRow& card) {
  if (card.shape == RangeShape::Line && card.range < rank_count) return 1 - card.range / 8.0;
  if (card.shape == RangeShape::Area) return 1 - card.range / 4.0;
  return 1;
}

// For a familiar without taunt, lost health raises the danger, so wounded ones are finished off
// first. With full reach, attack 3 and 2 of 4 health left it comes to 300 + 200 - 80 = 420. Taunt
// turns the last part into +40 and makes 540.
double familiar_get_danger(const Familiar& familiar) {
  const ChessCardRow& card = familiar.card();
  double danger = 0;
  if (card.mode != AttackMode::None) danger += 100 * familiar.attack * reach_share(card);
  danger += 50 * familiar.max_health + (card.taunt ? 20 : -40) * familiar.current_health;
  danger += familiar.income() / 25.0 * 10;
  bool threatened = false;
  world().each<Familiar>(kind::Familiar, [&](const Familiar& other) {
    const bool foe = other.side != familiar.side;
    if (card.glows && next_to(familiar.cell, other.cell)) danger += 0.75 * (foe ? other.danger : -other.danger);
    // A foe is a threat only if it could strike at this very moment, which takes its side's turn,
    // an action left and enough reach. Without any such foe the danger rises by 100.
    threatened |= foe && allowed(chess_why_not_attack(other, familiar));
  });
  return threatened ? danger : danger + 100;
}

// A hero's danger is fixed at one of two values, so a familiar judged above 300 is struck before a
// healthy hero, while one at 12 health or less outweighs everything under 600.
void judge_everybody() {
  constexpr int nearly_beaten = 12;
  world().each<Familiar>(kind::Familiar, [](Familiar& familiar) { familiar.danger = familiar_get_danger(familiar); });
  world().each<Hero>(kind::Hero, [](Hero& hero) { hero.danger = hero.current_health <= nearly_beaten ? 600 : 300; });
}

// --- Cards

// A card that it plays, and where it lays it.
struct Play {
  int card;
  int first, ranks;  // counted from its own edge
  int direction;     // 1 forward
  int lookout;       // ranks ahead whose danger decides about the row; 0: the first free cell will do
};
// Cards further up get the first chance at the energy. Ranks are tried from first on in the given
// direction: MoonlightSensor takes 3, then 4, SmallDispenser 4, then 3. A lookout of 9 covers the
// whole row. Devourer needs no numbers, as chess_ai_devour picks a target instead of a free cell.
constexpr Play in_order[] = {
    {Furnace, 1, 1, 1, 0},
    {MoonlightSensor, 3, 2, 1, 0},
    {Obsidian, 4, 1, -1, 9},
    // Goes to whom it eats
    {Devourer},
    {Dispenser, 1, 1, 1, 9},
    {Impiston, 1, 1, 1, 9},
    {SmallDispenser, 4, 2, -1, 3},
};

// Counts only foes in the same row and at least one rank ahead; one at the same rank or behind
// adds nothing.
double danger_ahead(ChessCell cell, int forward, int ranks) {
  double danger = 0;
  world().each<Familiar>(kind::Familiar, [&](const Familiar& familiar) {
    const int ahead = (familiar.cell.rank - cell.rank) * forward;
    const bool foe = familiar.side != chess_battle().current_side;
    if (foe && familiar.cell.row == cell.row && ahead >= 1 && ahead <= ranks) danger += familiar.danger;
  });
  return danger;
}

std::optional<ChessCell> chess_ai_locate(const Play& play) {
  const ChessBattle& battle = chess_battle();
  const int forward = battle.current_side == own_side ? 1 : -1;
  std::optional<ChessCell> best;
  // Starting below 0 lets a row without foes qualify. Of equal cells the first one tried stays, so
  // the order of ranks in the table and then the lowest row decide.
  double most = -100;
  for (int i = 0; i < play.ranks; ++i) {
    const int from_edge = play.first + i * play.direction;
    // The table is written from the player's side and mirrored for the other: 4 from the edge is
    // rank 4 for one and rank 5 for the other.
    const int rank = forward > 0 ? from_edge : rank_count + 1 - from_edge;
    for (int row = 1; row <= battle.row_count; ++row) {
      const ChessCell cell{rank, row};
      if (familiar_at(cell)) continue;
      if (!play.lookout) return cell;
      const double danger = danger_ahead(cell, forward, play.lookout);
      if (danger > most) most = danger, best = cell;
    }
  }
  return best;
}

// Furnace and MoonlightSensor share one limit: together they may number as many as the board has
// rows. The second Impiston is the last, and either one is laid only with more than 75 energy in
// store.
bool wants_more(int card) {
  const ChessBattle& battle = chess_battle();
  const int side = battle.current_side;
  constexpr int impistons = 2, kept_back = 75;
  if (card == Impiston) return count_familiars(card, side) < impistons && battle.energy[side] > kept_back;
  int number = count_familiars(card, side);
  if (card == MoonlightSensor) number += count_familiars(Furnace, side);
  if (card == Furnace) number += count_familiars(MoonlightSensor, side);
  return number < battle.row_count;
}

bool chess_ai_summon_familiar(const Play& play, int order) {
  const int side = chess_battle().current_side;
  if (!chess_card_playable(side, order) || !wants_more(play.card)) return false;
  const auto cell = chess_ai_locate(play);
  if (cell) chess_play_card(side, order, *cell);
  return cell.has_value();
}

// Of equal ones the youngest.
template <typename Piece, typename Wanted>
Piece* most_dangerous(const Kind& kind, double at_least, Wanted&& wanted) {
  Piece* best = nullptr;
  world().each<Piece>(kind, [&](Piece& piece) {
    // at_least is both the threshold and the best so far. A piece that just equals it is accepted,
    // so 300 is enough for the Devourer, and a later equal one replaces an earlier.
    if (piece.danger < at_least || !wanted(piece)) return;
    at_least = piece.danger;
    best = &piece;
  });
  return best;
}

bool chess_ai_devour(int order) {
  constexpr double worth_it = 300;
  const int side = chess_battle().current_side;
  if (!chess_card_playable(side, order)) return false;
  const Familiar* target = most_dangerous<Familiar>(kind::Familiar, worth_it, [&](const Familiar& familiar) {
    return familiar.side != side && allowed(chess_why_not_target(chess_card(Devourer).target, familiar));
  });
  if (target) chess_play_card(side, order, target->cell);
  return target != nullptr;
}

// A power that costs less than usual goes to the first card that is ready, even if that can't be played after all.
void use_cheap_power(int side, int order) {
  constexpr int usual_cost = 25;
  world().each<HeroPower>(kind::HeroPower, [&](HeroPower& power) {
    if (power.side == side && !power.used && chess_get_power_cost(power.type) < usual_cost &&
        chess_card_charge(side, order) > 0 && chess_card_loaded(side, order))
      chess_use_hero_power(power, nullptr);
  });
}

// MoonlightSensor and SmallDispenser are kept back by day, Furnace at any other time than day; the
// rest are played whenever possible.
bool fits_time_of_day(int card) {
  const bool day = chess_battle().time == daytime::day;
  if (card == SmallDispenser || card == MoonlightSensor) return !day;
  return card != Furnace || day;
}

bool chess_ai_play_card(const Play& play) {
  const ChessBattle& battle = chess_battle();
  const int side = battle.current_side;
  const auto& hand = battle.hands[side];
  // Finds only the first copy in the hand. Further copies get their chance in the next passes of
  // chess_ai_execute.
  const auto found = std::find(hand.begin(), hand.end(), play.card);
  if (found == hand.end() || !fits_time_of_day(play.card)) return false;
  const int order = static_cast<int>(found - hand.begin());
  use_cheap_power(side, order);
  return play.card == Devourer ? chess_ai_devour(order) : chess_ai_summon_familiar(play, order);
}

// --- Fighters

bool strike(Familiar& familiar) {
  // A glowing familiar can end up below 0 through its neighbours, so the threshold lies lower than
  // that.
  constexpr double anything = -100;
  Chess* target = most_dangerous<Chess>(
      kind::Chess, anything, [&](const Chess& piece) { return allowed(chess_why_not_attack(familiar, piece)); });
  if (target) chess_attack(familiar, *target);
  return target != nullptr;
}

double danger_in_reach(const Familiar& familiar) {
  double danger = 0;
  bool any = false;
  world().each<Chess>(kind::Chess, [&](const Chess& piece) {
    if (!allowed(chess_why_not_attack(familiar, piece))) return;
    any = true;
    danger += piece.danger;
  });
  // With nobody in reach the result lies below the 0 from which walk starts, so such a cell is
  // never chosen.
  return any ? danger : -200;
}

bool walk(Familiar& familiar) {
  if (familiar.card().mode != AttackMode::Melee) return false;
  const ChessCell from = familiar.cell;
  ChessCell best;
  double most = 0;
  for (int rank = 1; rank <= rank_count; ++rank)
    for (int row = 1; row <= chess_battle().row_count; ++row) {
      const ChessCell cell{rank, row};
      if (!allowed(chess_why_not_move(familiar, cell))) continue;
      // chess_why_not_attack reads the cell from the familiar itself, so it is put there for the
      // question. It has to be back before the next chess_why_not_move, which measures from where
      // it really stands.
      familiar.cell = cell;
      const double danger = danger_in_reach(familiar);
      familiar.cell = from;
      // Of equal cells the last one wins, which is the one with the higher rank, then the higher
      // row.
      if (danger >= most) most = danger, best = cell;
    }
  // Ranks and rows on the board count from 1, so 0, 0 means that no cell was found.
  if (best == ChessCell{}) return false;
  familiar_move(familiar, best);
  return true;
}

template <typename Act>
bool each_own(Act&& act) {
  bool acted = false;
  world().each<Familiar>(kind::Familiar, [&](Familiar& familiar) {
    if (familiar.side == chess_battle().current_side) acted |= act(familiar);
  });
  return acted;
}

}  // namespace

// Dangers are judged once and not again between passes. Striking comes before walking because a
// familiar that has walked may not strike any more. The loop ends only because each success uses
// something up, such as energy, a free cell or an action; a new kind of attempt must do so too, or
// return false.
void chess_ai_execute() {
  judge_everybody();
  for (bool acted = true; acted;) {
    acted = false;
    for (const Play& play : in_order) acted |= chess_ai_play_card(play);
    acted |= each_own(strike);
    acted |= each_own(walk);
  }
}
