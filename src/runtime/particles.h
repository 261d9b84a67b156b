#pragma once
#include <memory>
#include <vector>

#include "asset.h"
#include "colour.h"

// Drawn anew for each particle, evenly between both ends.
struct Range {
  double from = 0, to = 0;
  constexpr Range(double value = 0) : from(value), to(value) {}
  constexpr Range(double from, double to) : from(from), to(to) {}
};
// A value that a particle draws at birth, changes by a fixed amount each frame, and lets wander by up to `wiggle`.
struct Drift : Range {
  double change = 0, wiggle = 0;
  constexpr Drift(double value = 0) : Range(value) {}
  constexpr Drift(double from, double to, double change = 0, double wiggle = 0)
      : Range(from, to), change(change), wiggle(wiggle) {}
};

// How a particle looks and flies. It takes all of this at birth, so whoever needs a black puff or a slower one changes
// a copy and bursts that:
//   ParticleType smoke = global::partSmoke;
//   smoke.colours = {colour::black};
struct ParticleType {
  enum class Playing { Still, Plays, OverLife };
  Sprite sprite = no_sprite;
  Playing playing = Playing::Still;
  bool random_frame = false;
  int layers = 1;       // of the picture, each with all frames; see `Burst::draw`
  bool behind = false;  // lies under all others of its cloud, whenever it was burst
  Range life = 30;      // frames
  Drift size = 1, speed, direction, angle;
  bool angle_follows = false;  // turns with the direction of motion
  double gravity = 0, gravity_direction = 270;
  std::vector<Colour> colours = {colour::white};  // one to three, blending over its life
  std::vector<double> alphas = {1};
};

// Where a burst spreads: a shape in a box. A line runs from the top left to the bottom right.
enum class Area { Rectangle, Ellipse, Line };
enum class Spread { Even, Middle, Rim };
struct Emission {
  double left = 0, top = 0, right = 0, bottom = 0;
  Area area = Area::Rectangle;
  Spread spread = Spread::Even;
};

// A cloud of particles at one depth. The handle can be copied; the cloud outlives its owner until it is empty, and it
// goes on while the level is paused. An empty handle makes its cloud when it is first needed.
class ParticleSystem;
class Particles {
 public:
  Particles() = default;
  explicit Particles(double depth) { set_depth(depth); }
  // A count is cut to a whole number; -n makes one particle with chance 1 in n.
  void burst(double x, double y, const ParticleType& type, double count) { burst({x, y, x, y}, type, count); }
  void burst(const Emission& where, const ParticleType& type, double count);
  int count() const;
  void clear();
  void set_depth(double depth);
  double depth() const;
  void draw() const;  // the world does it, among the instances

 private:
  friend class ParticleSystem;
  std::shared_ptr<ParticleSystem> system_;
};

namespace particles {
void frame();                               // moves all, once a frame
std::vector<Particles> in_drawing_order();  // by depth, the farthest first; of equal ones the oldest
void clear_all();
int count();
}  // namespace particles
