#include "combat/bursts.h"
#include "core/particle_types.h"
#include "monsters/burden.h"
#include "monsters/crushing.h"
#include "monsters/hop_apart.h"
#include "monsters/humanoid.h"

// Crushes whatever it is pushed over. Two imps are inside; once nobody holds it, they get out by themselves.
class Barrel : public Burden {
 public:
  bool on_spikes = false;  // has run onto spikes
  double open_timer = 300;
  FIELDS(Burden, on_spikes, open_timer)

 protected:
  void act() override {
    static const CrushRow weight{
        .giants = KindSet("MutantZombie RedMuta Hostant PirateMuta"), .crunches = true, .gulps = true};
    open_timer -= (held ? 0 : 1) + (owner && owner->dead ? 1 : 0);
    if (open_timer <= 0) {
      shatter();
      let_out();
      return remove();
    }
    if (!held) return;
    if (on_spikes) hp = 0;
    if (crush(*this, weight, on_spikes)) on_spikes = true;
  }
  void shatter() override {
    burst_rubble(*this, {97, 74, 45}, 100 * global::ParticleModifier);
    play_one(sounds::wood);
  }
  void let_out() override { hop_apart(*this, MonsterId::Imp, 20); }
};

static const MonsterKind barrel{{"Barrel", &kind::Enemy, make<Barrel>, {.sprite = sprBarrel}},
                                {.hp = 1100,
                                 .changes = {{{.from_difficulty = difficulty::hardest}, {.speed = -0.3}}},
                                 .material = Material::Wood,
                                 .has_limbs = false,
                                 .harmless = true}};

// Loses hold of his barrel as soon as he loses his footing.
class BarrelZombie : public Humanoid {
 public:
  Ref<Barrel> barrel;
  FIELDS(Humanoid, barrel)

  std::vector<Ref<Enemy>> companions() const override { return {barrel.get()}; }  // at once, or it would crush him
  void draw() override {
    if (barrel) barrel->draw_held(30, 0);
    Humanoid::draw();
  }

 protected:
  void act() override {
    if (barrel && (dead || knockback_speed != 0 || fall_speed != 0)) barrel->held = false;
  }
};

static const MonsterKind barrel_zombie{
    {"BarrelZombie", &kind::Enemy, make<BarrelZombie>, {.sprite = sprBarrelZombie}},
    {.speed = -29.0 / 30, .material = Material::Flesh, .cries = sounds::zombie_groans, .first_cry = 150}};
