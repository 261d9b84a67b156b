#pragma once
#include "combat/kinds.h"

namespace kind {
extern const WeaponKind& Dispenser;
extern const WeaponKind Obsidian;
}  // namespace kind
