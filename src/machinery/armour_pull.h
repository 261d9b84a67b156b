#pragma once
#include "combat/enemy.h"

// What it wears flies off upwards. False: it wears nothing.
bool pull_armour(Enemy& monster);
