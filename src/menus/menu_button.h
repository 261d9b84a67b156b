#pragma once
#include "button.h"

// The menu button at the top of a level. Other games that have one derive theirs from it.
class Button4 : public Button {
 public:
  void create() override;
  void pre_draw() override;

 protected:
  void update() override;
  virtual bool held() const;
  // It comes down from above: how far from its place it is next, below 0 until it is there.
  virtual double slide(double from) const;
};
