#pragma once
#include "core/layers.h"
#include "level/field/position.h"

// What lies on the field to be picked up. item_create (combat/factories.h) throws it up; it falls, stays in view and
// casts a shadow. A press collects it: so do the reward of a won level and some machines, which call `pressed` too.
class Item : public FieldObject {
 public:
  int row = 0;
  int moving = 0;  // 1 collected, on its way to its counter
  bool no_shadow = false;
  int party = 0, original_party = 0;
  GroundShadow shadow;

  FIELDS(FieldObject, row, moving, no_shadow, party, original_party, shadow)

  void create() override;
  void step() override;
  void pre_draw() override;
  Pointer pointer_on_it() const override;

 protected:
  virtual void landed() {}
  virtual bool falls() const { return moving == 0; }
  virtual bool answers_debug_key() const { return true; }  // J collects it, for those who make the game
  void fly_to(double to_x, double to_y, double share) {    // this share of the way, in every frame
    x += (to_x - x) * share;
    y += (to_y - y) * share;
  }
};
