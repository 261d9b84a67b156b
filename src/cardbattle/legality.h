#pragma once
#include "advice.h"
#include "battle.h"

// What may be done now, and if not, why not. None of these questions changes anything.

ChessAdvice chess_why_not_act(const Chess& piece);  // to be chosen at all: to attack, to move, to go off
ChessAdvice chess_why_not_attack(const Chess& attacker, const Chess& defender);
ChessAdvice chess_why_not_move(const Familiar& mover, ChessCell cell);
ChessAdvice chess_why_not_place(int card, ChessCell cell, bool water = false);  // a familiar, or a spell for a place
ChessAdvice chess_why_not_target(ChessTarget wanted, const Chess& target);      // by a spell or a hero's power
ChessAdvice chess_why_not_use(const HeroPower& power);

inline bool allowed(ChessAdvice advice) { return advice == ChessAdvice::Allowed; }
