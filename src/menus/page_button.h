#pragma once
#include "button.h"

// What has pages to turn: a book, the card choice, the music room.
class Pages {
 public:
  int page = 0;  // belongs into FIELDS
  virtual int last_page() const { return 4; }
  virtual bool can_turn() const { return true; }

 protected:
  ~Pages() = default;
};

// An arrow to the page before or after. It keeps its place on its owner, which is a Pages.
class PageButton : public Button {
 public:
  int turnto = -1;
  double place_x = 0, place_y = 0;

  FIELDS(Button, turnto, place_x, place_y)

  void pre_draw() override;

 protected:
  void act() override;
  void update() override;
  ButtonCaption caption() const override { return {}; }

 private:
  Pages* pages() const { return dynamic_cast<Pages*>(obj.get()); }
};

// Both arrows, side by side.
void page_buttons_create(Instance& owner, double x, double y, double depth);
