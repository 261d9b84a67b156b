/*
 * Ties almanac numbers to their tags, written without brackets, in four lists.
 */
#pragma once
#include <string_view>
#include <vector>

struct AlmanacKey {
  int type;
  std::string_view tag;
};
extern const std::vector<AlmanacKey> machine_keys, monster_keys, other_keys, character_keys;
