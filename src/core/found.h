#pragma once
#include "progress.h"

// What tables ask about things that the player comes upon one after the other.
inline bool always() { return true; }
template <int& flag>
bool seen() {
  return flag != 0;
}
template <int chapter, int level>
bool reached() {
  return get_next_level(chapter) >= level;
}
