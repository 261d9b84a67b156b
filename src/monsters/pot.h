#pragma once
#include "burden.h"

// The burial pot on a carrier's back. As long as it is whole, a carrier that dies climbs out of it again.
class Pot : public Burden {
 public:
  void revive_owner();  // asked for by a dying one

 protected:
  void act() override;
  void shatter() override;
};
