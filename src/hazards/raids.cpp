// Raiders run in over all rows at once and are gone again: what stays is whom they throw. Banners announce them.
#include "assets.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "level/hud/banners.h"
#include "runtime/random.h"

namespace {

using enum MonsterId;

// Announces raids and carries them out through enemies that barely exist themselves. A Raider
// lasts until its first unpaused step, and its removal puts a thrown enemy on the field in its
// place. One of the BarrelThrower type throws a Fly, which is a FlyingBarrel. That barrel bursts
// by its alarm or by an ordinary death, and its own destroy() then lets a guest out.
constexpr BannerRow appearance{.life = 53, .appears = 8, .alpha = 0, .scale = 3, .full_scale = 2.467};
const BannerKind raiding_party{{"RaidingParty", &kind::LevelObject, make<Banner>, {.sprite = sprRaidingParty}},
                               appearance},
    fly_barrel{{"FlyBarrel", &kind::LevelObject, make<Banner>, {.sprite = sprFlyBarrel}}, appearance};

// Two kinds share this class, and only the inherited type tells them apart. In destroy() the local
// type hides that member, hence this->type.
class Raider : public Enemy {
 public:
  void step() override {
    Enemy::step();
    if (!pausing) remove();
  }
  void destroy() override {
    const MonsterId type = this->type == BarrelThrower
                               ? Fly
                               : choose({PirateSkeletonEX, PirateSkeleton, Reverser, NetherWarrior, NetherArcher});
    Enemy* thrown = enemy_create(x - 120, z, type, party);
    if (!thrown) return;
    thrown->position_init(z, 180);
    thrown->being_thrown = true;
  }
};

// Somebody sits in it.
class FlyingBarrel : public Enemy {
 public:
  enum BarrelAlarm { Open = 0 };

  void create() override {
    Enemy::create();
    // Unbroken, the barrel opens by itself after 150 steps.
    alarm[Open] = 150;
    image_speed = 0;
    image_index = 1;
  }
  void alarm_event(int) override { burst(); }
  void step() override {
    Enemy::step();
    // A death with DeathReason::AtOnce skips the rubble and the sound, and destroy() then yields
    // no guest either.
    if (pausing || !dead) return;
    if (death_reason == DeathReason::Ordinary) burst();
    if (death_reason == DeathReason::AtOnce) remove();
  }
  void destroy() override {
    if (death_reason != DeathReason::Ordinary) return;
    if (Enemy* guest = enemy_create(x, z, choose({Zombie, CappedZombie, HelmetZombie, SailorZombie, Imp}), party))
      guest->position_init(z, 0);
  }

 private:
  void burst() {
    burst_rubble(*this, {97, 74, 45});
    play_one(sounds::wood);
    remove();
  }
};

const MonsterKind raiding{{"Raiding", &kind::Enemy, make<Raider>, {.sprite = sprBarrel}}},
    barrel_thrower{{"BarrelThrower", &kind::Enemy, make<Raider>, {.sprite = sprBarrel}}},
    fly{{"Fly", &kind::Enemy, make<FlyingBarrel>, {.sprite = sprBarrel}},
        {.material = Material::Wood, .has_limbs = false, .harmless = true, .fall_resistance = 8848}};

}  // namespace
