#pragma once
#include "runtime/hook.h"

class Enemy;

// What fights ask of the folders above this one.
namespace hook {
inline constinit Hook<void(int type)> almanac_unlock;      // menus/: a monster was met
inline constinit Hook<void(Enemy& carrier)> give_burden;   // waves/: a pot or a barrel, to those that carry one
}
