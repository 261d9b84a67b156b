#include "monsters/humanoid.h"
#include "monsters/kinds.h"

// Heavy, slow, and glowing in the dark.
const MonsterKind kind::RedZombie{{"RedZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprRedZombie}},
                                  {.hp = 3200,
                                   .speed = -23.0 / 60,
                                   .changes = {{{.from_difficulty = difficulty::hardest}, {.hp = 4800}}},
                                   .material = Material::Flesh,
                                   .light = {.size = 20, .colour = colour::red, .up = 1 / 1.15},
                                   .cries = sounds::zombie_groans,
                                   .first_cry = 150,
                                   .swims = true}};
