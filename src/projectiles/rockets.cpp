#include "assets.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"

// Gathers speed, and bursts in the frame after it has struck somebody.
class SmallRocket : public Bullet {
 public:
  double range = 80;
  bool explodable = false;
  FIELDS(Bullet, range, explodable)

  void create() override {
    Bullet::create();
    sound_play(sndMissile, {.priority = 10});
  }
  void step() override {
    Bullet::step();
    if (pausing) return;
    if (explodable) return burst();
    for (double* speed : {&xspeed, &yspeed, &zspeed}) *speed += 0.1 * sign(*speed);
    particles().burst(x - 5, y, global::partSmoke, 1);
  }
  void hit(Combatant&) override { explodable = true; }
  void reach_lane_edge() override {}

 private:
  void burst() {
    const double ahead = image_xscale < 0 ? -48 : 48;  // turned to the left it is mirrored as well
    const double nose_x = x + along_x(ahead, image_angle), nose_y = y + along_y(ahead, image_angle);
    burst_explosion(nose_x, nose_y, range, 48);
    explode({nose_x, nose_y, z, party, range}, damage);
    remove();
  }
};

const BulletKind kind::SmallRocket{{"SmallRocket", &kind::Bullet, make<::SmallRocket>, {.sprite = sprSmallRocket}},
                                   {.damage = 100, .explosive = true}};
