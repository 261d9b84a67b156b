#pragma once
#include "core/monster_id.h"
#include "humanoid.h"

// Comes on the back of another monster and walks on by itself once that is gone. A child says what it rides and where
// it sits.
class Rider : public Humanoid {
 public:
  bool riding = true;
  bool came = false;  // with its mount
  Ref<Enemy> mount;
  double inner_leg_angle = -105, outer_leg_angle = -75;  // across its back
  FIELDS(Humanoid, riding, came, mount, inner_leg_angle, outer_leg_angle)

  std::vector<Ref<Enemy>> companions() const override {
    return riding ? std::vector{mount} : std::vector<Ref<Enemy>>{};
  }
  void step() override;
  void pre_draw() override;

 protected:
  virtual MonsterId comes_on() const = 0;
  virtual void mounted() {}                // for the first time
  virtual void sit() = 0;                  // where its mount has gone
  virtual bool is_thrown_off() const = 0;  // though both live
  void act() override;
  void swing_legs() override;
  Pose pose() const override;
};
