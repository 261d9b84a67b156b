// Bombs on four legs. They never bite: next to somebody they stop, swell and go off. Badly hurt they stand nearly still
// for a moment, out of harm's way, and come back running.
#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/countdown.h"
#include "core/game_state.h"
#include "core/layers.h"
#include "core/particle_types.h"
#include "level/camera.h"
#include "level/effects/screen_colours.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "monsters/aim.h"
#include "monsters/humanoid.h"
#include "projectiles/flying_tnt.h"
#include "projectiles/lightning.h"
#include "runtime/world.h"

namespace {

// One explosion with its own reach, harm and type. A creeper may set off several at the same spot.
struct CreeperBlast {
  double radius, damage;
  DamageType type = DamageType::Plain;
  bool withers = false;
};
// blow_up() takes one list or the other, never both. With an empty list only what burst() does is
// left.
struct CreeperKind : MonsterKind {
  std::vector<CreeperBlast> blasts{}, charged_blasts{};  // these once lightning has struck it
};

// Two countdowns run side by side. The fuse burns only while a foe is near and starts over when
// none is; the anger sets in at 400 health and then runs to its end. burst() makes the show, the
// blast lists do the harm, and blow_up() goes through both.
class Creeper : public Humanoid {
 public:
  bool fuse_lit = false;
  // flash_timer is no alarm but the alpha of the white figure in draw().
  double fuse_timer = fuse, flash_timer = 1;
  bool fuse_heard = false;
  bool angry = false;
  // Both run down together in grow_angry(): 50 frames at 0.02 each bring the pace from 1 to about
  // 0.
  double angry_timer = 50, failing_pace = 1;
  FIELDS(Humanoid, fuse_lit, fuse_timer, flash_timer, fuse_heard, angry, angry_timer, failing_pace)

  void create() override {
    Humanoid::create();
    charged = situation().difficulty == difficulty::hardest;
  }
  void draw() override {
    Humanoid::draw();
    if (!fuse_lit || !flashes()) return;
    const ShaderScope white(shdrPureColor, {255, 255, 255});
    draw_sprite(sprite_index, 0, x, y, {image_xscale, image_yscale, image_angle, colour::white, flash_timer});
  }

 protected:
  virtual bool flashes() const { return true; }
  virtual double blast_height() const { return 0; }
  // Called before the blasts. The ice and fire creepers add to this version, NukeCreeper replaces
  // it.
  virtual void burst(double range) {  // all but the harm
    if (angry) shake_view(40);
    if (Camera* view = camera(); view && charged) view->shake_size = 12;
    burst_explosion(x, y, range, 128);
    const Emission area{x - range, y - range, x + range, y + range, Area::Ellipse, Spread::Middle};
    if (angry) {
      global::ps_above.burst(area, global::partExplosion, 256);
      global::ps_above.burst(area, global::partEmber, 256);
    }
    if (!charged) return;
    global::ps_above.burst(area, global::partStatic, 512);
    sound_play(sndPowerOff, {.priority = 10});
  }

  void act() override {
    constexpr double enough = 400;
    if (angry) speed_modifier *= 2;
    else if (hp <= enough) grow_angry(enough);
    fuse_lit = mode != OnShow && !dead && somebody_near();
    if (fuse_lit) burn_down();
    else put_out();
  }
  bool walks() const override { return Humanoid::walks() && !fuse_lit; }
  Pose pose() const override {
    Pose pose = Humanoid::pose();
    pose.legs = true;
    if (dead) pose.blend = stain(colour::red);
    return pose;
  }
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    if (charged) draw_limb(limb, 0, place);
  }

 private:
  static constexpr double fuse = 30;

  void grow_angry(double health) {
    damage_resistance = 0.99;
    // Put back to exactly the threshold, so that `hp <= enough` still holds in the next frame and
    // the countdown cannot stall.
    if (!dead) hp = health;
    failing_pace -= 0.02;
    speed_modifier = failing_pace;
    basic_xspeed *= 0.95;
    --angry_timer;
    // Strikes once, in the 35th of the 50 frames, and only if the creeper is charged already.
    if (angry_timer == 15 && charged) strike_lightning(x, z, party);
    if (angry_timer > 0) return;
    angry = true;
    damage_resistance = 0;
    // The same for all kinds, whatever speed their row gives; act() doubles speed_modifier on top
    // of it.
    basic_xspeed = -29 / 15.0;
    sound_play(sndFlame, {.priority = 10});
  }

  // On its left, whichever way it walks.
  bool somebody_near() const {
    constexpr double near = 80;
    return world().any<Combatant>(kind::Object, [&](const Combatant& other) {
      // Both ends are open: for a creeper at 500 a foe counts from just over 420 to just under
      // 500. Kinds directly below StationaryEnemy, such as Bound, do not light the fuse.
      return other.x > x - near && other.x < x && sees_foe(*this, other) &&
             other.kind().parent != &kind::StationaryEnemy;
    });
  }

  void burn_down() {
    position_set_speed(0, 0, 0);
    // Falls from 1 by 0.1 a frame and jumps back to 1 once it is down to about 0.1, which makes
    // the white figure pulse.
    flash_timer = flash_timer > 0.1 ? flash_timer - 0.1 : 1;
    if (!fuse_heard) sound_play(sndFuse, {.priority = 10});
    fuse_heard = true;
    // Thirty frames of this, from a scale of 1, end at about 1.12 wide and 1.24 tall.
    basic_xscale += 0.004;
    basic_yscale += 0.008;
    fuse_timer = alarm_go(fuse_timer);
    if (alarm_triggered(fuse_timer)) blow_up();
  }
  void put_out() {
    basic_xscale = std::max(basic_xscale - 0.1, 1.0);
    basic_yscale = std::max(basic_yscale - 0.1, 1.0);
    // The fuse is whole again at once, though the body shrinks back by only 0.1 a frame. Whoever
    // steps out of reach even briefly gains the full 30.
    fuse_timer = fuse;
    fuse_heard = false;
  }

  // No death like others: it leaves nothing.
  void blow_up() {
    constexpr double withering = 300;
    if (charged) color_screen_flash(colour::aqua);
    dead = true;
    // This range is only handed to burst(). Anger widens it but leaves the blasts below as they
    // are: their reach and damage depend on the kind and the charge.
    burst(angry ? 240 : 140);
    const auto& row_here = static_cast<const CreeperKind&>(kind());
    for (const CreeperBlast& blast : charged ? row_here.charged_blasts : row_here.blasts) {
      // With a blast height of 0 the centre is at y; NukeCreeper's y - middle() moves it to
      // middle().
      const Blast ball{x, y - blast_height(), z, party, blast.radius};
      if (blast.withers) explode_withering(ball, blast.damage, blast.type, DeathReason::Ordinary, withering);
      else explode(ball, blast.damage, blast.type);
    }
    // Comes last, since the loop still reads the creeper's place, party and kind.
    remove();
  }
};

// Only the plain one flashes while its fuse burns.
class OtherCreeper : public Creeper {
 protected:
  bool flashes() const override { return false; }
};

// The cold is in burst(), not in the blast lists: an uncharged one has no blasts at all and does
// nothing but freeze machines.
class IceCreeper : public OtherCreeper {
 protected:
  void burst(double range) override {
    OtherCreeper::burst(range);
    for (int i = 0; i < 5; ++i) sound_play(sndFreeze, {.priority = 10});
    constexpr double frozen = 200;
    const Blast cold{x, middle(), z, party, 300};
    world().each<Machine>(kind::Machine, [&](Machine& machine) {
      // Set, not added to: a machine that is frozen already gets 200, not a sum.
      if (!machine.invincible && in_blast(machine, cold)) machine.frozen_timer = frozen;
    });
  }
};

class FireCreeper : public OtherCreeper {
 protected:
  void act() override {
    particles().burst(over_body(), black_smoke(), 1);
    OtherCreeper::act();
  }
  void burst(double range) override {
    OtherCreeper::burst(range);
    for (int i = 0; i < 5; ++i) sound_play(sndFlame, {.priority = 10});
    const Emission area{x - range, y - range, x + range, y + range, Area::Ellipse, Spread::Middle};
    for (const ParticleType& type : {global::partFire, rising_dot(colour::red), global::partSmoke})
      global::ps_above.burst(area, type, 64 * global::ParticleModifier);
  }
};

// Only the look is settled here; the withering comes from the second blast in each of its lists.
class WitherCreeper : public OtherCreeper {
 protected:
  bool looks_withered() const override { return true; }
};

class NukeCreeper : public OtherCreeper {
 public:
  void create() override {
    OtherCreeper::create();
    if (global::AprilFool) size = 5;
  }

 protected:
  double blast_height() const override { return y - middle(); }
  // Does without the parent's version and its extras for anger and charge, and centres the effects
  // on middle() instead of y.
  void burst(double range) override {
    feel_nuclear_blast();
    burst_explosion(x, middle(), range, 364);
    const Emission area{x - range, middle() - range, x + range, middle() + range, Area::Ellipse, Spread::Middle};
    global::ps_above.burst(area, global::partStatic, 364);
    global::ps_above.burst(area, rising_dot(colour::purple), 404 * global::ParticleModifier);
    if (size < 5 || !global::AprilFool) return;  // the joke is over the next day, in a saved battle too
    explode({x, middle(), z, party, 500}, 7355608);
    if (LevelMain* level = level_main()) level->death = LevelMain::ObjectiveFailed;
  }
};

// What all have in common
MonsterRow bomb(double hp, double speed = -2.0 / 3, bool fireproof = false) {
  // Cold resistance goes to every kind, fire resistance only to those that pass `fireproof`.
  return {.hp = hp,
          .speed = speed,
          .material = Material::Flesh,
          .non_melee = true,
          .fire_resistance = fireproof,
          .cold_resistance = true,
          .swims = true,
          .swim_depth = 5,
          .topples = 6};
}

using enum DamageType;
// A blast reads as radius, damage, type, withers; a type left out is Plain.
const CreeperKind creeper{{{"Creeper", &kind::Enemy, make<Creeper>, {.sprite = sprCreeper}}, bomb(600)},
                          {{140, 1350}},
                          {{240, 99999, Electric}}};
const CreeperKind ice_creeper{
    {{"IceCreeper", &kind::Enemy, make<IceCreeper>, {.sprite = sprIceCreeper}}, bomb(750, -2.0 / 3, true)},
    {},
    {{200, 200, Electric}}};
// Uncharged, somebody 100 away is within all three radii, with damages of 500, 500 and 2700; at
// 150 only the second reaches.
const CreeperKind fire_creeper{
    {{"FireCreeper", &kind::Enemy, make<FireCreeper>, {.sprite = sprFireCreeper}}, bomb(750, -2.0 / 3, true)},
    {{120, 500, Fire}, {200, 500, Fire}, {120, 2700}},
    {{120, 500, Fire}, {200, 500, Fire}, {200, 5400, Electric}}};
const CreeperKind wither_creeper{
    {{"WitherCreeper", &kind::Enemy, make<WitherCreeper>, {.sprite = sprWitherCreeper}}, bomb(600)},
    {{140, 1350}, {140, 1350, Plain, true}},
    {{240, 99999, Electric}, {240, 99999, Electric, true}}};
// Neither list names a type, so even a charged one deals Plain damage.
const CreeperKind nuke_creeper{
    {{"NukeCreeper", &kind::Enemy, make<NukeCreeper>, {.sprite = sprNukeCreeper}}, bomb(800, -0.37)},
    {{300, 3600}},
    {{500, 8848}}};

}  // namespace
