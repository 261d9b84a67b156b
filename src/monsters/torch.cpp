/*
 * Runs the torch that a humanoid carries: its flame, its sound and how it is drawn. Each act first
 * settles the sound, then lets burn strike whoever is in reach, and only then checks whether cold
 * or death puts the flame out. The burning flag ties the parts together: whirr and burn ask for
 * it, pose and draw_limb choose the picture by it, and nothing here sets it to true again. The
 * angles that act works out are read later, while drawing.
 */
#include "torch.h"

#include "combat/bursts.h"
#include "combat/machine.h"
#include "core/particle_types.h"
#include "runtime/canvas.h"
#include "runtime/random.h"
#include "runtime/world.h"

void Torch::begin_step(Humanoid& bearer) {
  if (bearer.pausing) sound_pause(whirring_);
}

void Torch::act(Humanoid& bearer) {
  // Both calls come before burning is cleared, so a flame that slowing puts out can still scorch
  // in that frame, and whirr learns of it one act later.
  if (row.whirled) whirr(bearer);
  if (burning && !bearer.unable) burn(bearer);
  if (bearer.slowed > 0 || bearer.dead) burning = false;
  // fmod keeps the sign of what it divides, so the angle runs through negative values: at normal
  // speed -320 becomes -400 and wraps to -40.
  torch_angle = std::fmod(torch_angle - 80 * bearer.speed_modifier, 360);
  right_hand_angle = bearer.mode == Enemy::Attacking && !bearer.dead ? 5 * std::sin(bearer.hand_phase / 7)
                                                                     : 10 * std::sin(bearer.hand_phase / 14);
}

void Torch::whirr(const Humanoid& bearer) {
  const bool whirls = bearer.mode == Enemy::Walking && burning && !bearer.unable;
  // A sound is started only when none is playing under whirring_; otherwise that same one is
  // resumed or paused, so calling this every frame doesn't pile up copies.
  if (!sound_is_playing(whirring_)) {
    if (whirls) whirring_ = sound_play(sndTorch, {.priority = 10});
  } else if (whirls) {
    sound_resume(whirring_);
  } else {
    sound_pause(whirring_);
  }
}

void burst_flames(Combatant& burnt) {
  constexpr double flames = 32;
  const ParticleType spark = rising_dot(colour::red);
  for (const ParticleType* type : {&global::partFire, &spark, &global::partSmoke})
    burnt.particles().burst(around(burnt.x, burnt.y, 64), *type, flames * global::ParticleModifier);
}

void throw_embers(Humanoid& bearer) {
  const double x = bearer.x, y = bearer.y;
  for (const Emission& from : {Emission{x - 56, y - 64, x, y}, Emission{x, y - 96, x + 20, y}})
    if (random_looks().chance(1, 2)) bearer.particles().burst(from, global::partEmber, 1);
}

static void burn_down(Machine& machine) {
  machine.take_damage(8848);
  // A machine that outlives the blow shows no flames and makes no sound here; either dead or empty
  // hp is enough to go on.
  if (!machine.dead && machine.hp > 0) return;
  sound_play(sndFireDeath, {.priority = 10});
  burst_flames(machine);
}

void Torch::burn(Humanoid& bearer) const {
  static const KindSet fireproof("SpikeBlock DiamondSpikes BlueIce GravityBlock AntiGravityBlock");
  constexpr double up_to = 66, lowest = 53;
  // to_left is positive for those who stand left of the bearer. With left 80 and right 0, a bearer
  // at 500 reaches one at 430, but not one at 420 or at 500 itself, as both limits are strict. A
  // whirled torch skips the height test, but not the row and the party.
  const auto reached = [&](const Combatant& other, double left, double right) {
    const double to_left = bearer.x - other.x;
    return other.party != bearer.party && other.row == bearer.row && to_left < left && to_left > -right &&
           (row.whirled ||
            (other.total_height <= bearer.total_height + up_to && other.total_height + other.box().height() >= lowest));
  };
  world().each<Machine>(kind::Machine, [&](Machine& machine) {
    if (reached(machine, row.left, row.right) && !machine.aquatic && !machine.fire_resistance &&
        !fireproof.holds(machine))
      burn_down(machine);
  });
  // On the player's side the two distances change places: with 80 ahead and 0 behind, the flame
  // then scorches those up to 80 to the right instead of the left. The machines above are measured
  // by left and right, which don't swap.
  const bool turned = !row.whirled && bearer.on_players_side();
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (turned ? reached(other, row.behind, row.ahead) : reached(other, row.ahead, row.behind))
      other.take_damage(row.damage);
  });

  throw_embers(bearer);
}

void Torch::destroy(Humanoid&) { sound_stop(whirring_); }

void Torch::pose(const Humanoid&, Pose& pose) const {
  pose.variant = !burning;
  if (!row.whirled) pose[Joint::arm] = right_hand_angle;
}

bool Torch::draw_limb(const Humanoid& bearer, const Limb& limb, const LimbPlace& place) const {
  const double way = bearer.facing(), xscale = bearer.image_xscale, yscale = bearer.image_yscale;
  const bool whirls = bearer.mode == Enemy::Walking && !bearer.dead;
  const double size = whirls ? 1.5 : 1;
  // A held torch follows the arm: with facing 1 and hand_angle 10 it is turned 35 degrees back
  // from place.turn, or 100 degrees forward on show.
  const double turn =
      whirls ? torch_angle : place.turn + way * (bearer.hand_angle + (bearer.mode == Enemy::OnShow ? 90 : -45));
  draw_sprite(limb.sprite, !burning, place.x, place.y,
              {xscale * size, yscale * size, turn, bearer.image_blend, bearer.image_alpha});
  return true;
}
