// Skeletons that fight the better with their crew around.
#include "monsters/crew.h"
#include "monsters/kinds.h"

// Used by both rows below and so defined above them: objects in one file are initialised from top
// to bottom, and a list placed later would not be filled yet.
static const std::vector<MonsterChange> quick_levels{{{.levels = {15.23_lv, 6.15_lv}}, {.speed = -1.547}}};

// Its own name is not among its mates, so a second one does not count as crew. Damage is 10 in
// company and 5 alone.
static const MonsterKind pirate_skeleton{
    {"PirateSkeleton", &kind::Enemy, make<Humanoid>, {.sprite = sprPirateSkeleton}},
    {.hp = 500,
     .speed = -2.0 / 3,
     .changes = quick_levels,
     .material = Material::Bone,
     .fall_resistance = 8848,
     .abilities = {with<Crew>({.mates = KindSet("PirateZombie PirateMuta ImpPult PirateSkeletonEX"),
                               .protection = 0.3,
                               .damage = 10,
                               .damage_alone = 5,
                               .shield = true})},
     .cries = sounds::skeleton_cries}};
// Crew brings haste and a tint here, no shield or protection.
static const MonsterKind pirate_skeleton_ex{
    {"PirateSkeletonEX", &kind::Enemy, make<Humanoid>, {.sprite = sprPirateSkeleton}},
    {.hp = 300,
     .speed = -2.0 / 3,
     .changes = quick_levels,
     .material = Material::Bone,
     .fall_resistance = 8848,
     .abilities = {with<Crew>(
         {.mates = KindSet("PirateZombie PirateMuta ImpPult PirateSkeleton"), .haste = 2, .tint = {200, 120, 220}})},
     .cries = sounds::skeleton_cries}};
