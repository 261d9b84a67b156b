#pragma once

// Machines sound by class (card_table), and some of the monsters' coffins, pots and shields borrow a class.
enum class MachineSound { Placed = 1, Hurt, Broken };
void weapon_play_sound(int sound_class, MachineSound event);
