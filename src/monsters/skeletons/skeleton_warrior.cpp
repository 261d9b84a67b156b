#include "monsters/humanoid.h"
#include "monsters/kinds.h"

// Comes out of the ground with sickle, helmet and shield, and shrugs off part of every blow.
const MonsterKind kind::SkeletonWarrior{
    {"SkeletonWarrior", &kind::Enemy, make<Humanoid>, {.sprite = sprSkeletonWarrior}},
    {.hp = 240,
     .speed = -2.0 / 3,
     .changes = {{{.levels = {6.15_lv, 15.23_lv}}, {.speed = -1.547, .runs = true}},
                 {{.from_difficulty = difficulty::hardest}, {.protection = {0.5, 0.5}}}},
     .material = Material::Bone,
     .attack_height = 0,
     .fall_resistance = 8848,
     .protection = {0.2, 0.2},
     .absent = LevelSet{.levels = {15.34_lv}},  // too strong there
     .cries = sounds::skeleton_cries}};
