#pragma once
#include "combat/kinds.h"

namespace kind {
extern const MonsterKind Zombie;
}  // namespace kind
