// Shots whose point is what happens where they end, whatever ends them.
#include "assets.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/kind_set.h"
#include "kinds.h"
#include "lobbed.h"
#include "runtime/world.h"

namespace {

// Drags machines into the water, and pushes lily pads away.
class FishingBullet : public Bullet {
 public:
  void step() override {
    Bullet::step();
    if (!pausing && x < 220) remove();
  }
  void destroy() override {
    static const KindSet floating("LilyPad"), too_heavy("DoubleObsidian LightningOrb");
    world().each<Machine>(kind::Machine, [&](Machine& machine) {
      const double distance = std::abs(machine.x - x);
      if (machine.party == party || machine.row != row || distance > 64) return;
      if (floating.holds(machine)) {
        if (distance <= 32) machine.push_on();
      } else if (!machine.aquatic && !too_heavy.holds(machine)) {
        machine.in_water = true;
      }
    });
  }
};

// Lifts what stands near its end; four of them carry a machine off.
class ShulkerBullet : public Bullet {
 public:
  void destroy() override {
    static const KindSet unmoved("LightningOrb");
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      if (other.party != party && other.row == row && std::abs(other.x - x) <= 64 && !unmoved.holds(other))
        other.height += 1;
    });
  }
};

// A thrown bomb.
class HackBullet : public Lobbed {
 public:
  void step() override {
    Lobbed::step();
    if (!alive() && height <= 0) burst();
  }
  // It goes off once for each whom it reaches, flying pots aside: machines that stand close together suffer most.
  void hit(Combatant&) override {
    static const KindSet ignored("FlyingPot");
    const Blast reach{x, y, z, party, radius};
    world().each<Combatant>(kind::Object, [&](const Combatant& other) {
      if (other.row == row && in_blast(other, reach) && !ignored.holds(other)) burst();
    });
  }

 private:
  static constexpr double radius = 50;

  void burst() const {
    const double middle = y - sprite_height(sprite_index) / 2.0;
    burst_explosion(x, middle, radius, 64, 64);
    explode({x, middle, z, party, radius}, 300);
  }
};

}  // namespace

const BulletKind kind::FishingBullet{
    {"FishingBullet", &kind::Bullet, make<::FishingBullet>, {.sprite = sprFishingBobber}}, {.directional = false}};
const BulletKind kind::FishingBobber{{"FishingBobber", &kind::FishingBullet, nullptr, {.sprite = sprFishingBobber}},
                                     {.directional = false}};
const BulletKind kind::ShulkerBullet{
    {"ShulkerBullet", &kind::Bullet, make<::ShulkerBullet>, {.sprite = sprShulkerBullet}},
    {.directional = false, .spin = 6}};
const BulletKind kind::HackBullet{{"HackBullet", &kind::Bullet, make<::HackBullet>, {.sprite = sprHackBullet}},
                                  {.directional = false}};
