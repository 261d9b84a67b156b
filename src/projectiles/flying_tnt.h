#pragma once
#include "core/layers.h"
#include "level/field/position.h"

class Combatant;

// A lit block that hops away and bursts where it lands.
class FlyingTNT : public FieldObject {
 public:
  int party = 0, row = 0;
  double range = 120;
  bool charged = false;    // a second, electric blast
  bool nuclear = false;    // a far bigger one
  bool burns_row = false;  // burns the whole row
  double arc_phase = 0;
  GroundShadow shadow;
  FIELDS(FieldObject, party, row, range, charged, nuclear, burns_row, arc_phase, shadow)

  void create() override;
  void step() override;
  void end_step() override;

 private:
  void burst();
};
FlyingTNT& throw_tnt(const Combatant& from, double xspeed, double zspeed);
void feel_nuclear_blast();  // the whole view shakes, in purple

// Fire over a whole row, so many flames a cell. `strike` hurts one of the other side and says whether the fire has
// reached him: then he is left frozen with fright.
void burn_row(int row, int party, double flames, bool (*strike)(Combatant&));
