#pragma once
#include "kinds.h"

// The global controller: made in the first room, never removed.
class Capiton : public Instance {
 public:
  int Special = 0;  // what the caption announces: see captions.h
  std::string capiton;
  int loading_order = 0;  // the next table of texts

  FIELDS(Instance, Special, capiton, loading_order)

  void create() override;
  void step() override;
  void room_end() override;
  void game_end() override;
};
