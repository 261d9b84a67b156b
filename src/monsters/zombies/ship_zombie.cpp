#include "monsters/kinds.h"
#include "monsters/ram.h"

// Wears his boat wherever he goes, and rams three times as hard where it floats.
static const MonsterKind ship_zombie{{"ShipZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprShipZombie}},
                                     {.hp = 1200,
                                      .speed = -2.0 / 3,
                                      .material = Material::Flesh,
                                      .abilities = {with<Ram>({.damage = 1500, .afloat = 4500})},
                                      .cries = sounds::zombie_groans,
                                      .first_cry = 150,
                                      .swims = true,
                                      .boat = MonsterRow::Golden}};
