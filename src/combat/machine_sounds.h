#pragma once

// Machines sound by class (card_table).
enum class MachineSound { Placed = 1, Hurt, Broken };
void weapon_play_sound(int sound_class, MachineSound event);
