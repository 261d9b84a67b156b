#pragma once
#include <memory>
#include <vector>

#include "asset.h"
#include "colour.h"

// A value that a particle draws at birth, changes by a fixed amount each frame, and lets wiggle around itself.
struct Drift {
  double from = 0, to = 0, change = 0, wiggle = 0;
  constexpr Drift() = default;
  constexpr Drift(double value) : from(value), to(value) {}
  constexpr Drift(double from, double to, double change = 0, double wiggle = 0)
      : from(from), to(to), change(change), wiggle(wiggle) {}
};

// How a particle looks and flies. It takes all of this at birth; changing a type later changes only those to come.
struct ParticleType {
  enum class Playing { Still, Plays, OverLife };
  Sprite sprite = no_sprite;
  Playing playing = Playing::Still;
  bool random_frame = false;
  double life_from = 30, life_to = 30;
  Drift size = 1, speed, direction, angle;
  bool angle_follows = false;       // turns with the direction of motion
  double xscale = 1, yscale = 1;
  double gravity = 0, gravity_direction = 270;
  std::vector<Colour> colours = {colour::white};  // one; two or three blend over its life
  bool mix_colours = false;                       // instead: somewhere between the first two, drawn at birth
  std::vector<double> alphas = {1};               // one to three, blending over its life
  bool additive = false;
  ParticleType* death_type = nullptr;             // bursts into these at its end
  double death_count = 0;
};

enum class Area { Rectangle, Ellipse, Diamond, Line };
enum class Spread { Even, Middle, Rim };

class ParticleSystem;
struct Emission {
  double left = 0, top = 0, right = 0, bottom = 0;
  Area area = Area::Rectangle;
  Spread spread = Spread::Even;
};

// A cloud of particles at one depth. The handle can be copied; the cloud outlives its owner until it is empty, and it
// goes on while the level is paused.
class Particles {
 public:
  Particles() = default;
  explicit Particles(double depth);
  bool exists() const { return system_ != nullptr; }
  void burst(double x, double y, const ParticleType& type, double count);
  void burst(const Emission& where, const ParticleType& type, double count);  // -n: one, with chance 1 in n
  int count() const;
  void clear();
  void set_depth(double depth);
  double depth() const;
  void set_drawn(bool automatic);   // false: the owner calls `draw` itself
  void draw() const;
  void move_to(double x, double y); // an offset for all of it

 private:
  std::shared_ptr<ParticleSystem> system_;
};

namespace particles {
void frame();                       // moves all, once a frame
void clear_all();
int count();
}  // namespace particles
