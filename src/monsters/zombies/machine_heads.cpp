// Zombies with one of the player's machines for a head. It goes on firing.
#include "monsters/gun.h"
#include "monsters/kinds.h"
#include "projectiles/kinds.h"

static const MonsterKind tripenser_zombie{
    {"TripenserZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprZombie}},
    {.hp = 500,
     .speed = -23.0 / 60,
     .changes = {{{.levels = {0.03_lv}}, {.hp = 15000, .speed = -0.2, .cold_resistance = true}}},
     .texture = Material::Flesh,
     .abilities = {with<Gun>({.every = 24,
                              .shots = {{&kind::Arrow, 30}, {.projectile = &kind::Knife, .damage = 100, .one_in = 7}},
                              .muzzles = {{},
                                          {.x = -12, .lane = 1, .flash = {-20, -3}},
                                          {.x = -7, .lane = -1, .flash = {-12, 1}}},
                              .one_sound = true})},
     .cries = sounds::zombie_groans,
     .first_cry = 150,
     .swims = true}};
