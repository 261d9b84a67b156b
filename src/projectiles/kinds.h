#pragma once
#include "combat/kinds.h"

namespace kind {
extern const BulletKind Arrow, LargeArrow, IceArrow;               // arrows.cpp
extern const BulletKind Knife;
extern const BulletKind Bandage, PsychicSphere;                    // charms.cpp
extern const BulletKind ChargedBolt, FireBall, FireBolt, IceBolt;  // magic_bolts.cpp
extern const BulletKind Dart;                                      // sticks in what it strikes
extern const BulletKind Note;                                      // shuttles between its block and its target
extern const BulletKind CrossbowBolt, Danmaku, NetherStar, RealSnowBall, SnowBall, Spear;  // plain_shots.cpp
extern const BulletKind GravitationSphere;
extern const BulletKind PoisonBall, largePoisonBall;
extern const BulletKind SmallRocket;                               // rockets.cpp

// No shots: nobody is struck by them on their way
extern const Kind FlyingTNT;                                       // flying_tnt.h
extern const Kind GiantNeedle, SpikeBall, TNTSeed;                 // thrown.h
}  // namespace kind
