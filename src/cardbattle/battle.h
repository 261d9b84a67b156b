#pragma once
#include <array>
#include <vector>

#include "core/difficulty.h"
#include "level/stages.h"
#include "menus/side_game.h"
#include "pieces.h"
#include "scenes.h"

// The state of a card battle, and nothing that draws, sounds or waits: two computers can play one without a frame. Two
// sides take turns; a hand is never used up, its cards only load anew.

inline constexpr int own_side = 0;  // the player's; he plays from the left
inline constexpr int hand_size = 10;
inline constexpr int fatigue_limit = 100;  // each further card hurts the hero who plays it

class ChessBattle : public SideGame {
 public:
  int row_count = 5;
  int time = daytime::day;  // some familiars rest by day
  int difficulty = difficulty::normal;
  int current_side = 1;  // the opponent begins
  bool game_over = false, victory = true;
  std::array<int, 2> energy{250, 250};
  std::array<int, 2> used_cards_count{};
  std::array<std::array<int, hand_size>, 2> hands{};
  std::array<std::array<int, hand_size>, 2> turns_loaded{};  // its side's turns since it was played
  std::array<int, 2> discount{};  // on a side's next card in this turn; any card that is played ends both
  std::vector<ChessCell> mines;   // nobody sees them, and they belong to nobody

  FIELDS(SideGame, row_count, time, difficulty, current_side, game_over, victory, energy, used_cards_count, hands,
         turns_loaded, discount, mines)

  void create() override;
  // Everything that the player should see happen passes here, at the moment at which it happens by the rules.
  virtual void show(const ChessScene&) {}
};
ChessBattle& chess_battle();

// Turns
void chess_start_turn(int side);
void chess_switch_turn();
void chess_apply_auras();  // attacks, shields and hiding places, by what stands on the board now
void chess_check_game_over();

// What the rules allow is asked before: legality.h.
void chess_play_card(int side, int order, ChessCell cell);
void chess_use_hero_power(HeroPower& power, Familiar* target);
void chess_attack(Chess& attacker, Chess& defender);
void chess_set_off(Familiar& bomb);
void familiar_move(Familiar& familiar, ChessCell cell);

// What comes of it
void chess_deal_damage(Chess& receiver, int damage);
void chess_destroy(Familiar& familiar);
void trip_mine(Familiar& familiar);  // if one lies under it
double chess_blast_radius(const Chess& bomb);

int chess_card_charge(int side, int order);     // below 0 it gives energy
int chess_card_load_left(int side, int order);  // turns
bool chess_card_affordable(int side, int order);
bool chess_card_loaded(int side, int order);
bool chess_card_playable(int side, int order);

// The computer plays the whole turn of whoever's turn it is.
void chess_ai_execute();
