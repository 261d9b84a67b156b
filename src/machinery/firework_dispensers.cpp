#include "assets.h"
#include "combat/enemy.h"
#include "combat/factories.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/camera.h"
#include "projectiles/charges.h"
#include "projectiles/kinds.h"
#include "projectiles/lobbed.h"
#include "projectiles/rockets.h"
#include "row_shooter.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"
#include "steering.h"

namespace {

// Lobs burning charges at what flies near it, in any row.
class Mortar : public RowShooter {
 protected:
  struct Charge { double damage, range, above, size, pace; };
  bool fires_now() const override { return atkobj && atkobj->height >= 40; }
  virtual Charge charge() const { return {120, 70, 12, 1.1, 7}; }

  void fire() override {
    const Charge what = charge();
    auto& shot = static_cast<FireCharge&>(launch({.projectile = &kind::FireCharge, .damage = what.damage}, 0, 3));
    const double frames = flight_frames(what.pace, height);
    shot.position_set_speed((atkobj->x - x) / frames, (atkobj->height - height) / frames, (atkobj->z - z) / frames);
    shot.height += what.above;
    shot.range = what.range;
    shot.spins = true;
    shot.image_xscale *= what.size;
    shot.image_yscale *= what.size;
    image_index = 1;
    sound_play(sndFireBall, {.priority = 10});
    flash_at_mouth();
  }
  void flash_at_mouth() {
    particles().burst(x + 3 * image_xscale, y - 24 * image_yscale, global::partFlash, 1);
  }
};

// For a star shard it sets a spirit of fire free.
class FireWorkDispenser : public Mortar {
 public:
  double release_timer = 30;
  FIELDS(Mortar, release_timer)

 protected:
  void act() override {
    if (!bean || --release_timer > 0) return;
    release_timer = 30;
    bean = 0;
    flash_at_mouth();
    shake_view(15);
    Enemy* made = enemy_create(x, z, MonsterId::FutoCharge, party);
    if (!made) return;
    made->special = true;
    made->position_init(z, 60);
  }
};

// The player's only machine on one level. A star shard sends two rockets.
class FireWorkDispenserPro : public Mortar {
 public:
  void destroy() override { steered_machine_lost(); }

 protected:
  double reload() const override { return drived ? 25 : 50; }
  Charge charge() const override { return {160, 60, 10, 1, 10}; }
  void act() override {
    for (int i = 0; bean && i < 2; ++i) send_rocket();
    bean = 0;
    steer(*this, {.step = drived >= 2 ? 80.0 : 40.0, .left = 220, .back = 80});
    if (drived >= 3) HP += 0.8;
  }

 private:
  void send_rocket() {
    const Combatant* prey = this;
    const int fighters = world().count(kind::Object);
    for (int i = 0; i < fighters; ++i) {
      prey = static_cast<const Combatant*>(world().nth(kind::Object, static_cast<int>(random_whole(0, fighters - 1))));
      if (!prey->spectral && prey->party != party) break;
    }
    auto& rocket = static_cast<Rocket&>(bullet_create(x, z, 60, kind::Rocket, 400, 0, 0, 0, party));
    rocket.special = true;
    rocket.launch_at(prey->x, prey->z);
    rocket.trg = world().create(kind::Target, prey->x, prey->z - get_eheight(prey->x, prey->z) - 32, -730);
  }
};

const ShooterRow mortar{.reload = 50, .shots = {{.projectile = &kind::FireCharge, .damage = 120}}};

}  // namespace

const ShooterKind firework_dispenser{
    {{"FireWorkDispenser", &kind::Weapon, make<::FireWorkDispenser>, {.sprite = sprFireWorkDispenser}},
     {.ShootHeight = 240}},
    mortar};
const WeaponKind& kind::FireWorkDispenser = firework_dispenser;
const ShooterKind firework_dispenser_pro{
    {{"FireWorkDispenserPro", &kind::Weapon, make<::FireWorkDispenserPro>, {.sprite = sprFireWorkDispenserPro}},
     {.hp = 1000, .ShootHeight = 600}},
    mortar};
const WeaponKind& kind::FireWorkDispenserPro = firework_dispenser_pro;
