/*
 * Bombs that share a fuse and differ in what their burst does. Each class overrides burst, and
 * those that add to step call the base first. Star power gives each burst an extra, often further
 * bombs thrown out. The rows at the end pair the classes with their fuse, their range and whether
 * they start lit.
 */
#include "assets.h"
#include "combat/bursts.h"
#include "combat/games.h"
#include "core/particle_types.h"
#include "fuse_bomb.h"
#include "kinds.h"
#include "level/level_table.h"
#include "projectiles/flying_tnt.h"
#include "projectiles/gravitation_sphere.h"
#include "runtime/sound.h"

namespace {

// Lightning charges it.
class TNT : public FuseBomb {
 public:
  void step() override {
    FuseBomb::step();
    if (!stopped && charged) global::ps_above.burst(around(x, y, 40), global::partStatic, 3);
  }

 protected:
  void burst() override {
    burst_explosion(x, y, range, 64, charged ? 64 : 0);
    explode(blast(), 1000);
    // The hits add up: below the hardest difficulty a charged one deals 1000, 1800 and 900, 3700
    // together; on the hardest it is 1900.
    if (situation().difficulty < difficulty::hardest) explode(blast(), 1800);
    if (charged) explode(blast(), 900, DamageType::Electric);
    if (star_power) throw_four_more();
  }
};

// Pulls all together round it; for a star shard it holds them there as well.
class GravitationBomb : public FuseBomb {
 protected:
  void burst() override {
    burst_explosion(x, y, range);
    gravitate(*this, star_power ? 350 : 0);
    sound_play(star_power ? sndGravitonSurge : sndGravitation, {.priority = 10});
    shout(star_power ? sndOgonPogotovnosti : sndHalt);
    explode(blast(), 400);
  }
};

class Nuke : public FuseBomb {
 public:
  void step() override {
    FuseBomb::step();
    // While a machine is steered, the bomb loses 100 hp in each step in which it is not stopped.
    if (!stopped && alive() && one_machine_steered()) hp -= 100;
  }

 protected:
  void burst() override {
    const double centre = middle();
    feel_nuclear_blast();
    burst_explosion(x, centre, range, 364, 364);
    global::ps_above.burst(around(x, centre, range), rising_dot(colour::purple), 404 * global::ParticleModifier);
    explode({x, centre, z, party, reach()}, 1800);
    // A second hit over its own area: who stands within both takes 1800 twice.
    if (one_machine_steered()) explode({x, centre, z, party, 500}, 1800);
    if (star_power) throw_tnt(*this, 0, 0).nuclear = true;
  }
};

class FireTNT : public FuseBomb {
 protected:
  void burst() override {
    // Only what is at most 20 above the ground is hurt; the result tells burn_row whether this one
    // was.
    burn_row(row, party, 32, [](Combatant& other) {
      if (other.height <= 20) other.take_damage(1800, DeathReason::Ordinary, DamageType::Plain, Body);
      return other.height <= 20;
    });
    if (!star_power) return;
    // The opposite signs send the two blocks to different sides along z.
    for (const int zspeed : {-1, 2}) {
      FlyingTNT& block = throw_tnt(*this, 0, zspeed);
      block.burns_row = true;
      block.range = range;  // none: it is the fire that does the harm
    }
    shout(sndFireInTheHole);
  }
};

// Grown by a bomblossom; planted, they burn already.
class Seed : public FuseBomb {
 protected:
  void burst() override {
    burst_explosion(x, y, range);
    // Both seeds use this class and differ by the ranges in the rows below, 50 and 80; only a
    // reach above 50 deals 1000.
    explode(blast(), reach() > 50 ? 1000 : 800);
    if (star_power) throw_four_more();
  }
};

}  // namespace

const BombKind tnt{{{"TNT", &kind::Machine, make<::TNT>, {.sprite = sprTNT}}}};
const BombKind gravitation_bomb{
    {{"GravitationBomb", &kind::Machine, make<::GravitationBomb>, {.sprite = sprGravitationBomb}}}};
const BombKind nuke{{{"Nuke", &kind::Machine, make<::Nuke>, {.sprite = sprNuke}}}, {.range = 300}};
const BombKind fire_tnt{{{"FireTNT", &kind::Machine, make<::FireTNT>, {.sprite = sprFireTNT}}},
                        {.fuse = 30, .range = 0}};
const BombKind seed{{{"BomblossomSeed", &kind::Machine, make<Seed>, {.sprite = sprBomblossomSeed}}},
                    {.fuse = 30, .range = 50, .lit = true}};
const BombKind strong_seed{{{"StrongBomblossomSeed", &kind::Machine, make<Seed>, {.sprite = sprBomblossomSeed1}}},
                           {.fuse = 30, .range = 80, .lit = true}};
// Other code gets at the bombs through these references, which show them as plain machines without
// fuse or range.
const MachineKind &kind::TNT = tnt, &kind::GravitationBomb = gravitation_bomb, &kind::Nuke = nuke,
                  &kind::FireTNT = fire_tnt, &kind::BomblossomSeed = seed, &kind::StrongBomblossomSeed = strong_seed;
