/*
 * Puts a new carrier in the place of a pot whose owner is dead or gone. act() watches for that,
 * and a dying owner can also ask directly.
 */
#include "pot.h"

#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/particle_types.h"

void Pot::act() {
  if (!owner || owner->dead) revive_owner();
}

void Pot::shatter() {
  burst_rubble(*this, {106, 76, 56}, 50 * global::ParticleModifier);
  play_one(sounds::stone);
}

void Pot::revive_owner() {
  // Both ways can lead here for the same pot; one that is no longer alive gives no second carrier.
  if (!alive()) return;
  particles().burst(all_over(box()), global::partSmoke, 10 * global::ParticleModifier);
  if (Enemy* carrier = enemy_create(x, z, MonsterId::ShikaisenZombie, party)) {
    carrier->position_init(z, height);
    carrier->hp = carrier->max_hp;
  }
  // The pot goes even if no carrier could be made.
  remove();
}

static const MonsterKind pot{{"Pot", &kind::Enemy, make<Pot>, {.sprite = sprPot}},
                             {.hp = 160,
                              .changes = {{{.from_difficulty = difficulty::hardest}, {.speed = -0.3}}},
                              .material = Material::Stone,
                              .has_limbs = false,
                              .harmless = true}};
