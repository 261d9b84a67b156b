/*
 * Three rockets that end in an explosion. SmallRocket flies on with growing speed; Rocket climbs
 * out of view, jumps over to its target and falls; FireWork runs Rocket's step first and then
 * looks for somebody to touch. burst deals the blast and calls remove. Clearing the target mark
 * and the firework's last show belong to destroy instead, so they don't depend on a burst.
 */
#include "rockets.h"

#include "assets.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/camera.h"
#include "level/level_table.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Gathers speed, and bursts in the frame after it has struck somebody.
class SmallRocket : public Bullet {
 public:
  double range = 80;
  bool has_struck = false;
  FIELDS(Bullet, range, has_struck)

  void create() override {
    Bullet::create();
    sound_play(sndMissile, {.priority = 10});
  }
  void step() override {
    Bullet::step();
    if (pausing) return;
    if (has_struck) return burst();
    // Each speed grows away from zero: 5 becomes 5.1 and -5 becomes -5.1, while 0 stays 0, so no
    // new drift comes in.
    for (double* speed : {&xspeed, &yspeed, &zspeed}) *speed += 0.1 * sign(*speed);
    particles().burst(x - 5, y, global::partSmoke, 1);
  }
  void hit(Combatant&) override { has_struck = true; }
  // Left empty on purpose of the override: whatever Bullet does at the lane's edge is skipped.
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

void Rocket::create() {
  Bullet::create();
  position_init(y + 48, 48);
  image_angle = 90;
  // Until another target is set, it comes down where it started.
  target_x = x, target_ground = z;
  passes_edges = true;                                              // it leaves the view and returns
  damage = situation().difficulty == difficulty::easy ? 150 : 400;  // whoever fires it may set another
  sound_play(launch_sound(), {.priority = 10});
}

void Rocket::step() {
  Bullet::step();
  if (pausing || !alive()) return;
  constexpr double speed = 30;
  if (flying) {
    image_angle = 90;
    height += speed;
    const double top = camera() ? camera()->y - 300 : 0;
    // A smaller y is higher: with the camera at y 0 it turns at -700, and without a camera at
    // -400. The jump to the target waits for the next step.
    if (y <= top - 400) flying = false;
  } else {
    image_angle = falling_angle();
    x = target_x, z = target_ground;
    height -= speed;
    if (height <= lowest()) return burst();
  }
  trail();
}

void Rocket::pre_draw() {
  Bullet::pre_draw();
  // Full size on the ground, half at height 200, and nothing from 400 up.
  shadow.xscale = shadow.yscale = std::max((400 - height) / 400, 0.0);
}

void Rocket::trail() { particles().burst(x - 5, y, global::partSmoke, 1); }

void Rocket::burst() {
  const double nose_y = y + 48;
  burst_explosion(x, nose_y, range, 48);
  explode({x, nose_y, z, party, range}, heavy ? 2000 : damage);
  remove();
}

void Rocket::destroy() {
  if (target_mark) target_mark->remove();
}

// --- Fireworks

static ParticleType spark_of(Colour colour) {
  ParticleType spark = global::partDot;
  spark.colours = {colour};
  spark.life = 30;
  return spark;
}

void FireWork::create() {
  Rocket::create();
  // Picks from the eight colours in destroy, so it must stay within 0 to 7.
  burst_colour = random_whole(0, 7);
  spark_colour = colour_hsv(random_range(0, 255), 200, 255);
}

void FireWork::step() {
  Rocket::step();
  // Rocket::step may have burst it already, and going on could deal damage for a rocket that is
  // gone.
  if (pausing || !alive()) return;
  if (has_struck) return burst();
  const Box body = box();
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (other.party == party || other.row != row || owner == other || !other.box().touches(body)) return true;
    other.take_damage(800);
    has_struck = true;
    // Ends the search, so that one victim takes the 800.
    return false;
  });
}

void FireWork::trail() {
  Rocket::trail();
  ParticleType spark = spark_of(spark_colour);
  spark.speed = {1, 3};
  spark.direction = {60, 120};
  particles().burst(x, y, spark, 16 * global::ParticleModifier);
}

void FireWork::sparkle(Colour colour, double radius) const {
  sound_play(sndFireWorkTwinkle, {.priority = 10});
  // Both are copies, so the changes below don't touch the global types.
  ParticleType flash = global::partExplosion, spark = spark_of(colour);
  flash.sprite = sprPartTwinkle, flash.layers = 1;  // fire would mix its own colours in
  flash.colours = {colour};
  global::ps_above.burst(within(x, y, radius), flash, 100);
  spark.speed = {0, 6};
  spark.direction = {0, 360};
  global::ps_above.burst(x, y, spark, 600 * global::ParticleModifier);
}

void FireWork::burst() {
  sparkle(spark_colour, 40);
  // The radii are 40, 80 and 120, where the last would be 160 by the formula. A damage of 400
  // gives 400, 200 and 100, which can add up to 700 near the middle.
  for (const int ring : {1, 2, 4}) explode({x, y, z, party, ring == 4 ? 120.0 : 40.0 * ring}, damage / ring);
  remove();
}

// However it ends, it lights up its row.
void FireWork::destroy() {
  Rocket::destroy();
  const Colour palette[] = {colour::blue,   colour::fuchsia, colour::yellow, colour::green,
                            colour::orange, colour::purple,  colour::black,  spark_colour};
  sparkle(palette[burst_colour], 50);
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    // Comes on top of the rings from burst, and reaches 120 to either side in its own row only.
    if (other.party != party && other.row == row && std::abs(other.x - x) <= 120) other.take_damage(900);
  });
}

const BulletKind kind::Rocket{{"Rocket", &kind::Bullet, make<::Rocket>, {.sprite = sprRocket}},
                              {.damage = 400, .explosive = true, .directional = false}};
const BulletKind kind::FireWork{{"FireWork", &kind::Bullet, make<::FireWork>, {.sprite = sprFireWork}},
                                {.damage = 400, .explosive = true, .directional = false}};
