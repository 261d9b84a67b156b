#pragma once
#include "runtime/instance.h"

// The objects of a battlefield that are neither machine, monster nor projectile.
namespace kind {
extern const Kind LevelMain;    // the controller: level_main.h
extern const Kind LevelObject;  // whatever stands still with the level: level_object.h
}  // namespace kind
