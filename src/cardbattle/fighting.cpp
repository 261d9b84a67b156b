/*
 * Applies blows, blasts, mines and moves to the pieces at once, and hands scenes to chess_animate
 * for showing them. Damage goes through chess_deal_damage, which removes fallen familiars and
 * checks for the end of the battle. Once the game is over, attacks, moves and damage do nothing.
 */
#include "battle.h"
#include "runtime/numbers.h"
#include "runtime/world.h"

using enum ChessAnimation;

void chess_destroy(Familiar& familiar) {
  familiar.remove();
  // Auras are worked out again after the removal, so the others no longer count the one that left.
  chess_apply_auras();
}

void chess_deal_damage(Chess& receiver, int damage) {
  if (chess_battle().game_over) return;
  receiver.current_health -= damage;
  // Health may fall below zero. A hero stays in the world; its fall is left to the check below.
  if (!receiver.is_hero() && receiver.current_health <= 0) chess_destroy(static_cast<Familiar&>(receiver));
  chess_check_game_over();
}

// Two that fight hand to hand both strike, also when the first blow was the last.
void chess_attack(Chess& attacker, Chess& defender) {
  if (chess_battle().game_over) return;
  const AttackMode mode = attacker.card().mode;
  const int damage = attacker.attack;
  // Both strengths are read before any blow, since a death changes auras. A defender with attack 5
  // and health 2 that takes 3 falls to -1 and still answers with 5.
  const int answer = mode == AttackMode::Melee && defender.card().mode == AttackMode::Melee ? defender.attack : 0;
  if (mode == AttackMode::Melee || mode == AttackMode::Ranged)
    chess_animate({.animation = mode == AttackMode::Melee ? MeleeAttack : RangedAttack,
                   .subject = attacker.id(),
                   .object = defender.id(),
                   .value0 = double(damage),
                   .value1 = double(answer)});
  ++attacker.actions_taken;
  chess_deal_damage(defender, damage);
  if (answer) chess_deal_damage(attacker, answer);
}

// A range of 1 reaches one and a half cells from the bomb's middle.
double chess_blast_radius(const Chess& bomb) { return bomb.card().range * cell_size + cell_size / 2; }

void chess_set_off(Familiar& bomb) {
  ChessBattle& battle = chess_battle();
  if (battle.game_over) return;
  ChessScene scene{.animation = AreaBlast, .subject = bomb.id(), .value0 = double(bomb.attack)};
  if (bomb.attack > 0) {
    world().each<Chess>(kind::Chess, [&](Chess& piece) {
      const bool near = point_distance(piece.x, piece.z, bomb.x, bomb.z) < chess_blast_radius(bomb);
      // The end is asked for at each piece, as a hero struck earlier in this loop may have
      // finished the battle.
      if (piece.side == bomb.side || !near || battle.game_over) return;
      scene.struck.push_back(piece.id());
      chess_deal_damage(piece, bomb.attack);
    });
    // The scene is sent after the loop, when its list of struck pieces is complete.
    chess_animate(scene);
  }
  chess_destroy(bomb);
}

void trip_mine(Familiar& familiar) {
  ChessBattle& battle = chess_battle();
  // std::erase both takes the mine away and tells whether there was one; no side is asked.
  if (battle.game_over || !std::erase(battle.mines, familiar.cell)) return;
  chess_animate({.animation = MineBlast, .object = familiar.id()});
  chess_destroy(familiar);
}

void familiar_move(Familiar& familiar, ChessCell cell) {
  if (chess_battle().game_over) return;
  ++familiar.actions_taken;
  familiar_place(familiar, cell);
  // The scene needs the position set by familiar_place, and it goes ahead of a mine's blast so
  // that the hop is seen first.
  chess_animate({.animation = MoveHop, .subject = familiar.id(), .value0 = familiar.x, .value1 = familiar.z});
  trip_mine(familiar);
  chess_apply_auras();
}
