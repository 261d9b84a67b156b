#pragma once
#include "assets.h"
#include "combat/bullet.h"

// Climbs out of the view and comes down on a point: `launch_at`.
class Rocket : public Bullet {
 public:
  double target_x = 0, target_ground = 0;
  bool flying = true;  // still climbing
  double range = 80;
  bool heavy = false;         // a far bigger blast
  Ref<Instance> target_mark;  // the mark on the ground
  FIELDS(Bullet, target_x, target_ground, flying, range, heavy, target_mark)

  void create() override;
  void step() override;
  void pre_draw() override;
  void destroy() override;
  void hit(Combatant&) override {}
  void reach_lane_edge() override {}
  void launch_at(double x, double ground) { target_x = x, target_ground = ground; }

 protected:
  virtual Sound launch_sound() const { return sndMissile; }
  virtual double lowest() const { return 48; }
  virtual double falling_angle() const { return 270; }
  virtual void trail();
  virtual void burst();
};

// Bursts in its own colour, in three rings.
class FireWork : public Rocket {
 public:
  Colour spark_colour;
  int burst_colour = 0;     // of its last burst
  bool has_struck = false;  // somebody on its way
  FIELDS(Rocket, spark_colour, burst_colour, has_struck)

  void create() override;
  void step() override;
  void destroy() override;

 protected:
  Sound launch_sound() const override { return sndFireWorkLaunch; }
  double lowest() const override { return 0; }
  double falling_angle() const override { return 180; }
  void trail() override;
  void burst() override;

 private:
  void sparkle(Colour colour, double radius) const;
};
