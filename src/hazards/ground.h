#pragma once
#include "level/field/position.h"

// What lies on a cell. It is made 32 pixels above the ground line of that cell.
class OnGround : public FieldObject {
 public:
  int row = 0;
  FIELDS(FieldObject, row)

  void create() override {
    position_init(y + 32, 0);
    row = get_row(z);
    depth = 12;  // under all that stands, over the planks of a ship
    image_speed = 0;
  }
};
