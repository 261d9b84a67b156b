#pragma once

// How long a card takes to be ready, by its cooldown (card_table.h). The first one is waited for once, when the battle
// begins; command cards wait anew in every further round.
enum class Recharge { BattleBegins, Used, NextRound };
int recharge_frames(int cooldown, Recharge when, int difficulty);
