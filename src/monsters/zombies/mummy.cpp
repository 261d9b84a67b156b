#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"
#include "projectiles/kinds.h"
#include "runtime/random.h"
#include "runtime/world.h"

// Throws a bandage for every cell that it walks. Where it falls, its own side is healed and the others are hurt.
class Mummy : public Humanoid {
 public:
  double bandage = 120;  // frames to the next one, at its full pace
  FIELDS(Humanoid, bandage)

 protected:
  void act() override {
    if (mode == 1 && !unable && !dead) bandage = alarm_go(bandage, speedModifier);
    if (alarm_triggered(bandage)) throw_bandage();
    if (dead && deathReason == DeathReason::Ordinary) curse();
  }

 private:
  void throw_bandage() {
    constexpr double cell = 80;
    bandage = std::round(std::abs(cell / basic_xspeed));
    shoot(kind::Bandage, 0, 7);
  }

  void curse() {
    constexpr double reach = 96, strength = 5;
    world().each<Combatant>(kind::Object, [this](Combatant& other) {
      if (other.row != row || std::abs(other.x - x) >= reach) return;
      if (other.object_type == Machine && other.party != party) {
        other.behurt(strength);
      } else if (other.object_type == Monster && other.party == party && !other.is(kind::Mummy)) {
        other.HP += strength;
        if (random_whole(0, 1)) burst_health_star(other.particles(), other.x, other.middle(), colour::lime);
      }
    });
    ParticleType star = global::partHealthStar;
    star.colours = {{128, 29, 174}};
    particles().burst({x - reach, y - 64, x + reach, y}, star, 64 * global::ParticleModifier);
  }
};

const MonsterKind kind::Mummy{{"Mummy", &kind::Enemy, make<::Mummy>, {.sprite = sprMummy}},
                              {.hp = 300,
                               .speed = -2.0 / 3,
                               .texture = Material::Flesh,
                               .cries = {sndMummy1, sndMummy2, sndMummy3},
                               .swims = true}};
