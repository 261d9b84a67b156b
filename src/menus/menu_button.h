#pragma once
#include "button.h"

// The menu button at the top of a level or of a game without one.
class MenuButton : public Button {
 public:
  void create() override;
  void pre_draw() override;

 protected:
  void update() override;

 private:
  bool held() const;
  double slide(double from) const;  // how far from its place it is next, below 0 until it has come down
};
