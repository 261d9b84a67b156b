/*
 * Drops a meteor onto a ground line and lets it burst there once. drop_meteor places it high up;
 * step trails fire until the height is used up and then does the whole landing at once, with
 * land() left to the child class. The falling sound keeps pace: create starts it, step pauses and
 * resumes it, and clean_up stops it.
 */
#include "meteors.h"

#include "assets.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/camera.h"
#include "runtime/world.h"

// The kind must make a child of Meteor, since the new object is used as one.
void drop_meteor(const Kind& kind, double x, double z, int party) {
  constexpr double height = 1280;
  auto& meteor = world().create<Meteor>(kind, x, z - height, -z);
  meteor.position_init(z, height);
  meteor.yspeed = -64;
  meteor.party = party;
}

void Meteor::create() {
  position_init(y + 32, 0);
  falling_audio_ = sound_play(sndFalling, {.priority = 10});
}

void Meteor::step() {
  if (is_paused()) return sound_pause(falling_audio_);
  sound_resume(falling_audio_);
  position_set(Altitude::FollowsGround, -32);
  row = get_row(z - 32);
  if (height > 0) return blaze(32, 4);
  height = 0;
  position_update(-32);
  sound_play(sndMeteorLand, {.priority = 10});
  shake_view(15);
  blaze(64, 32);
  for (const ParticleType* type : {&global::partExplosion, &global::partSmoke})
    global::ps_above.burst(around(x, y, 64), *type, 32 * global::ParticleModifier);
  land();
  // Comes last, so that land() runs only once and still has the meteor to work with.
  remove();
}

void Meteor::blaze(double radius, double count) {
  const ParticleType dot = rising_dot(sparks());
  const Emission area = around(x, y, radius);
  global::ps_above.burst(area, global::partCursedFire, count * global::ParticleModifier);
  global::ps_above.burst(area, dot, count * global::ParticleModifier);
}

// Withers whatever it strikes.
class WitherMeteor : public Meteor {
 public:
  void step() override {
    image_blend = colour::black;
    Meteor::step();
  }

 protected:
  Colour sparks() const override { return colour::white; }
  void land() override {
    // Blast and cloud are both centred half a sprite above y.
    const double middle = y - sprite_height(sprite_index) / 2.0;
    explode_withering({x, middle, z, party, 100}, 50, DamageType::Plain, DeathReason::Ordinary, 330);
    burst_black_cloud(x, middle, 100);
  }
};

const Kind kind::WitherMeteor{"WitherMeteor", &kind::LevelObject, make<::WitherMeteor>, {.sprite = sprWitherMeteor}};
