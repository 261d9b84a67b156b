/*
 * Throws out the particles for wounds, breakage, smoke and explosions, some of them with a sound.
 * Most functions copy one of the shared particle types in `global`, change colour, speed or life
 * on the copy, and emit it, so the shared types stay as they are for other users. The particles go
 * to the system that the caller passes, to the combatant's own, or to the shared ps_above.
 */
#include "bursts.h"

#include "combatant.h"
#include "core/particle_types.h"
#include "level/kinds.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "sound_sets.h"

static ParticleType falling(const ParticleType& type, Colour colour, Range speed) {
  ParticleType drop = type;
  drop.life = 15;
  drop.speed = {speed.from, speed.to};
  // Drops start within 30 degrees of straight up. Nothing here pulls them down again, so the type
  // passed in has to bring its own gravity.
  drop.direction = {60, 120};
  drop.colours = {colour};
  return drop;
}
ParticleType falling_drop(Colour colour, Range speed) { return falling(global::partDotGravity, colour, speed); }

ParticleType rising_dot(Colour colour) {
  ParticleType dot = global::partDot;
  dot.colours = {colour};
  dot.speed = {1, 3};
  dot.direction = 90;
  dot.life = {5, 15};
  return dot;
}

ParticleType chip(Colour colour) {
  ParticleType chip = global::partCrack;
  chip.colours = {colour};
  return chip;
}

ParticleType thrown_up_dirt() {
  ParticleType dirt = global::partDirt;
  dirt.life = 15;
  dirt.speed = 2.5;
  return dirt;
}

ParticleType black_smoke() {
  ParticleType smoke = global::partSmoke;
  smoke.colours = {{132, 112, 168}, {84, 68, 112}};  // pure black would swallow the puffs' own light and shade
  smoke.alphas = {0.7, 0};
  return smoke;
}

void burst_digits(Particles particles, double x, double y) {
  auto channel = [] { return static_cast<int>(random_looks().whole(0, 255)); };
  // The type is rebuilt for each digit to give it a colour of its own. The count follows
  // ParticleModifier and rounds up: 0.5 gives 15 digits, 0.05 gives 2, and 0 none.
  for (int i = 0; i < 30 * global::ParticleModifier; ++i) {
    ParticleType digit = global::partBinary;
    digit.colours = {{channel(), channel(), channel()}};
    particles.burst(x, y, digit, 1);
  }
}

void burst_blood(Particles particles, double x, double y, Colour colour) {
  particles.burst(x, y, falling_drop(colour), 10);
}

void burst_splash(Particles particles, double x, double y, Colour colour) {
  particles.burst(x, y, falling(global::partDotOutlineGravity, colour, {10, 20}), 50);
  sound_play(sndSplashBig, {.priority = 10});
}

void burst_health_star(Particles particles, double x, double y, Colour colour) {
  ParticleType star = global::partHealthStar;
  star.colours = {colour};
  // One star, somewhere in a box 48 wide and 64 high round the point.
  particles.burst({x - 24, y - 32, x + 24, y + 32}, star, 1);
}

void burst_rubble(Combatant& broken, Colour colour, double count) {
  // The chips fill the space from the feet up to the drawn height, across the sprite's width
  // without its scale.
  const double half = sprite_width(broken.sprite_index) / 2.0;
  broken.particles().burst({broken.x - half, broken.y - broken.drawn_height(), broken.x + half, broken.y}, chip(colour),
                           count);
}

void burst_bones(const Combatant& heap, Bones bones, double of_each, double above) {
  using namespace global;
  // These are copies made at the first call: the global types must be set up by then, and later
  // changes to them don't arrive here.
  static const ParticleType pale[] = {partSkeleton, partSkeleton1, partSkeleton2, partSkeleton3};
  static const ParticleType black[] = {partWitherSkeleton, partWitherSkeleton1, partWitherSkeleton2,
                                       partWitherSkeleton3};
  constexpr double tall = 80;
  const double half = sprite_width(heap.sprite_index) / 2.0, bottom = heap.y - above;
  // Both arrays must have the same length, or the choice between them is no longer an array that
  // the loop can walk. The count is for each type: of_each 3 at a ParticleModifier of 1 throws 12
  // bones.
  for (const ParticleType& bone : bones == Bones::Pale ? pale : black)
    ps_above.burst({heap.x - half, bottom - tall, heap.x + half, bottom}, bone, of_each * ParticleModifier);
}

void burst_wisps(Combatant& ghostly, Colour colour) {
  // Place, size and speed follow the scale of the ghostly one. The wisps start on a short line at
  // chest height, 5 to 15 pixels to the side that a positive image_xscale points to.
  const double sx = ghostly.image_xscale, sy = ghostly.image_yscale, chest = ghostly.y - 36 * sy;
  ParticleType soul = global::partSoul;
  soul.colours = {colour};
  soul.size = 0.1 * sy;
  soul.speed = {-2 * sy, 2 * sy};
  ghostly.particles().burst({ghostly.x + 5 * sx, chest, ghostly.x + 15 * sx, chest, Area::Line}, soul, 3);
}

void burst_black_cloud(double x, double y, double radius) {
  const Emission area = around(x, y, radius);
  ParticleType flash = global::partExplosion;
  // The flash borrows the smoke's two colours, so that both parts of the cloud match.
  flash.colours = black_smoke().colours;
  for (const ParticleType& type : {flash, black_smoke()}) global::ps_above.burst(area, type, 20);
  play_one(sounds::explosion);
}

void burst_explosion(double x, double y, double radius, double clouds, double sparks) {
  const auto area = [&](Spread spread) {
    return Emission{x - radius, y - radius, x + radius, y + radius, Area::Ellipse, spread};
  };
  // Flashes and sparks gather in the middle, smoke on the rim. `clouds` counts twice, for flashes
  // and for smoke: burst_open with 64 and 64 throws 192 particles.
  global::ps_above.burst(area(Spread::Middle), global::partExplosion, clouds);
  global::ps_above.burst(area(Spread::Middle), global::partStatic, sparks);
  global::ps_above.burst(area(Spread::Rim), global::partSmoke, clouds);
  play_one(sounds::explosion);
}

void burst_open(const Combatant& carrier, double radius) {
  burst_explosion(carrier.x, carrier.middle(), radius, 64, 64);
}

void charm_rays(double x, double y, double depth) {
  sound_play(sndMindControlled, {.priority = 10});
  // Steps of 20 degrees make 18 rays. Each starts 20 pixels from the centre, and its direction and
  // picture both point away from it.
  for (int angle = 0; angle < 360; angle += 20) {
    Instance& ray = world().create(kind::MindControlLine, x + along_x(20, angle), y + along_y(20, angle), depth);
    ray.set_direction(angle);
    ray.image_angle = angle;
  }
}
