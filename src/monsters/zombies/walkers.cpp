// Zombies that walk and bite like the plain one, with other numbers.
#include "monsters/humanoid.h"
#include "monsters/kinds.h"

namespace {

using enum Material;

// Whoever touches it eats the apple, and changes sides for good: combat/melee.cpp.
const MonsterKind golden_apple_zombie{
    {"GoldenAppleZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprGoldenAppleZombie}},
    {.hp = 600, .speed = -7.0 / 6, .material = Flesh, .swims = true}};

// They come wounded, and heal as they walk.
const MonsterKind host_zombie{{"HostZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprHostZombie}},
                              {.hp = 800,
                               .first_hp = 300,
                               .speed = -7.0 / 12,
                               .material = Flesh,
                               .healing = 2,
                               .cries = sounds::zombie_groans,
                               .first_cry = 150,
                               .swims = true}};
// Enters with 600 of 1600, three eighths of its health. The change for the hardest difficulty
// names hp alone, and 600 of 2400 is just a quarter, so there it has more to heal. It walks faster
// than the host above, about 0.78 against 0.58, and heals 3 where that one heals 2.
const MonsterKind red_host{{"RedHost", &kind::Enemy, make<Humanoid>, {.sprite = sprRedHost}},
                           {.hp = 1600,
                            .first_hp = 600,
                            .speed = -47.0 / 60,
                            .changes = {{{.from_difficulty = difficulty::hardest}, {.hp = 2400}}},
                            .material = Flesh,
                            .healing = 3,
                            .swims = true}};

// Slowest of this file at 0.5, and the one made of Metal. Unlike the hosts it has no first_hp and
// no healing in its row, and no changes either, so the 2000 hp hold at each difficulty.
const MonsterKind netherite_zombie{{"NetheriteZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprNetheriteZombie}},
                                   {.hp = 2000,
                                    .speed = -0.5,
                                    .material = Metal,
                                    .fall_resistance = 8848,
                                    .cries = sounds::zombie_groans,
                                    .first_cry = 150,
                                    .swims = true}};

}  // namespace
