#pragma once
#include "combat/kinds.h"

namespace kind {
extern const BulletKind Arrow, LargeArrow, IceArrow;               // arrows.cpp
extern const BulletKind Knife;
extern const BulletKind Bandage, PsychicSphere;                    // charms.cpp
extern const BulletKind Dart;                                      // sticks in what it strikes
extern const BulletKind Note;                                      // shuttles between its block and its target
extern const BulletKind CrossbowBolt, Danmaku, NetherStar, RealSnowBall, SnowBall, Spear;  // plain_shots.cpp
}  // namespace kind
