#include "monsters/gun.h"
#include "monsters/hover.h"
#include "monsters/kinds.h"
#include "projectiles/kinds.h"

// Drops stones on what it flies over; a big one breaks into three.
static const MonsterKind tengu_imp{
    {"TenguImp", &kind::Enemy, make<Humanoid>, {.sprite = sprTenguImp}},
    {.speed = -7.0 / 6,
     .changes = {{{.levels = {15.58_lv}}, {.speed = -0.5}}},
     .material = Material::Flesh,
     .attack_height = 45,
     .flying = true,
     .non_melee = true,
     .fall_resistance = 5,
     .abilities = {with<Hovering>({.height = 70, .enters_house = true, .body_falls = true}), with<Bobbing>(),
                   with<Gun>({.first = 36,
                              .every = 36,
                              .shots = {{&kind::Cobble, 20}, {.projectile = &kind::Boulder, .damage = 50, .one_in = 4}},
                              .speed = 1,
                              .height = 0,
                              .from_body = true,
                              .muzzles = {{.x = 10, .flash = {}}},
                              .sound = sndBow,
                              .furthest = 900})},
     .cries = {sndImp1, sndImp2, sndImp3},
     .first_cry = 150}};
