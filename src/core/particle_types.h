#pragma once
#include "runtime/particles.h"

// The particles that all effects share. They are never changed: an effect that wants another colour or pace bursts a
// changed copy.
namespace global {
extern const ParticleType partIceShard, partStar, partWeldingFlash, partDirt, partSoul, partCrack, partSmoke,
    partExplosion, partFire, partCursedFire, partEmber, partDotOutlineGravity, partDot, partDotGravity, partStatic,
    partWoodPlank, partWoodStick, partBubble, partBubbleRed, partFlash, partPoolSpark, partFleshPart, partMagicFall,
    partHealthStar, partZ, partSpike, partDiamondSpike, partPsychicSmoke, partDroplet, partWitherFragment, partBinary,
    partZombie, partDroplet2, partSkeleton, partSkeleton1, partSkeleton2, partSkeleton3, partWitherSkeleton,
    partWitherSkeleton1, partWitherSkeleton2, partWitherSkeleton3;

inline Particles ps_above(-700);     // effects above the field that need no system of their own
inline double ParticleModifier = 1;  // every burst's count is multiplied by it
}  // namespace global
