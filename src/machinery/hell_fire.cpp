/*
 * A fire that turns damage taken into blasts and passes its flame on to shots. step() spends the
 * damage and calls the meteor; when that lands close by it sets cursed_fire, which flare_up(),
 * meet_bullet() and the drawing read to choose the cursed form.
 */
#include "hell_fire.h"

#include "assets.h"
#include "combat/bullet.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/machine_painter.h"
#include "core/particle_types.h"
#include "fog.h"
#include "kinds.h"
#include "projectiles/meteors.h"
#include "runtime/world.h"

// Curses the fires of its side beside which it lands.
class CursedMeteor : public Meteor {
 protected:
  Colour sparks() const override { return colour::lime; }
  void land() override {
    world().each<HellFire>(kind::HellFire, [&](HellFire& fire) {
      // Every fire of its side in this row nearer than 40 is cursed, not just the one that called
      // it; nothing here takes the curse back.
      if (fire.party == party && fire.row == row && std::abs(fire.x - x) < 40) fire.cursed_fire = true;
    });
    explode({x, y, z, party, 80}, 1000);
  }
};

void HellFire::step() {
  Machine::step();
  shining = !unable;
  if (stopped) return;
  flame_frame = (flame_frame + 1) % 32;
  // The shard isn't taken out, so the flag is what keeps it to one meteor.
  if (star_power && !meteor_summoned) {
    meteor_summoned = true;
    drop_meteor(kind::CursedMeteor, x, z, party);
  }
  constexpr double enough = 60;
  // Just one flare a frame, and exactly 60 isn't enough: 150 gives a flare, leaves 90, gives
  // another in the next frame and leaves 30.
  if (damage_taken > enough) {
    damage_taken -= enough;
    flare_up();
  }
  clear_fog(*this, 32, 0);
}

void HellFire::flare_up() {
  const ParticleType dot = rising_dot(cursed_fire ? colour::lime : colour::red);
  const ParticleType& flame = cursed_fire ? global::partCursedFire : global::partFire;
  const Emission area = within(x, y, 64);
  for (const ParticleType* type : {&flame, &dot, &global::partSmoke})
    particles().burst(area, *type, 32 * global::ParticleModifier);
  explode({x, y, z, party, 80}, cursed_fire ? 60 : 30, DamageType::Fire);
}

void HellFire::meet_bullet(Bullet& shot) {
  Machine::meet_bullet(shot);
  if (pausing) return;
  // Called for shots of either side; only its own side's shots in its row get pass_fire().
  shot.pass_any_fire();
  if (shot.party == party && shot.row == row && !unable) shot.pass_fire(cursed_fire);
}

const std::vector<Colour>& HellFire::crack_colours() const {
  // Static because a reference to it is returned.
  static const std::vector<Colour> cursed = {{13, 20, 12}};
  return cursed_fire ? cursed : Machine::crack_colours();
}

void HellFire::pre_draw() {
  Machine::pre_draw();
  if (shining) draw_light(x, y, 80, 80, cursed_fire ? colour::green : colour::orange, 1);
}

void HellFire::compose(MachinePainter& paint) const {
  auto flame = [&](double dx, double dy, double wide) {
    if (!unable && !paint.shape_only)
      paint.part(cursed_fire ? sprCursedFire : sprFire, flame_frame, dx, dy, {.xscale = wide, .yscale = 2});
  };
  flame(0, -23, 5.0 / 4);
  flame(-12, -16, 6.0 / 16);
  flame(12, -16, 6.0 / 16);
  // The stone is painted between the flames, so three burn behind it and two before.
  paint.part(sprHellFireStone, cursed_fire ? 1 : 0);
  flame(0, -19, 13.0 / 8);
  flame(0, -16, 2);
}

const Kind kind::CursedMeteor{"CursedMeteor", &kind::LevelObject, make<::CursedMeteor>, {.sprite = sprCursedMeteor}};
const MachineKind kind::HellFire{{"HellFire", &kind::Machine, make<::HellFire>, {.sprite = sprHellFire}},
                                 {.hp = 1500, .glow = {.reveals = 40}}};
