#pragma once
#include <string>

#include "runtime/instance.h"

// Things in the garden of the main menu that lead somewhere when they are clicked.
struct EntryKind : Kind {
  void (*open)();
  const std::string* caption = nullptr;  // written on it
  double caption_y = 0;
  bool (*shut)() = nullptr;       // for the time being
  bool open_in_the_dark = false;  // also once the adventure has been chosen
};

void create_found_entries();  // those that the player's progress has opened
