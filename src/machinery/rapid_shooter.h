#pragma once
#include "row_shooter.h"

// Those that a star shard makes fire every other frame for a while, at anything or nothing.
class RapidShooter : public RowShooter {
 public:
  enum RapidAlarm { QuickShot = 1, SpecialOver = 2 };
  bool special_begun = false;  // the special has been announced
  FIELDS(RowShooter, special_begun)

  void alarm_event(int number) override;

 protected:
  double shot_speed() const override { return star_power ? shooter().special_speed : shooter().speed; }
  bool fires_now() const override { return attacking || (star_power && !unable); }
  void act() override;
  virtual double special_frames() const { return shooter().special; }
  virtual void special_begins();
};
