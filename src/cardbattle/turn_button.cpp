#include "core/texts.h"
#include "menus/button.h"
#include "weapon_chess.h"

// Ends the player's turn, and tells whose it is.

static bool players_turn() { return weapon_chess().display_current_side == own_side; }

static void end_turn(Button&) {
  WeaponChess& battle = weapon_chess();
  if (!battle.player_may_act()) return;
  if (battle.holding != Holding::Nothing) battle.put_back();
  chess_switch_turn();
  battle.display_current_side = battle.current_side;
}

static void come_up(Button& button) {
  constexpr double place = 560;
  if (weapon_chess().playing) button.y = place + (button.y - place) * 0.3;
  constexpr int time_to_see = 30;
  if (!players_turn()) button.alarm[0] = time_to_see;  // who can't wait clicks on it, and would end his own turn
  button.greyed = button.alarm[0] > 0;
}

static const ButtonAction action{ButtonType::EndTurn, end_turn, come_up, [](const Button&) {
                                   return ButtonCaption{players_turn() ? global::strEndTurn : global::strOpponentTurn};
                                 }};

void WeaponChess::create_end_turn_button() {
  button_create(300, 600, kind::LargeButton, this, -780, ButtonType::EndTurn, "");
}
