#pragma once
#include "button.h"
#include "core/pages.h"

// An arrow to the page before or after. It keeps its place on its owner, which is a Pages.
class PageButton : public Button {
 public:
  int turns_to = -1;
  double place_x = 0, place_y = 0;

  FIELDS(Button, turns_to, place_x, place_y)

  void pre_draw() override;

 protected:
  void act() override;
  void update() override;
  ButtonCaption caption() const override { return {}; }

 private:
  Pages* pages() const { return dynamic_cast<Pages*>(owner.get()); }
};

// Both arrows, side by side.
void page_buttons_create(Instance& owner, double x, double y, double depth);
