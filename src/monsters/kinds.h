#pragma once
#include "combat/kinds.h"

// Those that code names. All others are made by their type: enemy_create.
struct MutantKind;
namespace kind {
// zombies/
extern const MutantKind MutantZombie, RedMuta;
extern const MonsterKind EmperorZombie, Gargoyle, Imp, LifeEmp, Mummy, RedZombie, ShikaisenZombie, SpellZombie,
    Werewolf, WickedHermitZombie, Zombie;
// skeletons/
extern const MonsterKind Anubisand, Berserker, Ghost, KingSkeleton, Reverser, Skeleton, SkeletonMage, SkeletonServant,
    SkeletonWarrior;
// beasts/
extern const MonsterKind CaveSpider, Ghast, MotherTerror, ParasiteTerror, ReverseSatellite, SoulSand, Spider,
    UFOProtector, ZombieUFO;
}  // namespace kind
