/*
 * Shots that fly as ordinary bullets and, but for one green kind that merely gives off particles
 * and a sound when it hits, end in an explosion. After Bullet::step has moved them, the exploding
 * ones stop there if paused or gone. Otherwise they add their own reasons to the bursts flag,
 * which hit may have raised already: a height of 16 or less, or contact with an opponent in the
 * same row. A raised flag leads to burst in that same step, which deals the damage and then
 * removes the shot.
 */
#include "charges.h"

#include "assets.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/layers.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"
#include "runtime/world.h"

namespace {

// The walk has to end at the first match, which is what returning false asks for: found is
// assigned afresh on each visit, so a later combatant would overwrite it.
template <typename Condition>
bool touches_any(const Bullet& shot, Condition condition) {
  const Box body = shot.box();
  bool found = false;
  world().each<Combatant>(kind::Object, [&](const Combatant& other) {
    found = other.party != shot.party && other.row == shot.row && shot.owner != other && condition(other) &&
            other.box().touches(body);
    return !found;
  });
  return found;
}

}  // namespace

bool FireCharge::set_off_by(const Combatant& other) const { return !other.has(Trait::ThrowsShotsBack); }

void FireCharge::step() {
  Bullet::step();
  if (pausing || !alive()) return;
  // Runs from 1 to 31 and round again: 30 gives 31, and 31 gives 0 + 1.
  flame_frame = std::fmod(flame_frame, 31) + 1;
  if (spins) image_angle -= 5;
  // The |= keeps a burst that hit has already asked for; a plain assignment would lose it.
  bursts |= height <= 16 || touches_any(*this, [&](const Combatant& other) { return set_off_by(other); });
  if (bursts) burst();
}

void FireCharge::burst() {
  // The default range of 40 gives 12 and a range of 100 gives 72; the floor of 12 keeps short
  // ranges from reaching zero or less.
  burst_explosion(x, y, 40, std::max(range - 28, 12.0));
  explode({x, y, z, party, range}, damage);
  if (shorts_machines) {
    const Blast far{x, y - sprite_height(sprite_index) / 2.0, z, party, 200};
    global::ps_above.burst(around(x, y, 200), global::partStatic, 300);
    world().each<Machine>(kind::Machine, [&](Machine& machine) {
      if (!machine.invincible && in_blast(machine, far)) machine.shorted_timer = 400;
    });
  }
  remove();
}

void FireCharge::pre_draw() {
  Bullet::pre_draw();
  draw_light(x, y, 40, 40, colour::blue, 1);
}

void FireCharge::draw() {
  draw_sprite(sprFire, flame_frame, x, y - 16, {.xscale = 1.2, .yscale = 3});
  Bullet::draw();
}

namespace {

// Rains from the sky on both sides.
class FallingFireCharge : public FireCharge {
 public:
  void create() override {
    FireCharge::create();
    // Belonging to neither side lets combatants of both through the party test in touches_any.
    party = global::nobodys_party;
    height = 590;
  }
  void step() override {
    if (!pausing && height >= 600) height -= 10;
    FireCharge::step();
  }

 protected:
  bool set_off_by(const Combatant&) const override { return true; }
};

class Spectre : public Bullet {
 public:
  void step() override {
    Bullet::step();
    if (!pausing) depth = -z - 3;
  }
  void hit(Combatant&) override {
    const ParticleType dot = rising_dot(colour::green);
    for (const ParticleType* type : {&global::partCursedFire, &dot, &global::partExplosion, &global::partSmoke})
      particles().burst(within(x, y, 64), *type, 32 * global::ParticleModifier);
    sound_play(sndFireDeath, {.priority = 10});
  }
  void pre_draw() override {
    Bullet::pre_draw();
    draw_light(x, y, 40 * image_xscale, 40 * image_yscale, colour::green, 1);
  }
  void draw() override {
    Bullet::draw();
    draw_sprite(sprCursedFire, 0, x, y, {image_xscale, image_yscale, image_angle});
  }
};

}  // namespace

// --- WitherSkull

void WitherSkull::create() {
  Bullet::create();
  image_speed = 0;
  withers = NamedKind("Wither").exists() && situation().difficulty == difficulty::hardest;
}

void WitherSkull::step() {
  Bullet::step();
  if (pausing || !alive()) return;
  // Frames lie 45 degrees apart, starting at 90: a heading of 180 gives 2, while 0 gives -2 and so
  // needs the wrap.
  image_index = wrap(round_even((point_direction(0, 0, xspeed, zspeed) - 90) / 45), 8);
  sprite_index = is_blue ? sprWitherSkullBlue : sprWitherSkull;
  // create settles withers before is_blue can have been set on the new skull, so it is taken back
  // here, ahead of the burst that reads it.
  if (is_blue) withers = false;
  ParticleType tail = black_smoke();
  tail.life = 20, tail.size = 0.6;
  if (is_blue) tail.colours = {{130, 170, 240}};
  particles().burst(x, y, tail, 1);
  bursts |= height <= 16 || touches_any(*this, [](const Combatant&) { return true; });
  if (bursts) burst();
}

void WitherSkull::burst() {
  burst_explosion(x, y, range, 12);
  const Blast blast{x, y, z, party, range};
  // A withering skull sets off two blasts of the same place, reach and damage, this one first.
  if (withers) explode_withering(blast, damage, DamageType::Plain, DeathReason::Ordinary, 50);
  explode(blast, damage);
  remove();
}

const BulletKind kind::FireCharge{{"FireCharge", &kind::Bullet, make<::FireCharge>, {.sprite = sprFireCharge}},
                                  {.explosive = true, .directional = false}};
const BulletKind kind::FallingFireCharge{
    {"FallingFireCharge", &kind::Bullet, make<::FallingFireCharge>, {.sprite = sprFireCharge}},
    {.damage = 100, .explosive = true, .directional = false, .falls = true}};
const BulletKind kind::WitherSkull{{"WitherSkull", &kind::Bullet, make<::WitherSkull>, {.sprite = sprWitherSkull}},
                                   {.explosive = true, .directional = false}};
const BulletKind kind::Spectre{{"Spectre", &kind::Bullet, make<::Spectre>, {.sprite = sprSpectre}},
                               {.directional = false, .spin = -10}};
