#pragma once
#include "runtime/instance.h"

namespace kind {
extern const Kind DebugOverlay;  // read-outs and keys for those who make the game: overlay.cpp
}
