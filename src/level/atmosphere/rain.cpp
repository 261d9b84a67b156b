#include "assets.h"
#include "core/particle_types.h"
#include "level/level_main.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"

// Drops fall each to a ground line of its own, the nearer ones longer and faster, and splash there.

namespace {

class Drop : public Instance {
 public:
  double target = 0;  // the ground line
  FIELDS(Instance, target)

  void create() override {
    target = random_whole(100, 700);
    image_xscale = target / 200;
    fall();
    // It comes from as far away as the wind needs to bring it into view.
    const View& view = world().view;
    x = view.x + random_range(0, view.width) - hspeed() / vspeed() * (target - y);
  }
  void step() override {
    fall();
    if (const LevelMain* level = level_main(); level && level->pausing) set_speed(0);
    constexpr double lower_edge = 600;
    if (y <= std::min(target, lower_edge)) return;
    Particles(depth).burst(x, y, splash(), 3);
    remove();
  }

 protected:
  virtual double weight() const = 0;  // the heavier, the less the wind turns it
  virtual double pace() const = 0;
  virtual ParticleType splash() const = 0;

 private:
  void fall() {
    const LevelMain* level = level_main();
    constexpr double down = 270;
    const double wind = level ? std::clamp(level->wind_force / weight(), -0.97, 0.97) : 0;
    const double direction = down + std::asin(wind) / degrees;
    set_motion(direction, target / pace());
    image_angle = direction - 180;
    depth = -target;
  }
};

class Rain : public Drop {
  double weight() const override { return 22; }
  double pace() const override { return 7; }
  ParticleType splash() const override { return global::partDroplet; }
};

class BloodRain : public Drop {
 public:
  void create() override {
    Drop::create();
    alarm[0] = 150;
  }
  void alarm_event(int) override { remove(); }

 private:
  double weight() const override { return 32; }
  double pace() const override { return 8; }
  ParticleType splash() const override {
    ParticleType blood = global::partDroplet2;
    blood.colours = {{170, 24, 36}};
    return blood;
  }
};

}  // namespace

const Kind kind::Rain{"Rain", nullptr, make<::Rain>, {.sprite = sprRain}};
const Kind kind::BloodRain{"BloodRain", nullptr, make<::BloodRain>, {.sprite = sprBloodRain}};
