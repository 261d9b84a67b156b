#include "assets.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/camera.h"
#include "machinery/hell_fire.h"
#include "machinery/kinds.h"
#include "runtime/sound.h"
#include "runtime/world.h"

namespace {

// A rock from the sky, with a tail of cursed fire.
class Meteor : public FieldObject {
 public:
  int party = -4, row = 0;
  FIELDS(FieldObject, party, row)

  void create() override {
    position_init(y + 32, 0);
    falling_audio_ = sound_play(sndFalling, {.priority = 10});
  }
  void clean_up() override { sound_stop(falling_audio_); }

  void step() override {
    if (is_paused()) return sound_pause(falling_audio_);
    sound_resume(falling_audio_);
    position_set(Altitude::FollowsGround, -32);
    row = get_row(z - 32);
    if (height > 0) return blaze(32, 4);
    height = 0;
    position_update(-32);
    sound_play(sndMeteorLand, {.priority = 10});
    if (Camera* view = camera()) view->shake = 15;
    blaze(64, 32);
    for (const ParticleType* type : {&global::partExplosion, &global::partSmoke})
      global::ps_above.burst(around(x, y, 64), *type, 32 * global::ParticleModifier);
    land();
    remove();
  }

 protected:
  virtual void land() = 0;
  virtual Colour sparks() const = 0;

 private:
  void blaze(double radius, double count) {
    const ParticleType dot = rising_dot(sparks());
    const Emission area = around(x, y, radius);
    global::ps_above.burst(area, global::partCursedFire, count * global::ParticleModifier);
    global::ps_above.burst(area, dot, count * global::ParticleModifier);
  }
  Playing falling_audio_ = 0;
};

// Curses the fires of its side beside which it lands.
class CursedMeteor : public Meteor {
 protected:
  Colour sparks() const override { return colour::lime; }
  void land() override {
    world().each<HellFire>(kind::HellFire, [&](HellFire& fire) {
      if (fire.party == party && fire.row == row && std::abs(fire.x - x) < 40) fire.cursed_fire = true;
    });
    explode({x, y, z, party, 80}, 1000);
  }
};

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
    const double middle = y - sprite_height(sprite_index) / 2.0;
    explode2({x, middle, z, party, 100}, 50, DamageType::Plain, DeathReason::Ordinary, 330);
    burst_black_cloud(x, middle, 100);
  }
};

}  // namespace

void drop_meteor(const Kind& kind, double x, double z, int party) {
  constexpr double height = 1280;
  auto& meteor = world().create<Meteor>(kind, x, z - height, -z);
  meteor.position_init(z, height);
  meteor.yspeed = -64;
  meteor.party = party;
}

const Kind kind::CursedMeteor{"CursedMeteor", &kind::LevelObject, make<::CursedMeteor>, {.sprite = sprCursedMeteor}};
const Kind kind::WitherMeteor{"WitherMeteor", &kind::LevelObject, make<::WitherMeteor>, {.sprite = sprWitherMeteor}};
