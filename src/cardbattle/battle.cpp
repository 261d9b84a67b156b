/*
 * Runs what belongs to the turns of a battle: setting it up, starting and switching turns, and
 * working out what depends on the board as it stands. The state sits in one ChessBattle in the
 * world, which chess_battle() finds. The rules change it at once and report through
 * chess_animate(), which passes the scenes to show().
 */
#include "battle.h"

#include <algorithm>

#include "core/progress.h"
#include "runtime/world.h"

const Kind kind::ChessBattle{"ChessBattle", &kind::SideGame, make<::ChessBattle>, {.visible = false}};

ChessBattle& chess_battle() { return *world().first<ChessBattle>(kind::ChessBattle); }

void chess_animate(const ChessScene& scene) { chess_battle().show(scene); }

void ChessBattle::create() {
  constexpr std::array<int, hand_size> hand = {1, 3, 4, 5, 6, 7, 8, 9, 14, 32};
  constexpr int player = 1, villager = 0;
  difficulty = global::Difficulty;
  // Indexed by side: the player starts with 150 and the opponent with 300, instead of 250 each.
  if (difficulty == difficulty::hardest) energy = {150, 300};
  hands = {hand, hand};
  hero_power_create(IronPickaxe, hero_create(own_side, player));
  hero_power_create(Knowledge, hero_create(1 - own_side, villager));
}

// --- Turns

static void add_energy(int side, int amount) { chess_battle().energy[side] += amount; }

// What brings energy glows, and the energy is counted where it does. Moonlight is collected before the moon grows.
static void collect_income(Familiar& familiar) {
  if (const int income = familiar.income()) {
    add_energy(familiar.side, income);
    chess_animate({.animation = ChessAnimation::IncomeGlow,
                   .subject = familiar.id(),
                   .value0 = double(income),
                   .value1 = double(familiar.side)});
  }
  if (familiar.card().full_moon_income && familiar.moon_phase < full_moon) {
    ++familiar.moon_phase;
    chess_animate({.animation = ChessAnimation::IncomeGlow, .subject = familiar.id()});
    // Has to follow the glow directly, because `inside` ties it to the newest scene shown before
    // it.
    chess_animate({.animation = ChessAnimation::MoonPhase, .subject = familiar.id(), .inside = true});
  }
}

void chess_start_turn(int side) {
  ChessBattle& battle = chess_battle();
  if (battle.game_over) return;
  world().each<HeroPower>(kind::HeroPower, [&](HeroPower& power) {
    if (power.side != side) return;
    power.used = false;
    chess_animate({.animation = ChessAnimation::PowerShutter, .subject = power.id()});
  });
  if (side == own_side) chess_animate({.animation = ChessAnimation::YourTurn});
  // Only the cards of the side whose turn begins load, while the pieces of both sides get their
  // actions back below.
  for (int& progress : battle.turns_loaded[side]) ++progress;
  world().each<Chess>(kind::Chess, [](Chess& piece) { piece.actions_taken = 0; });
  world().each<Familiar>(kind::Familiar, [](Familiar& familiar) { familiar.just_arrived = false; });
  world().each<Familiar>(kind::Familiar, [&](Familiar& familiar) {
    if (familiar.side == side) collect_income(familiar);
  });
}

void chess_switch_turn() {
  ChessBattle& battle = chess_battle();
  // Cleared before current_side changes, so that the side whose turn ends loses its unused
  // discount.
  battle.discount[battle.current_side] = 0;
  battle.current_side = 1 - battle.current_side;
  chess_start_turn(battle.current_side);
}

// --- What follows from what stands on the board

void chess_apply_auras() {
  world().each<Familiar>(kind::Familiar, [](Familiar& familiar) {
    // Never below 0: a base of 1 with a buff of -3 gives 0. It is set before the early return
    // below, so it is brought up to date even when shield and stealth stay the same.
    familiar.attack = std::max(0, familiar.base_attack + familiar.buffed_attack);
    const bool in_light = world().any<Familiar>(
        kind::Familiar, [&](const Familiar& lamp) { return lamp.card().glows && next_to(lamp.cell, familiar.cell); });
    const bool shielded = in_light || familiar.card().mirror_shield;
    const bool hidden = familiar.stealth && !in_light;  // who has been seen once stays seen
    // Without a change no scene is shown, so calling this again on the same board adds nothing to
    // the queue.
    if (shielded == familiar.mirror_shield && hidden == familiar.stealth) return;
    familiar.mirror_shield = shielded;
    familiar.stealth = hidden;
    chess_animate({.animation = ChessAnimation::StatusUpdate,
                   .subject = familiar.id(),
                   .value0 = double(shielded),
                   .value1 = double(hidden)});
  });
}

void chess_check_game_over() {
  ChessBattle& battle = chess_battle();
  world().each<Hero>(kind::Hero, [&](const Hero& hero) {
    if (hero.current_health > 0) return;
    battle.game_over = true;
    // `victory` starts as true, so if both heroes have fallen the player has lost, in whatever
    // order they are visited.
    if (hero.side == own_side) battle.victory = false;
  });
}
