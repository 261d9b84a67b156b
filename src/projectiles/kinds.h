#pragma once
#include "combat/kinds.h"

namespace kind {
extern const BulletKind Arrow, LargeArrow, IceArrow;  // arrows.cpp
extern const BulletKind Knife;
extern const BulletKind Bandage, PsychicSphere;
extern const BulletKind ChargedBolt, FireBall, FireBolt, IceBolt;             // magic_bolts.cpp
extern const BulletKind FallingFireCharge, FireCharge, Spectre, WitherSkull;  // charges.h
extern const BulletKind Dart;                                                 // sticks in what it strikes
extern const BulletKind Note;  // shuttles between its block and its target
extern const BulletKind CrossbowBolt, Danmaku, Needle, NetherStar, RealSnowBall, SmallBullet, SnowBall,
    Spear;  // plain_shots.cpp
extern const BulletKind GravitationSphere;
extern const BulletKind BigBricks, Bricks, Caly, Flint, Gravel;  // lobbed.h
extern const BulletKind &FreezingIceBlock, &IceBlock, &StoneBullet, &StunningStoneBullet;
extern const BulletKind Parabots;  // parabots.h
extern const BulletKind PoisonBall, LargePoisonBall;
extern const BulletKind Boulder, Cobble, GoldenBall, LargeSnowball, RealLargeSnowball, WoodenBall;  // balls.h
extern const BulletKind FireWork, Rocket, SmallRocket;                                              // rockets.h
extern const BulletKind FishingBobber, FishingBullet, HackBullet, ShulkerBullet;  // hooks_and_shells.cpp
extern const BulletKind Trident;                                                  // lightning.h
extern const BulletKind VomitusBall;                                              // vomit.cpp

// No shots: nobody is struck by them on their way
extern const Kind FlyingTNT;               // flying_tnt.h
extern const Kind GiantNeedle, SpikeBall;  // thrown.h
extern const Kind Bolt, LBolt;             // lightning.h
extern const Kind SlimePuddle, Vomitus;    // vomit.cpp
extern const Kind WitherMeteor;            // meteors.h
extern const Kind DesireBolt;              // desire_bolt.h
extern const Kind Flame, BlueFlame;        // flame.h
extern const Kind SnipeBlade, Target;      // snipe.h
}  // namespace kind
