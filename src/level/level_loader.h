#pragma once
#include "kinds.h"

// Goes along into the battle room. When the level was left unfinished, the room's objects give way to the saved ones, and
// the player is asked whether to go on with them.
class LevelLoader : public Instance {
 public:
  bool load = false;
  FIELDS(Instance, load)
  void room_start() override;
};
