#pragma once
#include "runtime/hook.h"
#include "waves/hooks.h"

// What talks do with bosses that the game doesn't have yet.
namespace hook {
inline constinit Hook<void(int action)> rodezuzureze_action_play;
}  // namespace hook
