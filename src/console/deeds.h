#pragma once
#include "core/kind_names.h"

// What commands of the console and keys of the overlay have in common.
void bring_final_wave();
void set_wave(int wave);  // and lets it come at once
void add_energy(double amount);
void reload_cards(double progress = 9999);  // 0: all begin to recharge
void change_card();                         // asks which one, and into what
void throw_item(KindName item);             // from the pointer
void ask_game_speed();
