#pragma once
#include "kinds.h"
#include "level/course/pausing.h"

// Windows stand on two levels: a menu, and a question asked in front of it, which holds the menu until it is answered.
class FirstDialog : public Instance {
 public:
  bool on_hold = false;  // passed on to its buttons
  FIELDS(Instance, on_hold)
  void step() override;
};

class SecondDialog : public Instance {
 public:
  enum Choice { None, Yes, No };
  int choice = None;  // written by its buttons when they are pressed
  FIELDS(Instance, choice)
};
