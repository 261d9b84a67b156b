#include "monsters/humanoid.h"
#include "monsters/kinds.h"

// The plain walking monster. Six types of it: with cap, helmet, flag, rally flag or shield.
const MonsterKind kind::Zombie{{"Zombie", &kind::Enemy, make<Humanoid>, {.sprite = sprZombie}},
                               {.speed = -2.0 / 3,
                                .changes = {{{.from_difficulty = 3}, {.hp = 300}},
                                            {{.levels = {0.03_lv}}, {.hp = 8000, .speed = -0.25}},
                                            {{.levels = {2.16_lv}}, {.hp = 600}},
                                            {{.levels = {2.16_lv}, .from_difficulty = 3}, {.hp = 900}}},
                                .texture = Material::Flesh,
                                .cries = sounds::zombie_groans,
                                .first_cry = 150,
                                .swims = true,
                                .head = sprZombieHead,
                                .loose_head = MonsterId::ZomHead}};
