#pragma once
#include "row_shooter.h"

// Those that fire in bursts: one shot and so many more right behind it. A star shard makes them fire without a break
// for six seconds and end on a large arrow; from then on their bursts are longer.
struct BurstRow {
  int more = 1, more_upgraded = 2;  // shots after the first one of a burst
  double large_arrow = 0;           // damage
};
struct BurstKind : ShooterKind {
  BurstRow bursts{};
};

class BurstShooter : public RowShooter {
 public:
  double fire_timer = 20, burst_timer = 0;
  int burst_left = 0;  // shots
  bool upgraded = false;
  double special_timer = longest, special_fire_timer = 0;
  bool special_begun = false;
  FIELDS(RowShooter, fire_timer, burst_timer, burst_left, upgraded, special_timer, special_fire_timer, special_begun)

  void create() override;
  void alarm_event(int) override {}
  void pre_draw() override;

 protected:
  double shot_speed() const override { return star_power ? 25 : 10; }
  void act() override;
  virtual void burst_shot();  // outside the special
  virtual void special_shot() { fire(); }

 private:
  static constexpr double longest = 180;
  const BurstRow& bursts() const { return static_cast<const BurstKind&>(kind()).bursts; }
  void go_on_with_burst();
  void go_on_with_special();
};
