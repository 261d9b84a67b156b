/*
 * Sends up bursts of short-lived sprites, moves them and draws them cloud by cloud. A burst draws
 * the values of its particles by chance at birth and keeps its own copy of their type;
 * `particles::frame` ages and moves them and drops what is spent. Drawing changes no particle: it
 * turns them into a list of `Shown`, the lowest first, cuts away what lies hidden in a crowd and
 * draws the rest. Clouds are shared between their handles and the list `systems`, which keeps a
 * cloud going after its last handle is gone.
 */
#include "particles.h"

#include <ranges>

#include "numbers.h"
#include "pieces.h"
#include "random.h"

namespace {

// Its own chance: what flies about never changes what happens in the battle.
Random chance_of_particles{1};
double draw_from(const Range& range) { return chance_of_particles.real(range.from, range.to); }

struct Way {  // in one frame
  double x, y;
};
// Counter-clockwise as seen on the screen, where y grows downwards: {1, 0} turned by 90 becomes
// {0, -1}, which points up.
Way turned(Way way, double angle) {
  if (angle == 0) return way;
  const double along = std::cos(angle * degrees), across = std::sin(angle * degrees);
  return {way.x * along + way.y * across, way.y * along - way.x * across};
}
// What slows down comes to a stand and doesn't turn back.
Way lengthened(Way way, double by) {
  const double length = by == 0 ? 0 : std::sqrt(way.x * way.x + way.y * way.y);
  // A way without length has no direction to grow in, so what stands still stays so even when `by`
  // is positive.
  if (length == 0) return way;
  // Length 5 and `by` -2 give the factor 0.6; -7 would give -0.4 and is held at 0.
  const double factor = std::max(0.0, 1 + by / length);
  return {way.x * factor, way.y * factor};
}

struct Particle {
  double x, y;
  Way way;
  double size, angle, frame;
  double phase;  // of its wandering
  double life, age = 0;
};

// As it is drawn in this frame.
struct Shown {
  Sprite sprite;
  double frame, x, y;
  Look look;
  // Without limits until `leave_out_hidden` narrows it, so whatever that passes over is drawn in
  // full.
  Box seen{-HUGE_VAL, -HUGE_VAL, HUGE_VAL, HUGE_VAL};  // the part of its canvas that others leave to be seen
};

// The particles of one burst share their type.
struct Burst {
  ParticleType type;
  std::vector<Particle> particles;

  void move();
  void show(std::vector<Shown>& all) const;
  void show(int layer, std::vector<Shown>& all) const;
};

// -1 to 1, dense where the spread says.
double place(Spread spread) {
  auto even = [] { return chance_of_particles.real(-1, 1); };
  if (spread == Spread::Even) return even();
  // The mean of three even draws gathers round 0 and still stays within -1 to 1.
  const double middle = (even() + even() + even()) / 3;
  // The rim turns the middle inside out: 0.1 becomes 0.9 and -0.1 becomes -0.9.
  return spread == Spread::Middle ? middle : (middle < 0 ? -1 : 1) - middle;
}

Particle make_particle(const Emission& where, const ParticleType& type) {
  // A line takes one number for both axes, which keeps its particles on the diagonal of the box.
  double across = place(where.spread), down = where.area == Area::Line ? across : place(where.spread);
  if (where.area == Area::Ellipse) {
    const double angle = chance_of_particles.real(0, 360);
    // Area grows with the square of the radius. The root puts a quarter of the particles within
    // half the radius, as an even spread needs; without it half of them would crowd there.
    const double radius = where.spread == Spread::Even ? std::sqrt(std::abs(across)) : std::abs(across);
    across = along_x(radius, angle);
    down = along_y(radius, angle);
  }
  Particle particle{};
  // -1 falls on the left edge and 1 on the right: from 10 to 30, 0.5 gives (40 + 10) / 2 = 25.
  particle.x = (where.left + where.right + (where.right - where.left) * across) / 2;
  particle.y = (where.top + where.bottom + (where.bottom - where.top) * down) / 2;
  const double speed = draw_from(type.speed), direction = draw_from(type.direction);
  particle.way = {along_x(speed, direction), along_y(speed, direction)};
  particle.size = draw_from(type.size);
  particle.angle = draw_from(type.angle);
  particle.frame = type.random_frame ? double(chance_of_particles.whole(0, sprite_frames(type.sprite) - 1)) : 0;
  // Particles of one burst have the same age, so without a phase of their own they would all
  // wander in step.
  particle.phase = chance_of_particles.real(0, 360);
  particle.life = draw_from(type.life);
  return particle;
}

// How far a value has wandered: up to the type's wiggle to either side, in about twelve frames there and back.
double wander(const Particle& particle, const Drift& drift) {
  return drift.wiggle == 0 ? 0 : drift.wiggle * std::sin((particle.phase + particle.age * 30) * degrees);
}

// The fixed changes and gravity build up in `way` from frame to frame, while wandering bends only
// the step of this frame.
void Burst::move() {
  // The cosine of 270 degrees isn't exactly 0 in floating point, so the plain case also keeps the
  // pull free of a tiny sideways drift.
  const bool downwards = type.gravity_direction == 270;  // nearly always
  const Way pull =
      downwards ? Way{0, type.gravity}
                : Way{along_x(type.gravity, type.gravity_direction), along_y(type.gravity, type.gravity_direction)};
  const bool wanders = type.speed.wiggle != 0 || type.direction.wiggle != 0;
  for (Particle& p : particles) {
    ++p.age;
    p.size = std::max(0.0, p.size + type.size.change);
    p.angle += type.angle.change;
    if (type.playing == ParticleType::Playing::Plays) ++p.frame;
    if (type.speed.change != 0 || type.direction.change != 0)
      p.way = turned(lengthened(p.way, type.speed.change), type.direction.change);
    p.way.x += pull.x;
    p.way.y += pull.y;
    // Not written back to `p.way`: the wiggle is measured anew from the steady way each time and
    // would add up otherwise.
    const Way wandering = wanders ? turned(lengthened(p.way, wander(p, type.speed)), wander(p, type.direction)) : p.way;
    p.x += wandering.x;
    p.y += wandering.y;
  }
  // With a life of 30 a particle goes in its 30th move, so `part` stays below 1 for those that are
  // left.
  std::erase_if(particles, [](const Particle& p) { return p.age >= p.life; });
}

// One of up to three values, blending over the life: `part` runs from 0 to 1.
template <typename T, typename Mix>
T blended(const std::vector<T>& values, double part, Mix&& mix) {
  // Three values at part 0.75 give 1.5: halfway between the second and the third. At part 1 there
  // is no next value and the last one counts. The list must hold at least one.
  const double at = std::clamp(part, 0.0, 1.0) * double(values.size() - 1);
  const auto first = size_t(at);
  return first + 1 < values.size() ? mix(values[first], values[first + 1], at - double(first)) : values.back();
}

// Layer by layer, not one by one: dark rims in the lowest layer become one outline round the whole burst.
void Burst::show(std::vector<Shown>& all) const {
  for (int layer = 0; layer < type.layers; ++layer) show(layer, all);
}

void Burst::show(int layer, std::vector<Shown>& all) const {
  // The frames of a layer follow those of the layer below: 12 frames in 3 layers make 4 each, and
  // layer 2 begins at frame 8.
  const int frames = sprite_frames(type.sprite) / type.layers;
  for (const Particle& p : particles) {
    const double part = p.age / p.life;
    // Runs once through the frames of a layer, whatever the life: 4 frames at half the life give
    // 2.
    const double played = type.playing == ParticleType::Playing::OverLife ? part * frames : 0;
    Look look;
    look.xscale = look.yscale = std::max(0.0, p.size + wander(p, type.size));
    // Follows the steady way, without the wandering that `move` adds to the step.
    look.angle = p.angle + wander(p, type.angle) + (type.angle_follows ? point_direction(0, 0, p.way.x, p.way.y) : 0);
    look.blend = blended(type.colours, part, merge_colour);
    look.alpha = blended(type.alphas, part, [](double a, double b, double share) { return std::lerp(a, b, share); });
    if (look.alpha > 0) all.push_back({type.sprite, layer * frames + p.frame + played, p.x, p.y, look});
  }
}

// Most of a great blast lies under its own fire: only what shows is drawn.
void leave_out_hidden(std::vector<Shown>& all) {
  const Target& target = batch::target();
  const Transform& view = target.transform;
  if (view.xy != 0 || view.yx != 0 || view.xx <= 0 || view.xx != view.yy) return;  // turned
  Cover cover(target.pixel_width, target.pixel_height);
  // From the topmost down, since what a picture may still show depends on those drawn after it.
  for (Shown& shown : std::views::reverse(all)) {
    const Outline* outline = sheets::outline_of(shown.sprite, shown.frame);
    // These keep their unlimited `seen` and aren't laid into the cover, so they hide nothing
    // either.
    if (!outline || shown.look.angle != 0 || shown.look.xscale <= 0) continue;
    const SpriteInfo& info = sprite_info(shown.sprite);
    // One scale is enough, because `show` sets `xscale` and `yscale` to the same value.
    const double size = shown.look.xscale, scale = size * view.xx;
    const Point corner = view.apply(shown.x - info.xorigin * size, shown.y - info.yorigin * size);
    shown.seen = cover.lay_below(*outline, corner.x, corner.y, scale, shown.look.alpha >= 1);
  }
}

void draw(const Shown& shown) {
  const SheetFrame* picture = shown.seen.empty() ? nullptr : sheets::find(shown.sprite, shown.frame);
  if (!picture) return;
  const SpriteInfo& info = sprite_info(shown.sprite);
  draw_piece(*picture, common(picture->box, shown.seen), {double(info.xorigin), double(info.yorigin)}, shown.x, shown.y,
             shown.look);
}

}  // namespace

// Defined here, so that users of the header know a cloud only through its handle.
class ParticleSystem {
 public:
  double depth = 0;
  std::vector<Burst> bursts;  // oldest first

  int count() const {
    size_t count = 0;
    for (const Burst& burst : bursts) count += burst.particles.size();
    return int(count);
  }

  // `Particles` befriends this class alone, so free functions that need a handle to an existing
  // cloud get it here.
  static Particles handle(const std::shared_ptr<ParticleSystem>& system) {
    Particles particles;
    particles.system_ = system;
    return particles;
  }
};

namespace {
std::vector<std::shared_ptr<ParticleSystem>> systems;  // oldest first
}

void Particles::burst(const Emission& where, const ParticleType& type, double count) {
  // Makes the cloud even if the count then turns out to give no particle.
  if (!system_) set_depth(0);
  if (count < 0) count = chance_of_particles.chance(1, -count) ? 1 : 0;
  // 0.7 makes none, and 2.9 is cut to two below.
  if (count < 1) return;
  Burst& burst = system_->bursts.emplace_back(Burst{type, {}});
  burst.particles.reserve(size_t(count));
  for (int i = int(count); i > 0; --i) burst.particles.push_back(make_particle(where, type));
}

int Particles::count() const { return system_ ? system_->count() : 0; }
void Particles::clear() {
  if (system_) system_->bursts.clear();
}
// Copies of a handle share one cloud, so this moves it for all of them. Copies taken while the
// handle was empty each make a cloud of their own.
void Particles::set_depth(double depth) {
  if (!system_) system_ = systems.emplace_back(std::make_shared<ParticleSystem>());
  system_->depth = depth;
}
double Particles::depth() const { return system_ ? system_->depth : 0; }
void Particles::draw() const {
  if (!system_ || !canvas::enabled()) return;
  // Kept between calls, so that its memory is used again; each call starts by clearing it.
  static std::vector<Shown> all;
  all.clear();
  // Two rounds over the bursts put those marked `behind` under the others, however late they came;
  // within a round the oldest lies lowest.
  for (const bool behind : {true, false})
    for (const Burst& burst : system_->bursts)
      if (burst.type.behind == behind) burst.show(all);
  constexpr size_t crowd = 200;
  if (all.size() >= crowd) leave_out_hidden(all);
  // The `::` is needed: inside this class, plain `draw` means the member.
  std::ranges::for_each(all, ::draw);
}

void particles::frame() {
  for (const auto& system : systems) {
    for (Burst& burst : system->bursts) burst.move();
    std::erase_if(system->bursts, [](const Burst& burst) { return burst.particles.empty(); });
  }
  // A count of 1 means that only this list still holds the cloud. An empty cloud with a handle
  // stays, so that it can burst again at its depth.
  std::erase_if(systems, [](const auto& system) { return system->bursts.empty() && system.use_count() == 1; });
}

std::vector<Particles> particles::in_drawing_order() {
  std::vector<Particles> order;
  for (const auto& system : systems)
    if (!system->bursts.empty()) order.push_back(ParticleSystem::handle(system));
  // Must be stable: clouds of equal depth keep the order of `systems`, the oldest first.
  std::stable_sort(order.begin(), order.end(), [](const auto& a, const auto& b) { return a.depth() > b.depth(); });
  return order;
}

// The clouds themselves stay, so handles remain valid; those without one go in the next `frame`.
void particles::clear_all() {
  for (const auto& system : systems) system->bursts.clear();
}

int particles::count() {
  int count = 0;
  for (const auto& system : systems) count += system->count();
  return count;
}
