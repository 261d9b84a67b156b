#pragma once
#include "runtime/hook.h"

// What the waves ask of the folders above this one.
namespace hook {
inline constinit Hook<void()> release_spawners;  // each sends its monster
inline constinit Hook<void(int moment)> dance;   // minigames/: the rhythm level's timeline
inline constinit Hook<void(int colour, int row, int column)> summon_giant_saucer, summon_locked_chest;  // bosses/
inline constinit Hook<void(int action)> giant_action_play;
}  // namespace hook
