/*
 * A thrown block that follows an arc and goes off once its height falls below zero, with the flags
 * set by the thrower deciding what comes with the blast. throw_tnt creates it and returns it so
 * that the caller can still set those flags; step flies it, and on landing calls burst, then
 * burn_row if asked. burn_row stands on its own and leaves the harm to the strike function it is
 * given.
 */
#include "flying_tnt.h"

#include <numbers>

#include "assets.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/particle_types.h"
#include "hazards/ground.h"
#include "hazards/kinds.h"
#include "kinds.h"
#include "level/camera.h"
#include "level/effects/screen_colours.h"
#include "level/field/cell.h"
#include "runtime/world.h"

const Kind kind::FlyingTNT{"FlyingTNT", &kind::LevelObject, make<::FlyingTNT>, {.sprite = sprFlyingTNT}};

FlyingTNT& throw_tnt(const Combatant& from, double xspeed, double zspeed) {
  auto& block = world().create<FlyingTNT>(kind::FlyingTNT, from.x, from.y, from.depth);
  constexpr double half_a_cell = 32;  // machines stand on its lower edge
  block.position_init(from.role == Role::Machine ? from.z - half_a_cell : from.z, 1);
  block.position_set_speed(xspeed, 0, zspeed);
  block.party = from.party;
  block.image_speed = 0.1;
  return block;
}

void FlyingTNT::create() {
  position_init(y, 0);
  arc_phase = std::numbers::pi;
}

void FlyingTNT::step() {
  if (is_paused()) return;
  position_set(Altitude::Kept, -32);
  row = get_row(z);
  depth = -z;
  // The gain starts near 9 and shrinks by a third in each step. It turns negative once arc_phase
  // passes 30, so the block climbs for 27 steps and then falls ever faster.
  height += 10 - arc_phase / 3;
  arc_phase += 1;
  if (charged) global::ps_above.burst(around(x, y, 40), global::partStatic, 64);
  if (height >= 0) return;
  burst();
  remove();
  // Whatever is on the other side there loses this much, armoured or not.
  if (burns_row) burn_row(row, party, 16, [](Combatant& other) { return other.hp -= 1800, true; });
}

void FlyingTNT::end_step() {
  shadow.x = x, shadow.y = ground;
  shadow.draw();
}

void feel_nuclear_blast() {
  sound_play(sndDoom, {.priority = 10});
  shake_view(30);
  veil_purple(60, 1, -1.0 / 75);
}

void FlyingTNT::burst() {
  if (nuclear) {
    // Replaces whatever range the thrower has set, and has to come before the blast is built from
    // it.
    range = 300;
    feel_nuclear_blast();
  }
  burst_explosion(x, y, range, nuclear ? 328 : burns_row ? 128 : 64);
  const Blast blast{x, y, z, party, range};
  explode(blast, 900);
  // The blasts add up: a block both charged and nuclear sets off 900, 900 electric and 300.
  if (charged) explode(blast, 900, DamageType::Electric);
  if (nuclear) explode(blast, 300);
}

void burn_row(int row, int party, double flames, bool (*strike)(Combatant&)) {
  sound_play(sndFlame, {.priority = 10});
  world().each<Cell>(kind::Cell, [&](const Cell& cell) {
    if (cell.row != row) return;
    const Emission ground{cell.x, cell.z - 24, cell.x + Cell::width, cell.z};
    for (const ParticleType* type : {&global::partFire, &global::partSmoke})
      global::ps_above.burst(ground, *type, flames * global::ParticleModifier);
    const ParticleType spark = rising_dot(colour::red);
    global::ps_above.burst(ground, spark, flames * global::ParticleModifier);
  });
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    // strike comes last because calling it already does the harm, so it must not run for friends
    // or for other rows. If it returns false, the timers below are left alone.
    if (other.party == party || other.row != row || !strike(other)) return;
    other.iced = 300;
    other.slowed = 90;
  });
  // Ice in the row melts whichever side it belongs to.
  world().each<OnGround>(kind::Ice, [row](OnGround& ice) {
    if (ice.row == row) ice.remove();
  });
}
