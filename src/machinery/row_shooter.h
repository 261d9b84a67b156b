#pragma once
#include <vector>

#include "assets.h"
#include "combat/weapon.h"

// Machines that fire along their own row. They reload whether or not they fire, so a target that comes into range waits
// for the next shot at most one reload.
struct ShotRow {
  const Kind* projectile;
  double damage;
  bool infinite_pierce = false, freezing = false;
  int one_in = 1;                    // drawn instead of the first one so often
};
struct ShooterRow {
  int first_shot = 42, reload = 28;  // frames
  std::vector<ShotRow> shots;        // the usual one first
  double speed = 10;                 // pixels a frame
  double muzzle = 32, spread = 4;    // height of the shot, and how much it varies
  Sound sound = sndShot;
  bool flash = true, recoil = true;
  Sprite post, head;                 // what it is made of; none: its own sprite
};
struct ShooterKind : WeaponKind {
  ShooterRow shooter{};
};

class RowShooter : public Weapon {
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
  virtual void run_special() {}      // of a star shard, in every frame in which it can act
  void fire();
  void flash_muzzle(double dx = 16);
};
