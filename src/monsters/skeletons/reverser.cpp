#include "monsters/escort.h"
#include "monsters/kinds.h"
#include "monsters/spheres.h"

const MonsterKind kind::Reverser{
    {"Reverser", &kind::Enemy, make<Humanoid>, {.sprite = sprReverser}},
    {.hp = 400,
     .speed = -0.5,
     .changes = {{{.levels = {0.03_lv}}, {.hp = 12000, .speed = -0.25, .cold_resistance = true}}},
     .texture = Material::Bone,
     .fire_resistance = true,
     .abilities = {with<Escort>(), with<Spheres>()},
     .light = {.size = 10, .colour = colour::purple, .ahead = -5, .up = 2 / 3.0},
     .cries = sounds::wither_skeleton_cries,
     .swims = true}};
