#pragma once
#include "core/monster_id.h"
#include "runtime/hook.h"

// What fights ask of the folders above this one.
class Machine;

namespace hook {
inline constinit Hook<void(Machine&)> take_card_attributes;  // cards/: type, material, sounds, what it is immune to
inline constinit Hook<void(MonsterId type)> almanac_unlock;  // menus/: a monster was met
}  // namespace hook
