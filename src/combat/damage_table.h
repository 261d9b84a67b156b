#pragma once
#include "rows.h"

// How much of a blow arrives, by the material that it meets.
enum class Victim : char { Body, Armour, Thing, Machine };  // a Thing: what stands for the monsters, and bosses
double weigh_damage(double amount, DamageType type, Material material, Victim victim);

void hurt_sound_play(Material material, DamageType type, bool cobble = false);
