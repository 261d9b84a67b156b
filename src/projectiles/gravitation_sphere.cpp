/*
 * A sphere that pulls monsters, shots and giant carcasses to its middle in one of two ways. An
 * implosion picks its victims once, in take_catch, and step then moves each by a fixed amount per
 * frame. A vortex looks for victims anew in every frame, and draw_in moves them part of the way.
 * whirl animates both kinds, and live_timer ends both and also times the vortex's damage and the
 * closing look.
 */
#include "gravitation_sphere.h"

#include <array>
#include <numbers>

#include "assets.h"
#include "combat/enemy.h"
#include "combat/factories.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/named_kind.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"

// Drags monsters and shots into its middle: an implosion all at once, a vortex for as long as it lives.
class GravitationSphere : public Bullet {
 public:
  enum Type { Implosion, Vortex };
  int type = Implosion;
  // Fits the five frames over which take_catch spreads the pull, so change the two together.
  double live_timer = 5;
  // Whom the implosion has caught, and how far it moves them in each frame
  struct Caught {
    Ref<FieldObject> object;
    double dx = 0, dheight = 0, dz = 0;
    PARTS(object, dx, dheight, dz)
  };
  std::vector<Caught> caught;
  bool catch_taken = false;
  // Counted only by take_catch, so it stays 0 for a vortex.
  int carcasses = 0;  // pieces of a giant among them
  // Look
  double circle_radius = 120, light_alpha = 0;
  struct Ring {
    double xscale = 1, yscale = 1;
    PARTS(xscale, yscale)
  };
  struct Ray {
    double phase = 0, angle = 0;
    PARTS(phase, angle)
  };
  std::array<Ring, 3> rings;
  std::array<Ray, 10> rays;
  FIELDS(Bullet, type, live_timer, caught, catch_taken, carcasses, circle_radius, light_alpha, rings, rays)

  void create() override;
  void step() override;
  void pre_draw() override;
  void draw() override;

 private:
  static constexpr double reach = 120;
  bool near(const FieldObject& other, double distance) const {
    return std::hypot(other.x - x, other.y - y, other.z - z) < distance;
  }
  template <typename Visit>
  void each_victim(Visit visit) const;
  void take_catch();
  void draw_in();
  void whirl();
};

void gravitate(const Combatant& below, double vortex) {
  auto& sphere = static_cast<GravitationSphere&>(
      bullet_create(below.x, below.z, below.height + 32, kind::GravitationSphere, 0, 0, 0, 0, below.party));
  // Without a duration the sphere keeps its defaults, which are those of an implosion.
  if (!vortex) return;
  sphere.type = GravitationSphere::Vortex;
  sphere.live_timer = vortex;
}

// The largest count in a single sphere, not the sum over them; 0 if there is no sphere.
int carcasses_held() {
  int most = 0;
  world().each<GravitationSphere>(kind::GravitationSphere,
                                  [&](const GravitationSphere& sphere) { most = std::max(most, sphere.carcasses); });
  return most;
}

void GravitationSphere::create() {
  Bullet::create();
  for (Ring& ring : rings) ring = {random_range(0, 1), random_range(0, 1)};
  for (Ray& ray : rays) ray = {random_range(0, std::numbers::pi), random_range(0, 360)};
}

// Golden monsters of its own side stay where they are.
template <typename Visit>
void GravitationSphere::each_victim(Visit visit) const {
  const Blast blast{x, y, z, party, reach};
  world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
    if (monster.party == party && monster.golden_timer > 0) return;
    if (in_blast(monster, blast, BlastSides::Both)) visit(monster);
  });
}

void GravitationSphere::take_catch() {
  catch_taken = true;
  constexpr double frames = 5;
  // A fifth of the way for each frame: something 100 to the right gets a dx of -20. What isn't
  // lifted keeps its height.
  auto take = [&](FieldObject& other, bool lifted) {
    caught.push_back({other, (x - other.x) / frames, lifted ? (total_height - other.total_height) / frames : 0,
                      (z - other.z) / frames});
  };
  each_victim([&](Enemy& monster) { take(monster, true); });
  // Shots of both sides are caught here, whereas draw_in takes only those of the sphere's own
  // party. The kind test leaves out this sphere and others like it.
  world().each<Bullet>(kind::Bullet, [&](Bullet& shot) {
    if (!shot.is(kind()) && near(shot, reach)) take(shot, true);
  });
  NamedKind("GiantCarcass").each([&](Instance& piece) {
    auto& carcass = static_cast<FieldObject&>(piece);
    if (!near(carcass, 150)) return;
    take(carcass, false);
    ++carcasses;
  });
}

void GravitationSphere::draw_in() {
  constexpr double share = 0.2;
  auto pull = [&](FieldObject& other) {
    // A fifth of what is left, so a distance of 100 becomes 80, then 64: victims close in without
    // ever quite arriving.
    other.x += (x - other.x) * share;
    other.height += (height - other.height) * share;
    other.z += (z - other.z) * share;
  };
  // Holds only when live_timer is an exact multiple of 15, such as 45 or 30, so the damage comes
  // in pulses and not in every frame.
  const bool hurts = std::fmod(live_timer, 15) == 0;
  each_victim([&](Enemy& monster) {
    // Otherwise the speed gathered in falling would work against the pull.
    monster.fall_speed = 0;
    pull(monster);
    if (hurts) monster.take_damage(1, DeathReason::Ordinary, DamageType::Plain, Combatant::Body);
  });
  world().each<Bullet>(kind::Bullet, [&](Bullet& shot) {
    if (shot.party == party && !shot.is(kind()) && near(shot, reach)) pull(shot);
  });
  NamedKind("GiantCarcass").each([&](Instance& piece) {
    auto& carcass = static_cast<FieldObject&>(piece);
    // The piece is known here only as a FieldObject, so its party has to be looked up by name.
    if (get_field(carcass, "party").number() != party || !near(carcass, 140)) return;
    pull(carcass);
    // Undoes the lift that pull has just given it, so that carcasses slide along the ground.
    carcass.height = 0;
  });
}

void GravitationSphere::whirl() {
  // An implosion starts at 5 and so is over from its first frame: it gives off no dots, and its
  // circle and rings shrink without starting again.
  const bool over = live_timer <= 15;
  ParticleType dot = global::partDot;
  dot.colours = {colour::blue};
  dot.speed = {1, 3};
  dot.life = {5, 15};
  for (int i = 0; !over && i < 30 * global::ParticleModifier; ++i) {
    const double angle = random_looks().real(0, 360), distance = random_looks().real(0, reach);
    // Dots start around the middle and head back the way they were set out, so they stream
    // inwards.
    dot.direction = angle + 180;
    particles().burst(x + along_x(distance, angle), y + along_y(distance, angle), dot, 1);
  }
  circle_radius -= 24;
  // The circle runs through 96, 72, 48 and 24, then jumps back to 120; near the end it stays at 0
  // instead.
  if (circle_radius <= 0) circle_radius = over ? 0 : circle_radius + 120;
  for (Ray& ray : rays) ray.phase = std::fmod(ray.phase + 0.1, 2 * std::numbers::pi);
  image_xscale = image_yscale = std::sin(live_timer) * 0.1 + 0.99;
  image_angle += 3;
  for (Ring& ring : rings)
    for (double* scale : {&ring.xscale, &ring.yscale}) {
      *scale -= 0.07;
      // Width and height start again separately, each at its own random size, which keeps the
      // rings uneven.
      if (*scale <= 0) *scale = over ? 0 : *scale + random_range(0.8, 1);
    }
}

void GravitationSphere::step() {
  Bullet::step();
  if (pausing) return;
  whirl();
  if (type == Vortex) {
    draw_in();
  } else {
    if (!catch_taken) take_catch();
    // Whoever has vanished since being caught is skipped, as the reference then yields null.
    for (const Caught& it : caught)
      if (FieldObject* object = it.object.get()) object->x += it.dx, object->height += it.dheight, object->z += it.dz;
  }
  live_timer = timer_go(live_timer);
  if (alarm_triggered(live_timer)) remove();
}

void GravitationSphere::pre_draw() {
  // A vortex of 300 frames darkens at both ends of its life, a shorter one of 200 only at its end.
  const bool darkens = live_timer <= 3 || live_timer >= 297;
  // Reaches full strength in three frames, and drops to 0 in between so that the next darkening
  // starts afresh.
  light_alpha = darkens ? light_alpha + 1.0 / 3 : 0;
  if (darkens) draw_light(x, y, 120, 120, colour::black, light_alpha);
}

void GravitationSphere::draw() {
  draw_sprite(sprGravitationVortex, 0, x, y, {.angle = image_angle});
  draw_self();
  draw_circle(x, y, circle_radius, {.colour = colour::blue, .outline = 1});
  for (const Ray& ray : rays)
    for (int i = 0; i <= 20; ++i) {
      // Points from 28 to 57 away from the middle, fading to nothing at the outer end; the phase
      // makes the whole ray pulse.
      const double distance = 28 + 29 * i / 20.0;
      draw_point(x + along_x(distance, ray.angle), y + along_y(distance, ray.angle),
                 {.alpha = std::abs(std::sin(ray.phase)) * (20 - i) / 20});
    }
  for (const Ring& ring : rings) {
    const double size = std::max(ring.xscale, ring.yscale);
    // Full between sizes of 0.25 and 0.75 and fainter towards 0 and 1: both 0.1 and 0.9 give 0.4.
    // This hides the jump when a ring starts again.
    const double alpha = std::min(1.0, 4 * (size <= 0.5 ? size : 1 - size));
    draw_sprite(sprGravitationRing, 0, x, y, {ring.xscale, ring.yscale, image_angle, colour::white, alpha});
  }
  // Only an implosion fills caught, so a vortex draws no lines to its victims.
  for (const Caught& it : caught)
    if (const FieldObject* object = it.object.get())
      draw_line(x, y, object->x, object->y - object->box().height() / 2, {.width = 5, .colour = colour::blue});
}

const BulletKind kind::GravitationSphere{
    {"GravitationSphere", &kind::Bullet, make<::GravitationSphere>, {.sprite = sprGravitationSphere}},
    {.keeps_striking = true, .explosive = true, .directional = false, .shadow = 0}};
