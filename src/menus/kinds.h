#pragma once
#include "runtime/instance.h"

namespace kind {
extern const Kind Button;                                  // the wide one of the title, parent of all others: button.h
extern const Kind LargeButton, MediumButton, SmallButton;  // 200, 145 and 100 pixels wide
extern const Kind MenuButton;                              // opens a level's menu: menu_button.h
extern const Kind ChooserStoreButton, ChooserAlmanacButton;  // to the store and the almanac: level_buttons.h
extern const Kind MusicButton, SpeedButton, StartButton;     // of a level: level_buttons.h
extern const Kind PageButton;                                // an arrow that turns pages: page_button.h
extern const Kind VolumeSlider;                              // the slider of a volume: volume_slider.h

extern const Kind FirstDialog, SecondDialog;  // parents of all windows: windows.h
extern const Kind ContinueDialog;             // whether to go on with a saved level
extern const Kind Dialog;                     // questions: dialog.h
extern const Kind MenuDialog, MoreOptionsDialog;
extern const Kind PauseDialog;
extern const Kind SideGame;     // parent of the games that have no level: side_game.h
extern const Kind PlayerList;   // a MenuDialog: players.h
extern const Kind InputDialog;  // asks for a name: players.h

extern const Kind LetterFromThePast, Chest, Title;  // the screens before the main menu
extern const Kind MainMenu;                         // main_menu.h; the things in its garden: menu_entries.cpp

extern const Kind MusicRoom;
extern const Kind Store, Goods;  // and what lies on its shelves: store.h
}  // namespace kind
