#pragma once
#include "combat/kinds.h"

// Those that code names. All others are made by their type: enemy_create.
struct ArcherKind;
namespace kind {
extern const MonsterKind Zombie, Gargoyle, SpellZombie, WickedHermitZombie;  // zombies/
extern const ArcherKind Skeleton;                                            // skeletons/
extern const MonsterKind SkeletonWarrior, SkeletonServant, Ghost;
}  // namespace kind
