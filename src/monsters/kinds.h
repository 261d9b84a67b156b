#pragma once
#include "combat/kinds.h"

// Those that code names. All others are made by their type: enemy_create.
struct ArcherKind;
namespace kind {
extern const MonsterKind Zombie, Gargoyle, Mummy, Reverser, ShikaisenZombie, SpellZombie, Werewolf, WickedHermitZombie;  // zombies/
extern const ArcherKind Skeleton;                                            // skeletons/
extern const MonsterKind Ghost, SkeletonMage, SkeletonServant, SkeletonWarrior;
}  // namespace kind
