#pragma once
#include "runtime/instance.h"

// The buttons along the top of a map. Each keeps its place and size in the window, however the map is zoomed.
class BackButton : public Instance {
 public:
  bool on_hold = false;  // while the map is held

  FIELDS(Instance, on_hold)

  void create() override { image_speed = 0; }
  void step() override;
  void pressed(MouseButton button) override;
  void pre_draw() override { keep_place(); }
  Pointer pointer_on_it() const override { return on_hold ? Pointer::Arrow : Pointer::Hand; }

 protected:
  void keep_place();
};

void create_map_buttons();  // those that the player has found by now, on the map that is open
