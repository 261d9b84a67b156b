// Spirits that hide in the dark.
#include "monsters/bow.h"
#include "monsters/haunting.h"
#include "monsters/kinds.h"

static const SoundSet black_ghost_cries{sndGhost1,          sndGhost2,          sndGhost3,
                                        sndWitherSkeleton1, sndWitherSkeleton2, sndWitherSkeleton3};

static const MonsterKind ghost_archer{
    {"GhostArcher", &kind::Enemy, make<Humanoid>, {.sprite = sprGhostArcher}},
    {.hp = 400,
     .speed = -8.0 / 9,
     .texture = Material::Bone,
     .attack_height = 0,
     .non_melee = true,
     .fire_resistance = true,
     .fall_resistance = 8848,
     .abilities = {with<Haunting>({.hides = HauntingRow::Shielded,
                                   .lights = {.machines = false, .shots = false},
                                   .hurries = {.levels = {1.06_lv, 14.09_lv}},
                                   .first_alpha = 1}),
                   with<Bow>({.pull = 13,
                              .slack = 1.3,
                              .arrow = {.damage = 180, .fire_type = 2},
                              .nervous = 300,
                              .stands = false})},
     .wisps = Wisps::Black,
     .cries = black_ghost_cries}};
