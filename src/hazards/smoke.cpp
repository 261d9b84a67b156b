/*
 * Moves the puffs of a smoke bank and lets light eat into them. Once a frame the first puff
 * gathers the lamps on the field and writes a light level into every puff. Each puff then fades
 * towards the opacity its level allows and moves on. Drifting in and being blown away are two
 * separate states, but both slow down through the same moving_speed.
 */
#include "smoke.h"

#include "assets.h"
#include "combat/bullet.h"
#include "combat/machine.h"
#include "core/layers.h"
#include "kinds.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "runtime/world.h"

namespace {

// Clears the smoke within `bright` and thins it within `dim`. A flame shines along its whole length.
struct Lamp {
  // A lamp that is a point has left equal to right. For a flame from 100 to 300, a puff at x 350
  // in the same z is 50 away, and one at 200 is 0 away.
  double left, right, z, bright, dim;
  double distance(const FieldObject& other) const {
    return std::hypot(other.x - std::clamp(other.x, left, right), other.z - z);
  }
};

double reach(const Machine& machine) {
  static const NamedKind sensor("MoonlightSensor"), glowstone("Glowstone");
  // An ordinary machine reaches 80: on easy that becomes 160, from hardest upwards 40. Without a
  // level the plain value holds.
  const double plain = machine.is(sensor.kind()) ? 320 : machine.is(glowstone.kind()) ? 200 : 80;
  const LevelMain* level = level_main();
  if (!level) return plain;
  return plain + (level->difficulty == difficulty::easy ? 80 : level->difficulty >= difficulty::hardest ? -40 : 0);
}

std::vector<Lamp> lamps() {
  std::vector<Lamp> found;
  constexpr double spark = 40;
  world().each<Machine>(kind::Machine, [&](const Machine& machine) {
    const double bright = reach(machine);
    if (machine.shining && !machine.cursed) found.push_back({machine.x, machine.x, machine.z, bright, bright * 1.5});
  });
  world().each<Bullet>(kind::Bullet, [&](const Bullet& shot) {
    // With bright at 0 no distance is small enough to clear smoke, so shots and flames only thin
    // it.
    if (shot.shining) found.push_back({shot.x, shot.x, shot.z, 0, spark});
  });
  static const NamedKind flames("Flame");
  flames.each([&](const Instance& instance) {
    // A negative image_xscale turns the flame to the left: from x 500 at -1 it spans 300 to 500,
    // which is why the ends are sorted below.
    const double end = instance.x + 200 * instance.image_xscale;
    found.push_back(
        {std::min(instance.x, end), std::max(instance.x, end), static_cast<const FieldObject&>(instance).z, 0, spark});
  });
  return found;
}

}  // namespace

void SmokeCloud::create() {
  position_init(y, 0);
  pausable = false;
}

void SmokeCloud::step() {
  position_update(-32);
  depth = -600;
  image_xscale = image_yscale = 1 - shrunk_by;
  const LevelMain* level = level_main();
  constexpr OnLevels red{2.14_lv};
  if ((level && level->nightmare) || red()) image_blend = stain(colour::red);

  // The oldest puff looks round for the whole bank.
  if (world().first(kind::SmokeCloud) == this) {
    const std::vector<Lamp> found = lamps();
    world().each<SmokeCloud>(kind::SmokeCloud, [&](SmokeCloud& puff) {
      puff.light_ = Dark;
      for (const Lamp& lamp : found) {
        const double distance = lamp.distance(puff);
        // The strongest lamp wins, which relies on Light being ordered Dark, Dim, Bright.
        puff.light_ = std::max(puff.light_, distance < lamp.bright ? Bright : distance < lamp.dim ? Dim : Dark);
      }
    });
  }
  thin_in_light();
  drift();
}

void SmokeCloud::thin_in_light() {
  constexpr double change = 0.05, half = 0.5;
  // From full opacity a bright light clears a puff in about 20 steps, a dim one halves it in about
  // 10. In the dark it thickens again up to max_alpha.
  if (light_ == Dark) image_alpha += change;
  else image_alpha = std::max(image_alpha - change, light_ == Dim ? half : 0);
  image_alpha = std::min(image_alpha, max_alpha);
}

// True once it has come to rest.
bool SmokeCloud::slow_down(double by) {
  // Starting at 40 and divided by 1.07 a step, a puff rests after 79 steps, some 608 pixels
  // further left.
  x -= moving_speed;
  moving_speed /= by;
  return moving_speed <= 0.2;
}

void SmokeCloud::drift() {
  constexpr double slowly = 4.0 / 3;
  if (moving == DriftsIn && slow_down(1.07)) {
    position_x = x;
    moving = Settled;
  }
  // A puff goes out by 20 a step until move_x exceeds 2000, which is 101 steps or 2020 pixels. It
  // creeps back to within 50 of position_x, then brakes from the same speed, so there is no jerk.
  // That braking covers about 58 pixels and ends slightly left of where it had settled.
  if (blown == BlownOut) {
    x += 20;
    move_x += 20;
    if (move_x <= 2000) return;
    move_x = 0;
    blown = DriftsBack;
  } else if (blown == DriftsBack) {
    x -= slowly;
    if (x >= position_x + 50) return;
    moving_speed = slowly;
    blown = Settles;
  } else if (blown == Settles && slow_down(1.02)) {
    blown = Still;
  }
}

const Kind kind::SmokeCloud{"SmokeCloud", &kind::LevelObject, make<::SmokeCloud>, {.sprite = sprSmokeBank}};
