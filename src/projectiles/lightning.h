#pragma once
#include "core/layers.h"
#include "level/field/position.h"
#include "runtime/particles.h"

// Lightning that falls from the sky. It hurts nobody, but shorts machines and charges creepers.
class Bolt : public FieldObject {
 public:
  int party = 0, row = 0;
  bool landed = false, fading = false;
  GroundShadow shadow;
  FIELDS(FieldObject, party, row, landed, fading, shadow)

  void create() override;
  void step() override;
  void pre_draw() override;

 private:
  void land();
  void short_machines() const;
  Particles sparks_;
};
void strike_lightning(double x, double z, int party);  // with its thunder
void strike_any_machine(int party);                    // of the other side
