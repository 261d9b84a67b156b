#pragma once
#include "runtime/instance.h"

namespace kind {
extern const Kind Entering;        // loads settings and progress, chooses the first screen
extern const Kind GameController;  // lives for the whole run: texts, caption, pointer, window
}  // namespace kind
