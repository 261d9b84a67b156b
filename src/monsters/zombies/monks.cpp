// The monks under the temple: hard to slow, hard to cut, and never charmed by a sphere. Whoever passes a weapon rack
// comes back armed.
#include "hazards/kinds.h"
#include "monsters/gun.h"
#include "monsters/kinds.h"
#include "monsters/sweep.h"
#include "monsters/torch.h"
#include "projectiles/kinds.h"
#include "runtime/world.h"

namespace {

// Strikes fire from a flint. He burns to a heap when he dies.
class FireWonkZombie : public Humanoid {
 protected:
  // Death is handled in a single frame: flames, perhaps a heap, then remove, so no body is left to
  // fall. The charred heap appears only after an ordinary death; for other reasons just the flames
  // show.
  void act() override {
    if (!dead) return throw_embers(*this);
    burst_flames(*this);
    if (death_reason == DeathReason::Ordinary) world().create(kind::ZombieCharred, x, ground);
    remove();
  }
};

using enum Material;

// The only monk here whose health depends on the difficulty, 200 or 300; the others are the same
// on all of them.
const MonsterKind monk_zombie{{"MonkZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprKongfuMonkZombie}},
                              {.hp = 200,
                               .speed = -2.0 / 3,
                               .changes = {{{.from_difficulty = difficulty::hardest}, {.hp = 300}}},
                               .material = Flesh,
                               .monk = true,
                               .cries = sounds::zombie_groans,
                               .first_cry = 150}};
// Only the swing is set, so the rest of the sweep follows the defaults of Sweep and changes with
// them.
const MonsterKind broad_sword_zombie{
    {"BroadSwordZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprBroadSwordZombie}},
    {.hp = 500,
     .speed = -1,
     .material = Flesh,
     .monk = true,
     .abilities = {with<Sweep>({.swing = 2})},
     .cries = sounds::zombie_groans,
     .first_cry = 150}};
// Uses sprTorchZombie1, while the unnumbered sprTorchZombie belongs to TorchWonkZombie below; the
// two are easily swapped by mistake. Its torch runs entirely on the defaults of Torch.
const MonsterKind torch_zombie{{"TorchZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprTorchZombie1}},
                               {.hp = 400,
                                .speed = -0.8,
                                .material = Flesh,
                                .monk = true,
                                .abilities = {with<Torch>()},
                                .cries = sounds::zombie_groans,
                                .first_cry = 150}};
// The reach is spelled out on each side, nearly even all round: 90 to the left, right and front,
// 80 behind. That suits a torch which is whirled rather than held out.
const MonsterKind torch_wonk_zombie{
    {"TorchWonkZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprTorchZombie}},
    {.hp = 400,
     .speed = -1,
     .material = Flesh,
     .monk = true,
     .abilities = {with<Torch>({.left = 90, .right = 90, .ahead = 90, .behind = 80, .damage = 3, .whirled = true})},
     .cries = sounds::zombie_groans,
     .first_cry = 150}};

// The shot itself names no damage; each muzzle brings its own, 60 and 80, so a volley that lands
// whole does 140. Both bolts share one sound.
const MonsterKind fire_wonk_zombie{
    {"FireWonkZombie", &kind::Enemy, make<FireWonkZombie>, {.sprite = sprFlintAndSteelZombie}},
    {.hp = 600,
     .speed = -1,
     .material = Flesh,
     .monk = true,
     .fire_resistance = true,
     .cold_resistance = true,
     .abilities = {with<Gun>({.first = 120,
                              .every = 200,
                              .shots = {{&kind::FireBolt}},
                              .speed = 14,
                              .height = 53,
                              .from_body = true,
                              .waits_for_him = true,
                              .muzzles = {{.damage = 60, .flash = {}}, {.x = 0, .damage = 80, .flash = {}}},
                              .sound = sndFire,
                              .one_sound = true,
                              .furthest = 1100})},
     .cries = sounds::zombie_groans,
     .first_cry = 150}};

}  // namespace
