#pragma once
#include "kinds.h"

// The global controller: made in the first room, never removed.
class GameController : public Instance {
 public:
  int announces = 0;  // what the caption announces: see captions.h
  std::string window_caption;
  int loading_order = 0;  // the next table of texts

  FIELDS(Instance, announces, window_caption, loading_order)

  void create() override;
  void step() override;
  void room_end() override;
  void game_end() override;
};
