// Zombies who carry a bomb to the machines.
#include "monsters/fuse.h"
#include "monsters/kinds.h"

namespace {

// A plain Humanoid whose bomb is wholly the Fuse ability, set up here. At the hardest difficulty
// its hp doubles to 1120. The speed needs the .0: in whole numbers -119 / 300 would be 0.
const MonsterKind nuke_zombie{
    {"NukeZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprNukeZombie}},
    {.hp = 560,
     .speed = -119.0 / 300,
     .changes = {{{.from_difficulty = difficulty::hardest}, {.hp = 1120}}},
     .material = Material::Flesh,
     .abilities = {with<Fuse>(
         {.burns = 105, .radius = 300, .damage = 2500, .field_edge = 980, .steels = false, .nuclear = true})},
     .swims = true}};

// Sets only two fields of its Fuse and leaves the others at the defaults of that row, so a change
// of those defaults reaches this kind as well.
const MonsterKind tnt_zombie{{"TNTZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprTNTZombie}},
                             {.hp = 800,
                              .speed = -1.3,
                              .material = Material::Flesh,
                              .abilities = {with<Fuse>({.weak = 500, .near_house = 320})},
                              .cries = sounds::zombie_groans,
                              .first_cry = 150}};

// Has the same hp, speed, material and cries as the TNT zombie; apart from name and picture, only
// the Fuse tells them apart. Neither sets swims, as the nuke zombie does.
const MonsterKind self_exploder{{"KongfuSelfexplode", &kind::Enemy, make<Humanoid>, {.sprite = sprKongfuSelfexplode}},
                                {.hp = 800,
                                 .speed = -1.3,
                                 .material = Material::Flesh,
                                 .abilities = {with<Fuse>({.reach = 64})},
                                 .cries = sounds::zombie_groans,
                                 .first_cry = 150}};

}  // namespace
