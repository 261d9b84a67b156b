// The monks under the temple: hard to slow, hard to cut, and never charmed by a sphere. Whoever passes a weapon rack
// comes back armed.
#include "monsters/kinds.h"
#include "monsters/sweep.h"
#include "monsters/torch.h"

namespace {

using enum Material;

const MonsterKind monk_zombie{{"MonkZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprKongfuMonkZombie}},
                              {.hp = 200,
                               .speed = -2.0 / 3,
                               .changes = {{{.from_difficulty = 3}, {.hp = 300}}},
                               .texture = Flesh,
                               .kongfu = true,
                               .cries = sounds::zombie_groans,
                               .first_cry = 150}};
const MonsterKind broad_sword_zombie{
    {"BroadSwordZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprBroadSwordZombie}},
    {.hp = 500,
     .speed = -1,
     .texture = Flesh,
     .kongfu = true,
     .abilities = {with<Sweep>({.swing = 2})},
     .cries = sounds::zombie_groans,
     .first_cry = 150}};
const MonsterKind torch_zombie{{"TorchZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprTorchZombie1}},
                               {.hp = 400,
                                .speed = -0.8,
                                .texture = Flesh,
                                .kongfu = true,
                                .abilities = {with<Torch>()},
                                .cries = sounds::zombie_groans,
                                .first_cry = 150}};
const MonsterKind torch_wonk_zombie{
    {"TorchWonkZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprTorchZombie}},
    {.hp = 400,
     .speed = -1,
     .texture = Flesh,
     .kongfu = true,
     .abilities = {with<Torch>({.left = 90, .right = 90, .ahead = 90, .behind = 80, .damage = 3, .whirled = true})},
     .cries = sounds::zombie_groans,
     .first_cry = 150}};

}  // namespace
