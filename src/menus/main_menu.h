#pragma once
#include "kinds.h"

// The house and its garden, where every way begins.
class MainMenu : public Instance {
 public:
  int sky = 0;           // what it looks like: 0 sunrise, 1 day, 2 sunset, 3 night, 4 once the adventure was chosen
  bool dark = false;     // from then on
  bool on_hold = false;  // by a window in front of it
  std::string input;     // keys pressed so far, for the hidden doors

  FIELDS(Instance, sky, dark, on_hold, input)

  void create() override;
  void room_start() override;
  void alarm_event(int number) override;
  void step() override;
  void draw() override;

  void start_adventure();

 private:
  enum { LeaveForAdventure, AskForName };
  void listen();
};

MainMenu* main_menu();  // nullptr in any other room
