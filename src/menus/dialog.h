#pragma once
#include "windows.h"

// The small box that asks one question, or tells one thing. Its opener makes it and says which; by its first step it
// has its text and, unless a talk asks, its buttons.
enum class DialogType {
  Tutorial,
  Defeat,
  LeaveForMenu,
  LeaveForMap,
  BuyCardSlot,
  Restart,
  DeletePlayer,
  CardWarnings,
  NotEnoughMoney,
  Purchase,
  Quit
};

class Dialog : public SecondDialog {
 public:
  DialogType type = DialogType::Tutorial;
  std::string text;
  std::vector<std::string> warnings;  // one after the other; the first is shown
  int goods = 0;                      // what the store is asked for
  bool has_buttons = false;
  int unread = 0;  // frames before its buttons come: a click until then was to go on with the talk

  FIELDS(SecondDialog, type, text, warnings, goods, has_buttons, unread)

  void step() override;
  void end_step() override;
  void draw() override;
};
Dialog& dialog_create(DialogType type);  // in the middle of the view

void dialog_close(Dialog& dialog);  // the window below is free again

// What a question says and does, once, in the folder that knows.
struct Question {
  Question(DialogType type, std::string (*text)(const Dialog&), void (*yes)(Dialog&),
           void (*no)(Dialog&) = dialog_close, void (*make_buttons)(Dialog&) = nullptr);

  std::string (*const text)(const Dialog&);
  void (*const yes)(Dialog&);
  void (*const no)(Dialog&);
  void (*const make_buttons)(Dialog&);  // other ones than yes and no
};
