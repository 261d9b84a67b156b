#pragma once
#include "core/layers.h"
#include "level/field/position.h"

// The last defence of a row. It waits at the house until a monster touches it, then rolls over all that are in its way.
class Cart : public FieldObject {
 public:
  int row = 0, party = 0;
  bool still = true;          // waits
  bool enter = true;          // rolls in from the left
  double string_length = 24;  // of the string of a large crossbow
  bool has_bolt = true;
  GroundShadow shadow;

  FIELDS(FieldObject, row, party, still, enter, string_length, has_bolt, shadow)

  void create() override;
  void step() override;
  void touch(Instance& other) override;
  void alarm_event(int number) override;  // the level is won and the cart was never needed
  void outside_room() override { remove(); }
  void pre_draw() override;
  void draw() override;

 private:
  void take_place();
  void draw_string();
  void shoot_bolt();
};

void summon_cart();  // one in every row that has none
