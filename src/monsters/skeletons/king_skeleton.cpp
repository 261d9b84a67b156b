#include "monsters/calls.h"
#include "monsters/hover.h"
#include "monsters/kinds.h"

// Floats in slowly and keeps raising servants and skulls out of the ground round himself.
const MonsterKind kind::KingSkeleton{
    {"KingSkeleton", &kind::Enemy, make<Humanoid>, {.sprite = sprKingSkeleton}},
    {.hp = 960,
     .speed = -0.38,
     .changes = {{{.levels = {14.09_lv}}, {.hp = 1400}}},
     .material = Material::Bone,
     .fall_resistance = 8848,
     .abilities = {with<Hovering>({.height = 0, .levels = {.except = {15.11_lv}}}),
                   with<Calls>({.then = {200, 350},
                                .called = {{MonsterId::Skull, 3}, {MonsterId::SkeletonServant}},
                                .rows = CallRow::Near})},
     .wisps = Wisps::White,
     .cries = sounds::skeleton_cries}};
