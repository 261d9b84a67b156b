#pragma once
#include "combat/kinds.h"

// Those that code names. All others are made by their type: enemy_create.
struct ArcherKind;
namespace kind {
// zombies/
extern const MonsterKind Gargoyle, Mummy, RedZombie, ShikaisenZombie, SpellZombie, Werewolf, WickedHermitZombie, Zombie;
// skeletons/
extern const ArcherKind Skeleton;
extern const MonsterKind Anubisand, Berserker, Ghost, Reverser, SkeletonMage, SkeletonServant, SkeletonWarrior;
// beasts/
extern const MonsterKind CaveSpider, Ghast, MotherTerror, ParasiteTerror, ReverseSatellite, SoulSand, Spider;
}  // namespace kind
