// Black skeletons that scorch whoever stands near while they strike.
#include "monsters/humanoid.h"
#include "monsters/kinds.h"

static const MonsterKind nether_warrior{
    {"NetherWarrior", &kind::Enemy, make<Humanoid>, {.sprite = sprNetherWarrior}},
    {.hp = 400,
     .speed = -2.0 / 3,
     .changes = {{{.levels = {6.15_lv, 15.23_lv}}, {.speed = -1.547, .runs = true}},
                 {{.from_difficulty = 3}, {.protection = {0.5, 0.5}}}},
     .texture = Material::Bone,
     .attack_height = 0,
     .fire_resistance = true,
     .fall_resistance = 8848,
     .protection = {0.2, 0.2},
     .burning = {.damage = 1.5, .levels = {.but_not = {{.puzzles = {puzzle::monsters_side}}}}},
     .cries = sounds::wither_skeleton_cries}};
