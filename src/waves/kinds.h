#pragma once
#include "runtime/instance.h"

namespace kind {
extern const Kind WaveController;   // sends the monsters and ends the level: wave_controller.h
extern const Kind NightmarePortal;  // lets one monster onto the field
}  // namespace kind
