#pragma once
// Until combat/ has them. Goes with stand_ins.cpp.
enum class MachineSound { Placed = 1, Hurt, Broken };
void weapon_play_sound(int sound, MachineSound event);
