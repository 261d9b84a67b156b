#include "pot.h"

#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/machine_sounds.h"
#include "core/particle_types.h"

void Pot::create() {
  Enemy::create();
  image_speed = 0;
}

void Pot::step() {
  Enemy::step();
  Enemy* carrier = owner.get();
  if (carrier) {
    depth = carrier->depth + 1;
    if (carrier->mode == 0) deathReason = DeathReason::AtOnce;  // one that was only shown leaves no shards
  }
  image_index = cracked();
  if (pausing) return;
  NoGravity = hold;
  if (mode == 0) return;
  constexpr double off_field = 1084;
  if (x > off_field) return remove();
  if (dead) {
    if (deathReason == DeathReason::Ordinary) {
      burst_rubble(*this, {106, 76, 56}, 50 * global::ParticleModifier);
      weapon_play_sound(1, MachineSound::Broken);
    }
    return remove();
  }
  if (!carrier || carrier->dead) return revive_owner();
  follow_master_of(*carrier);
}

void Pot::revive_owner() {
  if (!alive()) return;
  particles().burst(all_over(box()), global::partSmoke, 10 * global::ParticleModifier);
  if (Enemy* carrier = enemy_create(x, z, MonsterId::ShikaisenZombie, party)) {
    carrier->position_init(z, height);
    carrier->HP = carrier->maxHP;
  }
  remove();
}

void Pot::draw() {
  if (!hold) Enemy::draw();
}

static const MonsterKind pot{{"Pot", &kind::Enemy, make<Pot>, {.sprite = sprPot}},
                             {.hp = 160,
                              .changes = {{{.from_difficulty = 3}, {.speed = -0.3}}},
                              .texture = Material::Stone,
                              .muti = false,
                              .harmless = true}};
