#pragma once
#include "item.h"

struct EnergyRow {
  int energy = 0;
  bool waits_for_landing = false;  // where nobody has a hand free to collect it
};
struct EnergyKind : Kind {
  EnergyRow row;
};

// Energy lying on the field, which flies to the counter. Each kind is a row in energy_items.cpp.
class EnergyItem : public Item {
 public:
  void create() override;
  void alarm_event(int) override;
  void pressed(MouseButton button) override;
  void step() override;

 protected:
  virtual int worth() const { return row_of_kind().energy; }
  bool answers_debug_key() const override { return false; }

 private:
  void fly_to_counter();
  const EnergyRow& row_of_kind() const { return static_cast<const EnergyKind&>(kind()).row; }
};

// Goes off when nobody picks it up in time. A boosted barrel throws the dangerous kind.
class Gunpowder : public EnergyItem {
 public:
  double disappear_timer = 180;
  bool dangerous = false;

  FIELDS(EnergyItem, disappear_timer, dangerous)

  void create() override;
  void step() override;

 protected:
  int worth() const override;
  bool answers_debug_key() const override { return true; }

 private:
  double longest_fuse() const;
  void go_off();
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
