#pragma once
#include <cstdint>
#include <string>

#include "core/level_code.h"

// What the buttons of the maps say and where they lead. A button has a map and a number, `level`: on the map of a
// chapter that of its level, elsewhere any.
struct Sign {
  enum Symbol { Numbered, Extra, Captioned, Special, Wiki };
  Symbol symbol = Numbered;
  std::string caption;
  LevelCode code;                          // the level; none: see `page`
  RoomId page;                             // another page of the map; neither: it leads nowhere
  int medal_chapter = 0, medal_level = 0;  // whose best result lies under it; 0: nothing does
};
Sign sign_of(RoomId map, int64_t level);
