#pragma once

// What a machine sounds like: a column of cards/card_table.cpp.
enum SoundClass { Silent, LikeStone, LikeGrass, LikeGlass, LikeWood, LikeCoil, LikeShield };
enum class MachineSound { Placed = 1, Hurt, Broken };
void play_machine_sound(int sound_class, MachineSound event);
