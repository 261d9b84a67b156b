#pragma once
#include "runtime/instance.h"

namespace kind {
extern const Kind Music;         // keeps the tracks and fades them; lives for the whole run
extern const Kind AudioStopper;  // lets one sound die away
}  // namespace kind
