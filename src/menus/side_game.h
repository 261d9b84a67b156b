#pragma once
#include "kinds.h"

// A game that has a room of its own instead of a level: the clue cards, the card battle. Its controller derives from
// this one, and so has the menu button and the menu of a level, its defeat box and its question before leaving.
class SideGame : public Instance {
 public:
  bool pausing = false;  // while its menu is open

  FIELDS(Instance, pausing)

  virtual bool over() const { return false; }        // whoever leaves now isn't asked
  virtual RoomId way_out() const;                    // the last map, unless it belongs to another one
  virtual int message_of_loss() const { return 0; }  // by its number: death_message_get
  virtual void pause() { pausing = true; }
  virtual void resume() { pausing = false; }

  // The menu button: while it doesn't answer, and while it waits above the view.
  virtual bool menu_held() const { return pausing || over(); }
  virtual bool menu_hidden() const { return false; }
};
SideGame* side_game();  // nullptr where none is played
