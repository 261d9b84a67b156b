#pragma once
#include "level/kinds.h"

// A level that was left unfinished, and its way back.

bool save_level();  // as it stands, the place in its music included; false: it couldn't be written

// Goes along into the battle room. When the level was saved, the room's objects give way to the saved ones, and the
// player is asked whether to go on.
class LevelLoader : public Instance {
 public:
  bool load = false;
  FIELDS(Instance, load)
  void room_start() override;
};
