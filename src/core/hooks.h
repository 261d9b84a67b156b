#pragma once
#include "runtime/hook.h"

// What the global controller asks of the folders above: for those who make the game.
namespace hook {
inline constinit Hook<void()> debug_keys;  // before everything else of its step, with global::DebugMode
inline constinit Hook<void()> console;     // after everything else
}  // namespace hook
