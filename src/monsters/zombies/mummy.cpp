/*
 * Leaves a curse at the place of death. While alive the mummy does nothing in act, since throwing
 * belongs to its Throws ability; once killed() holds, curse goes through the combatants nearby in
 * its row and sorts them by role and party.
 */
#include "combat/bursts.h"
#include "core/particle_types.h"
#include "monsters/kinds.h"
#include "monsters/throws.h"
#include "projectiles/kinds.h"
#include "runtime/random.h"
#include "runtime/world.h"

// Throws bandages. Where it dies, its own side is healed and the others are hurt.
class Mummy : public Humanoid {
 protected:
  void act() override {
    if (killed()) curse();
  }

 private:
  void curse() {
    constexpr double reach = 96, strength = 5;
    world().each<Combatant>(kind::Object, [this](Combatant& other) {
      // Strictly less than 96 to either side: 95 is reached, 96 is not.
      if (other.row != row || std::abs(other.x - x) >= reach) return;
      if (other.role == Role::Machine && other.party != party) {
        other.take_damage(strength);
      } else if (other.role == Role::Monster && other.party == party && !other.dead && !other.is(kind::Mummy)) {
        // Not capped at max_hp, so 298 of 300 becomes 303. Mummies, itself among them, get
        // nothing.
        other.hp += strength;
        if (random_looks().chance(1, 2)) burst_health_star(other.particles(), other.x, other.middle(), colour::lime);
      }
    });
    // Recolours a copy; the shared star type keeps its own colours.
    ParticleType star = global::partHealthStar;
    star.colours = {{128, 29, 174}};
    particles().burst({x - reach, y - 64, x + reach, y}, star, 64 * global::ParticleModifier);
  }
};

const MonsterKind kind::Mummy{{"Mummy", &kind::Enemy, make<::Mummy>, {.sprite = sprMummy}},
                              {.hp = 300,
                               .speed = -2.0 / 3,
                               .material = Material::Flesh,
                               .abilities = {with<Throws>({.missile = &kind::Bandage, .behind = 10})},
                               .cries = {sndMummy1, sndMummy2, sndMummy3},
                               .swims = true}};
