#pragma once
#include "runtime/hook.h"

// What talks do with bosses that the game doesn't have yet.
namespace hook {
inline constinit Hook<void(int action)> rodezuzureze_action_play;
inline constinit Hook<void(int colour, int row, int column)> summon_GiantUFO;
}  // namespace hook
