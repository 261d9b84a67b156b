#pragma once
#include "obstacle.h"

// What lies and stands on the field besides fighters. Code makes these directly; all others are made by name.
namespace kind {
extern const Kind Fog, SmokeCloud;         // fog.h, smoke.h
extern const Kind Ice;                     // speeds monsters up; made at (x + 32, y + 32) of a cell
extern const Kind Charred, ZombieCharred;  // a scorch mark; what a blast leaves of its bearer
extern const Kind BurningCell;             // burns all that stands on a cell
extern const Kind Spawner;                 // a cage of monsters: spawner.cpp
extern const ObstacleKind BigIce, GargoyleStatue, BomberStatue, MonkStatue, WeaponRack;
}  // namespace kind
