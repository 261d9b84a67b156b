#pragma once
#include "level/field/position.h"

// A line of light across the field. It cuts all it lies over in its first frame, then fades.
class SnipeBlade : public FieldObject {
 public:
  int party = 0;
  double damage = 0;
  FIELDS(FieldObject, party, damage)

  enum BladeAlarm { Cut = 0 };
  void create() override;
  void alarm_event(int) override;
  void step() override;
};
