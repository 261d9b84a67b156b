#pragma once
#include <vector>

#include "assets.h"
#include "combat/bullet.h"
#include "combat/machine.h"
#include "combat/shots.h"

// Machines that fire along their own row. They reload whether or not they fire, so a target that comes into range waits
// for the next shot at most one reload.
struct ShooterRow {
  int first_shot = 42, reload = 28;  // frames
  std::vector<ShotRow> shots;        // the usual one first
  double speed = 10;                 // pixels a frame
  double muzzle = 32, spread = 4;    // height of the shot, and how much it varies
  Sound sound = sndShot;
  bool flash = true, recoil = true;
  Sprite post, head;                      // what it is made of; none: its own sprite
  double head_up = 0;                     // how far its head is set above the post
  double special = 0, special_speed = 0;  // frames and pace of the rapid fire of a star shard: rapid_shooter.h
  int rings = 0;                          // so many close in on the view for a star shard: ring_volley
  ShotRow ring_shot{};
};
struct ShooterKind : MachineKind {
  ShooterRow shooter{};
};

// The angle of the side shots of a volley of three: it swings to and fro.
struct Fan {
  double angle = 1;
  int way = 1;
  PARTS(angle, way)
  double swing();
};

class RowShooter : public Machine {
 public:
  enum ShooterAlarm { Reload = 0 };

  void create() override;
  void alarm_event(int number) override;
  void step() override;
  void compose(MachinePainter& paint) const override;

 protected:
  const ShooterRow& shooter() const { return static_cast<const ShooterKind&>(kind()).shooter; }
  virtual double shot_speed() const { return shooter().speed; }
  virtual bool fires_now() const { return attacking; }
  virtual void act();  // in every frame in which it can
  virtual double reload() const { return shooter().reload; }
  virtual void launched(Bullet&) {}  // the last touches to a shot
  virtual void fire();
  virtual const ShotRow& drawn_shot() const { return drawn_of(shooter().shots); }
  void fire_three(Fan& fan);  // into its own row and both beside it
  // Out of the muzzle, or with a speed below 0 out of its back.
  Bullet& launch(const ShotRow& shot, double speed, double dx = 10);
  void flash_muzzle(double dx = 16);
  virtual double raised() const { return 0; }  // how far its head stands above its usual place
};

// From circles round the view, 120 of them on each, through its middle and out again.
void ring_volley(const ShotRow& shot, int rings, double height);
