#include "bursts.h"

#include "combatant.h"
#include "core/particle_types.h"
#include "level/kinds.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "sound_sets.h"

static ParticleType drops(const ParticleType& type, double slowest, double fastest, Colour colour) {
  ParticleType drop = type;
  drop.life = 15;
  drop.gravity = 0.5;
  drop.speed = {slowest, fastest};
  drop.direction = {60, 120};
  drop.colours = {colour};
  return drop;
}

ParticleType rising_dot(Colour colour) {
  ParticleType dot = global::partDot;
  dot.colours = {colour};
  dot.speed = {1, 3};
  dot.direction = 90;
  dot.life = {5, 15};
  return dot;
}

void burst_digits(Particles particles, double x, double y) {
  auto channel = [] { return static_cast<int>(random_whole(0, 255)); };
  for (int i = 0; i < 30 * global::ParticleModifier; ++i) {
    ParticleType digit = global::partBinary;
    digit.colours = {{channel(), channel(), channel()}};
    particles.burst(x, y, digit, 1);
  }
}

void burst_blood(Particles particles, double x, double y, Colour colour) {
  particles.burst(x, y, drops(global::partDotGravity, 1, 5, colour), 10);
}

void burst_splash(Particles particles, double x, double y, Colour colour) {
  particles.burst(x, y, drops(global::partDotOutlineGravity, 10, 20, colour), 50);
}

void burst_health_star(Particles particles, double x, double y, Colour colour) {
  ParticleType star = global::partHealthStar;
  star.colours = {colour};
  particles.burst({x - 24, y - 32, x + 24, y + 32}, star, 1);
}

void burst_rubble(Combatant& broken, Colour colour, double count) {
  ParticleType chip = global::partCrack;
  chip.colours = {colour};
  const double half = sprite_width(broken.sprite_index) / 2.0;
  broken.particles().burst({broken.x - half, broken.y - broken.drawn_height(), broken.x + half, broken.y}, chip, count);
}

void burst_wisps(Combatant& ghostly, Colour colour) {
  const double sx = ghostly.image_xscale, sy = ghostly.image_yscale, chest = ghostly.y - 36 * sy;
  ParticleType soul = global::partSoul;
  soul.colours = {colour};
  soul.size = 0.1 * sy;
  soul.speed = {-2 * sy, 2 * sy};
  ghostly.particles().burst({ghostly.x + 5 * sx, chest, ghostly.x + 15 * sx, chest, Area::Line}, soul, 3);
}

void burst_black_cloud(double x, double y, double radius) {
  const Emission area{x - radius, y - radius, x + radius, y + radius};
  for (const ParticleType* type : {&global::partExplosion, &global::partSmoke}) {
    ParticleType black = *type;
    black.colours = {colour::black};
    global::ps_above.burst(area, black, 20);
  }
  play_one(sounds::explosion);
}

void burst_explosion(double x, double y, double radius, double count) {
  if (!count) count = radius / 2;
  const auto area = [&](Spread spread) {
    return Emission{x - radius, y - radius, x + radius, y + radius, Area::Ellipse, spread};
  };
  global::ps_above.burst(area(Spread::Middle), global::partExplosion, count);
  global::ps_above.burst(area(Spread::Rim), global::partSmoke, count);
  play_one(sounds::explosion);
}

void charm_rays(double x, double y, double depth) {
  sound_play(sndMindControlled, {.priority = 10});
  for (int angle = 0; angle < 360; angle += 20) {
    Instance& ray = world().create(kind::MindControlLine, x + along_x(20, angle), y + along_y(20, angle), depth);
    ray.set_direction(angle);
    ray.image_angle = angle;
  }
}
