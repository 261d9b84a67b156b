/*
 * Gives a monk embers while he lives and a blaze when he dies. act takes one of two ways: alive,
 * he sheds embers from the same two areas as throw_embers; dead, he goes to burn_down instead. His
 * shots are left to the Gun ability in his row.
 */
#include "combat/bursts.h"
#include "core/particle_types.h"
#include "hazards/kinds.h"
#include "monsters/gun.h"
#include "monsters/kinds.h"
#include "projectiles/kinds.h"
#include "runtime/world.h"

namespace {

// A monk with flint and steel. He burns down to a black heap.
class FireWonkZombie : public Humanoid {
 protected:
  void act() override {
    if (dead) return burn_down();
    particles().burst({x - 56, y - 64, x, y}, global::partEmber, -2);
    particles().burst({x, y - 96, x + 20, y}, global::partEmber, -2);
  }

 private:
  void burn_down() {
    const Emission all{x - 64, y - 128, x + 64, y + 64};
    const double count = 32 * global::ParticleModifier;
    // A particle layer of his own, one step of depth away from his body, in place of the shared
    // one the embers use.
    Particles fire(depth - 1);
    fire.burst(all, global::partFire, count);
    fire.burst(all, rising_dot(colour::red), count);
    fire.burst(all, global::partSmoke, count);
    // After any other death he leaves no heap and isn't removed here, so the flames burst again at
    // each act that still reaches him.
    if (deathReason != DeathReason::Ordinary) return;
    // The heap takes his place before remove, while his position is still at hand.
    world().create(kind::ZombieCharred, x, z - 32);
    remove();
  }
};

// The two muzzles deal 60 and 80, so a shot that hits with both costs 140.
const MonsterKind fire_wonk_zombie{
    {"FireWonkZombie", &kind::Enemy, make<FireWonkZombie>, {.sprite = sprFlintAndSteelZombie}},
    {.hp = 600,
     .speed = -1,
     .texture = Material::Flesh,
     .kongfu = true,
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
                              .furthest = 8848})},
     .cries = sounds::zombie_groans,
     .first_cry = 150}};

}  // namespace
