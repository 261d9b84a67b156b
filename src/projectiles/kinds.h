#pragma once
#include "combat/kinds.h"

namespace kind {
extern const BulletKind Arrow;
extern const BulletKind Danmaku;
extern const BulletKind Knife;
}  // namespace kind
