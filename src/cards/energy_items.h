#pragma once
#include "item.h"

struct EnergyRow {
  int energy = 0;
  bool waits_for_landing = false;  // where nobody has a hand free to collect it
};
struct EnergyKind : Kind {
  EnergyRow row;
};

// Energy lying on the field. Each kind is a row in energy_items.cpp.
class EnergyItem : public Item {
 public:
  void create() override;
  void alarm_event(int) override;
  void pressed(MouseButton button) override;
  void step() override;

 private:
  void fly_to_counter();
  const EnergyRow& row_of_kind() const { return static_cast<const EnergyKind&>(kind()).row; }
};

// A shaft at the edge of the field: by day it throws out energy.
class Mine : public FieldObject {
 public:
  bool open = false;
  double produce_timer = -1;
  GroundShadow shadow;

  FIELDS(FieldObject, open, produce_timer, shadow)

  void create() override;
  void step() override;
  void pre_draw() override;
};
