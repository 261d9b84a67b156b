#include "combat/factories.h"
#include "core/particle_types.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"
#include "projectiles/kinds.h"
#include "runtime/numbers.h"
#include "runtime/random.h"

namespace {

// Answers every shot with a charged bolt, and most do it no harm: combat/hit_table.cpp.
class LightningOrbZombie : public Humanoid {
 public:
  void shot_at(Bullet& bullet) override {
    if (bullet.is(kind::ChargedBolt)) return;
    constexpr double from_height = 32, damage = 30, speed = 5;
    Bullet& answer = bullet_create(x, z, from_height, kind::ChargedBolt, damage, -speed * image_xscale, 0, 0, party);
    answer.owner = this;
    answer.row = row;
  }

 protected:
  // Sparks round its shoulder, fewer and closer the less health it has.
  void act() override {
    if (dead) return;
    constexpr double furthest = 32;
    const double charge = 0.375 + 0.625 * hp / max_hp;
    if (random_looks().real(0, 1) >= global::ParticleModifier * charge) return;
    const double away = random_looks().real(0, furthest * charge), direction = random_looks().real(0, 360);
    particles().burst(x + 10 * image_xscale + along_x(away, direction),
                      y - 70 * image_yscale + along_y(away, direction), global::partStatic, 1);
  }
};

const MonsterKind lightning_orb_zombie{
    {"LightningOrbZombie", &kind::Enemy, make<LightningOrbZombie>, {.sprite = sprZombie}},
    {.hp = 1200, .speed = -7.0 / 15, .material = Material::Stone, .torn_from = 200, .swims = true}};

}  // namespace
