#include "combat/bursts.h"
#include "core/particle_types.h"
#include "monsters/hover.h"
#include "monsters/kinds.h"

// A haunted burial pot. Whatever hits it, and however hard, it bears twenty blows.
class FlyingPot : public Humanoid {
 public:
  void create() override {
    Humanoid::create();
    image_speed = 0;
  }
  void step() override {
    Humanoid::step();
    image_index = cracked();
  }

 protected:
  void act() override {
    stunned = iced = poisoned = 0;
    weightless = true;  // whatever stops it, or a flash would send it down a chasm
    if (!dead || mode == OnShow || death_reason != DeathReason::Ordinary) return;
    burst_rubble(*this, {106, 76, 56}, 50 * global::ParticleModifier);
    play_one(sounds::stone);
    remove();
  }
};

static const MonsterKind flying_pot{
    {"FlyingPot", &kind::Enemy, make<::FlyingPot>, {.sprite = sprPot}},
    {.hp = 20,
     .speed = -0.78,
     .material = Material::Stone,
     .non_melee = true,
     .abilities = {with<Hovering>({.height = 27, .pace = 34 / 15.0}), with<Bobbing>({.pace = 0.65})},
     .wisps = Wisps::White}};
