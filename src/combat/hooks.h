#pragma once
#include "core/monster_id.h"
#include "runtime/hook.h"

// What fights ask of the folders above this one.
namespace hook {
inline constinit Hook<void(MonsterId type)> almanac_unlock;      // menus/: a monster was met
}
