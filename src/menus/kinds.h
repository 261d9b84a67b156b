#pragma once
#include "runtime/instance.h"

namespace kind {
// Buttons: button.h
extern const Kind Button;                      // the wide one of the title; parent of all others
extern const Kind Button2, Button3, Button5;   // 200, 145 and 100 pixels wide
extern const Kind Button4;                     // hangs from the top of a level and opens its menu
extern const Kind PageButton;                  // an arrow that turns pages: page_button.h
extern const Kind Scroll;                      // a volume slider: scroll.h

// Windows. While one of the second level is open, those of the first stand still.
extern const Kind FirstDialog;                 // first_dialog.h
extern const Kind SecondDialog;

extern const Kind MusicRoom;
}  // namespace kind
