#pragma once
#include "level/level_object.h"

// How far the waves have come, at the lower right: a head slides to the left, a flag goes up at every huge wave. While
// a boss is there the bar is his.
class FlagMeter : public LevelObject {
 public:
  struct Flag {
    double x = 0, y = 14;  // of its cloth, within the meter
    double wave = 0;       // from which it goes up
    PARTS(x, y, wave)
  };
  double icon_x = 123;  // within the meter; 5 is the left end
  std::vector<Flag> flags;
  double halo_hue = 0;  // of the bar

  FIELDS(LevelObject, icon_x, flags, halo_hue)

  void create() override;
  void step() override;
  void draw() override;

 protected:
  virtual void take_place();
  virtual bool knows_steered_machines() const { return false; }

 public:
  struct Boss;  // whose health the bar can show

 private:
  static const Boss bosses[];
  const Boss* boss() const;
  void follow_waves();
  void follow_song();
  void draw_waves() const;
  void draw_boss(const Boss& boss) const;
};

// Of the levels in which the player steers a machine: it shows its health too.
class SteeringFlagMeter : public FlagMeter {
 public:
  void draw() override;

 protected:
  void take_place() override { x = 508, y = 560; }
  bool knows_steered_machines() const override { return true; }
};
