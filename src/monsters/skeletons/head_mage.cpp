/*
 * Gives a caster who calls up skulls near him. His kind hands two free functions to the Casting
 * ability: raise_heads() is the spell itself, and throw_sparks() is the show while he gathers it.
 * Only the drawing of his shield needs a class.
 */
#include "core/particle_types.h"
#include "monsters/calls.h"
#include "monsters/casting.h"
#include "monsters/kinds.h"
#include "runtime/canvas.h"
#include "runtime/random.h"

namespace {

void raise_heads(Humanoid& mage) {
  call_up(mage,
          {.called = {{MonsterId::RammingHead}}, .rows = CallRow::Near, .ahead = 80 * mage.facing(), .height = -80});
}

void throw_sparks(Humanoid& mage, double left) {
  constexpr double flame = 30, sparks = 27;
  // Compared for equality, so that the sound starts once in the countdown and not at each call.
  // The sparks follow below 27.
  if (left == flame) sound_play(sndFlame, {.priority = 10});
  if (left >= sparks) return;
  ParticleType spark = global::partHealthStar;
  spark.colours = {colour::black};
  // Five tries at one in two give 2 or 3 sparks a call on average.
  for (int i = 0; i < 5; ++i)
    if (random_looks().chance(1, 2))
      mage.particles().burst({mage.x - 32, mage.y - 126, mage.x, mage.y, Area::Ellipse, Spread::Middle}, spark, 1);
}

// Raises charging skulls. His shield is only for show, and fades with his health.
class HeadMage : public Humanoid {
 protected:
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    constexpr double shielded = 700;
    // Half transparent down to 700 health, and not drawn at all below that. This only draws: no
    // damage is held off here.
    if (hp >= shielded)
      draw_sprite(limb.sprite, 0, place.x, place.y, {.xscale = image_xscale, .yscale = image_yscale, .alpha = 0.5});
  }
};

const MonsterKind head_mage{{"HeadMage", &kind::Enemy, make<HeadMage>, {.sprite = sprHeadMage}},
                            {.hp = 1600,
                             .speed = -0.48,
                             .material = Material::Bone,
                             .fire_resistance = true,
                             .fall_resistance = 8848,
                             .abilities = {with<Casting>({.first = {150, 150},
                                                          .then = {350, 500},
                                                          .furthest = 1040,
                                                          .spells = {raise_heads},
                                                          .gather = throw_sparks,
                                                          .lift = -3,
                                                          .highest = 30,
                                                          .shielded_mind = true})},
                             .cries = sounds::skeleton_cries}};

}  // namespace
