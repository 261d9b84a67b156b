#pragma once
#include "level/level_object.h"
#include "runtime/canvas.h"
#include "runtime/particles.h"

// The water in the middle of a field. It ripples, lifts what floats on it and carries electricity.
class Pool : public LevelObject {
 public:
  double left_x = 0, right_x = 0, top_z = 0, bottom_z = 0;
  double wave = 0;                                // phase of what bobs on it, radians
  double ripple_phase_x = 0, ripple_phase_y = 0;  // radians
  double caustic_x = 0, caustic_y = 0;            // drift of the net of light, 0 to 1
  bool charged = false;                           // a machine electrifies the water in this frame
  int charge_frame = 0;                           // frame of the flicker between two colours, 0 to 5
  Colour water_colour;                            // the colour now

  FIELDS(LevelObject, left_x, right_x, top_z, bottom_z, wave, caustic_x, caustic_y, charged, charge_frame, water_colour)

  bool holds(double x, double ground) const {
    return x >= left_x && x <= right_x && ground >= top_z && ground <= bottom_z;
  }
  Box area() const { return {left_x, top_z, right_x, bottom_z}; }
  void electrify(double x, double y, double width, double height);  // draws the glow, for this frame

  void create() override;
  void begin_step() override;
  void step() override;
  void end_step() override;
  void draw() override;
  void room_end() override;

 private:
  const PoolRow& row() const { return static_cast<const PoolKind&>(kind()).row; }
  Point swell(double width) const;
  void draw_surface_of_water(Colour tint, bool nightmare) const;
  void draw_net_of_light() const;

  Surface elec_surface;
  mutable Surface still_water, net_of_light;
  mutable bool still_nightmare = false;
  Particles sparks{19};
};

void draw_electric_water(double x, double y, double width, double height);  // the glow on every pool
double water_bob(double x);  // how far the waves of the room's pools lift what floats at x; 0 without a pool

// A whirl on a pool. It turns as long as its hopper stands, then runs down.
class Vortex : public LevelObject {
 public:
  Ref<Instance> hopper;  // its maker sets it at once
  double max_size = 1.0 / 3, size = 0;
  bool growing = true;
  double angle_speed = 0, angle_acceleration = 3;

  FIELDS(LevelObject, hopper, max_size, size, growing, angle_speed, angle_acceleration)

  void step() override;
  void draw() override;

 private:
  Surface whirl;
};
