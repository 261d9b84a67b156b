#pragma once
#include "runtime/hook.h"

// What fights ask of the folders above this one.
namespace hook {
inline constinit Hook<void(int type)> almanac_unlock;      // menus/: a monster was met
}
