#pragma once
#include "kinds.h"
#include "signs.h"

// A button on a map: into a level, or to another page. Room files place it and give it its number; signs.h knows the
// rest.
class LevelButton : public Instance {
 public:
  int64_t level = 1;
  int needs_caption = 0;  // of a special level: which caption of the window lets it be found
  bool on_hold = false;   // the map is held
  bool level_chosen = false;

  FIELDS(Instance, level, needs_caption, on_hold, level_chosen)

  void create() override { image_speed = 0; }
  void room_start() override;
  void alarm_event(int number) override;
  void pressed(MouseButton button) override;
  void step() override;
  void draw() override;
  Pointer pointer_on_it() const override;

 private:
  enum Plate { Next, Cleared, Locked, Middle, Last, Rare };
  Plate plate() const;
  void drift();
  void draw_plate() const;
  void choose_guest();
  void draw_guest() const;

  Sign sign;
  Sprite guest;  // who looks over it
};
