/*
 * Drops lightning from the sky and lets it work on the ground. A bolt starts high above its ground
 * line and only sparks until its height is used up. From then on its glow changes in each unpaused
 * step and short_machines is called, until the glow is gone. Tridents join the same path through
 * strike_any_machine.
 */
#include "lightning.h"

#include "assets.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/kind_set.h"
#include "combat/random_pick.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/camera.h"
#include "level/level_main.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"
#include "runtime/world.h"

void strike_lightning(double x, double z, int party) {
  constexpr double height = 1280;
  auto& bolt = world().create<Bolt>(kind::LBolt, x, z - height, -100);
  // Puts the ground line at z and the bolt 1280 above it, which is ten steps' worth of its speed
  // of 128.
  bolt.position_init(z, height);
  bolt.yspeed = -128;
  bolt.party = party;
  sound_play(sndBolt, {.priority = 10});
}

void strike_any_machine(int party) {
  if (const Machine* machine = machine_to_strike(party)) strike_lightning(machine->x, machine->z, party);
}

void Bolt::create() {
  position_init(y + 32, 32);
  party = 1 - global::OwnParty;
  image_alpha = 0.6;
}

static void spark(Particles& particles, double x, double y, double radius, double count) {
  const ParticleType dot = rising_dot(colour::blue);
  const Emission area = within(x, y, radius);
  particles.burst(area, global::partStatic, count * global::ParticleModifier);
  particles.burst(area, dot, count * global::ParticleModifier);
}

void Bolt::step() {
  if (is_paused()) return;
  position_set(Altitude::FollowsGround, -32 * image_yscale);
  row = get_row(z - 32);
  depth = -100;
  sparks_.set_depth(depth);
  if (height > 0) return spark(sparks_, x, y, 32, 64);
  height = 0;
  position_update(-32);
  if (!landed) land();
  landed = true;
  // Once set, fading stays set; otherwise the bolt would brighten again as soon as it fell below
  // 1. From 0.6 it takes about eight steps up and ten down.
  fading |= image_alpha >= 1;
  image_alpha += fading ? -0.1 : 0.05;
  short_machines();
  // Taking off 0.1 again and again may leave a rounding remainder instead of an exact 0.
  if (image_alpha <= 1e-5) remove();
}

void Bolt::land() {
  shake_view(15);
  constexpr double radius = 140;
  spark(sparks_, x, y, radius, 160);
  for (const ParticleType* type : {&global::partExplosion, &global::partSmoke})
    sparks_.burst(within(x, y, radius), *type, 160 * global::ParticleModifier);
}

void Bolt::short_machines() const {
  const Blast reach{x, y, z, party, 130};
  world().each<Machine>(kind::Machine, [&](Machine& machine) {
    // This runs in each step of the glow, so the timer goes back to 400 until the bolt is gone,
    // and latecomers are caught too.
    if (!machine.invincible && in_blast(machine, reach)) machine.shorted_timer = 400;
  });
  static const KindSet charged_by_it("Creeper");
  world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
    if (charged_by_it.holds(monster) && std::abs(monster.row - row) <= 1 &&
        point_distance(monster.x, monster.z, x, z) <= 120)
      monster.charged = true;
  });
}

void Bolt::pre_draw() {
  // The shadow lies at the ground's y, not at the bolt's own, which is far above it during the
  // fall.
  shadow.x = x, shadow.y = ground;
  shadow.draw();
}

namespace {

// Calls lightning down on a machine when it ends in the rain.
class Trident : public Bullet {
 public:
  void destroy() override {
    if (level_main() && level_main()->rain_timer == 1) strike_any_machine(party);
  }
};

}  // namespace

const Kind kind::Bolt{"Bolt", &kind::LevelObject, make<::Bolt>, {.sprite = sprBolt, .depth = -100}};
const Kind kind::LBolt{"LBolt", &kind::Bolt, make<::Bolt>, {.sprite = sprBolt, .depth = -100}};
const BulletKind kind::Trident{{"Trident", &kind::Bullet, make<::Trident>, {.sprite = sprTridentShot}}};
