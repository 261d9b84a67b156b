/*
 * Keeps two rings pulsing round a ball, at a size that shows the remaining health, and turns
 * swallowed shots into bolts while star_power is set. step() works out the ring scales and frames
 * that compose() draws, and the current scale also sets how often and how far out sparks appear.
 * Nothing here clears star_power, so bolts, flicker and special_begun last as long as the orb.
 */
#include <numbers>

#include "assets.h"
#include "combat/factories.h"
#include "combat/machine_painter.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "projectiles/kinds.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/sound.h"

// Swallows every shot. After a star shard it answers each with three bolts.
class LightningOrb : public Machine {
 public:
  double ring_phase = 0;  // the rings breathe
  double ring_scale = 1, white_ring_scale = 1;
  double lightning_index = 0, white_lightning_index = 0;
  bool special_begun = false;  // the star shard has been heard
  FIELDS(Machine, ring_phase, ring_scale, white_ring_scale, lightning_index, white_lightning_index, special_begun)

  void step() override {
    Machine::step();
    if (stopped) return;
    if (random_looks().chance(global::ParticleModifier * ring_scale, 1)) {
      const double angle = random_looks().real(0, 360), distance = random_looks().real(0, 32 * ring_scale);
      particles().burst(x + along_x(distance, angle), y + along_y(distance, angle), global::partStatic, 1);
    }
    // The two rings run through their three frames at different speeds, one in 6 steps and the
    // other in 4.5, so they don't turn in unison.
    lightning_index = std::fmod(lightning_index + 0.5, 3);
    white_lightning_index = std::fmod(white_lightning_index + 2.0 / 3, 3);
    ring_phase = std::fmod(ring_phase + std::numbers::pi / 10, 2 * std::numbers::pi);
    // Health moves the scale between 0.375 and 1: with 3500 of 7000 left it is 0.6875. The breath,
    // one full wave in 20 steps, is added to one ring and taken from the other, so one swells
    // while the other shrinks.
    const double scale = 0.375 + 0.625 * hp / max_hp, breath = 0.07 * std::sin(ring_phase);
    ring_scale = scale + breath;
    white_ring_scale = scale - breath;
    // star_power stays set, so without the flag the sound would start again at each step.
    if (star_power && !special_begun) {
      special_begun = true;
      sound_play(sndTeslaAttack, {.priority = 10});
    }
  }

  void swallowed(Bullet&) override {
    // With no star_power the condition fails at once and the shot is swallowed without an answer.
    for (int i = 0; star_power && i < 3; ++i) {
      Bullet& bolt = bullet_create(x, z, 32, kind::ChargedBolt, 80, 5 * facing(), 0, 0, party);
      bolt.owner = this;
      bolt.can_strike = true;
    }
  }

  void compose(MachinePainter& paint) const override {
    paint.part(sprLightningOrbBall, 0);
    if (unable) return;
    constexpr Colour colours[] = {colour::white, colour::aqua, colour::yellow};
    const Colour white = star_power ? colours[random_looks().whole(0, 2)] : colour::white;
    paint.part(sprLightningRingWhite, white_lightning_index, 0, 0,
               {.xscale = white_ring_scale, .yscale = white_ring_scale, .blend = white});
    paint.part(sprLightningRing, lightning_index, 0, 0,
               {.xscale = ring_scale, .yscale = ring_scale, .blend = colour::aqua});
  }
};

const MachineKind kind::LightningOrb{
    {"LightningOrb", &kind::Machine, make<::LightningOrb>, {.sprite = sprLightningOrb}}, {.hp = 7000}};
