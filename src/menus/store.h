#pragma once
#include "button.h"
#include "core/day_phase.h"

// The room of the store: its light, its keeper's stories, its shelves. What lies on them is a table in store.cpp.
class Store : public Instance {
 public:
  DayPhase sky = DayPhase::Day;
  bool second_store = false;  // with a keeper of its own
  bool on_hold = false;       // while a story is told the shelves are gone
  int shake = 0;              // frames left; written by the stories
  double shake_size = 0;
  double shake_x = 0, shake_y = 0, rest_x = 0, rest_y = 0;  // the offset, and the place it is added to
  Ref<Button> way_back;

  FIELDS(Instance, sky, second_store, on_hold, shake, shake_size, shake_x, shake_y, rest_x, rest_y, way_back)

  void create() override;
  void room_start() override;
  void alarm_event(int number) override;
  void key_pressed(int key) override;
  void step() override;
  void draw() override;
  void room_end() override;

 private:
  void shake_view();
};
bool store_story_is_due();  // its shelves wait for it
