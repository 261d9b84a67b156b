#pragma once
#include "combat/combatant.h"

// A jet of fire before whoever breathes it. It burns while its source renews it:
//   flame->goes_out = false;
class Flame : public FieldObject {
 public:
  static constexpr double length = 200;
  int party = 0, row = 0;
  Ref<Combatant> source;
  double damage = 15, damage_timer = 15;
  bool goes_out = false;
  double facing = 1, scale = 1;
  FIELDS(FieldObject, party, row, source, damage, damage_timer, goes_out, facing, scale)

  void create() override;
  void step() override;
  void pre_draw() override;
  void draw() override;

 protected:
  virtual bool source_burns() const;
  virtual Colour light() const { return colour::yellow; }

 private:
  void burn();
  Particles sparks_;
};
